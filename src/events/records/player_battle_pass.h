#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// A battle pass that is over.
struct BattlePassPastEvent : JSONSupport {
    std::string pastBattlePassId;
    BackendTime finishedTime;

    void fields(Fields& f) override;
};

// Points that lie on a board until the player collects them.
struct BpExperiencePiece : JSONSupport {
    Guid objectId;
    int points = 0;

    BpExperiencePiece() = default; // for reading: without an identity
    explicit BpExperiencePiece(int points); // a new piece
    void fields(Fields& f) override;
};

// The pieces of one table.
struct BpExperienceStorage : JSONSupport {
    std::string tableId;
    std::vector<Own<BpExperiencePiece>> experiencePieces;

    void fields(Fields& f) override;
};

// The battle pass that runs, or the last one. Stages count from 0. A stored status without a last additional reward has
// handed out that of stage 0.
struct BattlePassStatus : JSONSupport {
    std::string eventId;
    bool isActive = false;
    BackendTime startTime;
    bool isRoyalPassBought = false;
    std::vector<int> prizesGot;
    std::vector<int> prizesGotGold; // of the royal track
    int currentProgress = 0;
    int grandPrizeTaken = 0;
    BackendTime dailyPrizeTakenTime;
    int lastSeenProgress = 0;
    int lastAdditionalReward = -1;

    void fields(Fields& f) override;
};

struct PlayerBattlePass : JSONSupport {
    std::vector<BattlePassPastEvent> finishedEvents;
    std::vector<Own<BpExperienceStorage>> experienceOnTable;
    Own<BattlePassStatus> activeBattlePass; // none for a player who never had one

    Own<BpExperienceStorage> getOrCreateStorage(const std::string& tableId);
    void fields(Fields& f) override;
};

}
