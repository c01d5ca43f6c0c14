#pragma once

#include "backend/records/pending_action_mode.h"
#include "engine/core/ordered_map.h"
#include "events/battle_pass/battle_pass_types.h"
#include "events/records/player_battle_pass.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class IBattlePassEvent;
class IBattlePassEventFactory;
class IMergeTableController;
enum class BpExperienceActionType;
struct BpTableExperience;
struct InGameEventInfo;
struct TableEvent;
struct TransactionBenefit;

// Runs the battle passes, one after the other. A pass starts at 10:00 on the day on which it is chosen and charges for
// two hours. From then on events of the board earn points, until its time is up or its last stage is reached.
//
// All progress lives in the player record. The manager sleeps until the first board calls initFeature(); what the
// player gets to see, and when a pass starts and stops, is up to BattlePassRoute. Stages count from 0.
class BattlePassManager : public Manager<BattlePassManager> {
public:
    using Factory = Own<IBattlePassEventFactory>;

    static constexpr auto SCENE_ROUTE = "BattlePassManager_requestScene";

    static bool isFeatureEnabled();
    static BackendTime startTime(); // The start that a pass gets if it is chosen now.

    BattlePassManager();
    void init() override { }
    void initFeature(Ref<IMergeTableController> openTable); // Each board calls it when its game begins.

    Subject<> signalOnBattlePassStart, signalOnBattlePassFinish, signalOnProgressUpdate;
    Subject<Own<BpTableExperience>> showExperienceFly; // Points that are about to be added.
    Subject<Own<BpTableExperience>> tableExperienceSpawn; // Points that count only once the player collects them.
    BehaviorSubject<int> readyToTakeRewards{0}; // Both tracks count.

    std::vector<Factory> eventsFactories;
    Own<IBattlePassEvent> activeBattlePass; // The kind of the pass that runs, or that ran last since the log-in.
    Ref<IMergeTableController> tableController; // The board that was opened last.
    bool shownOnStart = false; // The main pop-up has opened by itself since the log-in.
    bool shownOnEnd = false; // The end of a pass was reported to the scene since the log-in.

    // ---- The record. Each answer of the backend replaces these two, so don't keep them. ----

    Own<PlayerBattlePass> battlePassInfo() const; // None without a player.
    Own<BattlePassStatus> activeStatus() const; // None for a player who never had a pass.

    // ---- Kinds ----

    Own<IBattlePassEvent> getActiveBattlePassEvent() const { return activeBattlePass; }
    Factory getFactory(const std::string& id) const;
    std::vector<std::string> getBattlePassEventIds() const;
    Own<IBattlePassEvent> getOrCreateEvent(const std::string& id); // None for an id without a factory.

    // ---- Starting and stopping ----

    bool isBattlePassActive() const;
    // Both are false while the backend's time is unknown.
    bool isBattlePassCharged() const;
    bool isBattlePassEnded() const;

    // Every kind gets its turn before one comes again. None while a pass runs, or when none may start.
    Factory chooseNextBattlePass();
    Own<IBattlePassEvent> startNewBattlePass(); // None when no pass has started.
    void stopActiveBattlePass(); // Rewards that haven't been taken are lost.

    // ---- Points and stages ----

    int currentProgress() const;
    int getCurrentStage() const; // The last stage that was reached, or -1.
    int getStageForProgress(int progress) const;
    int getNextStageId() const; // The last stage once all are reached.
    bool isBattlePassDone() const; // True when the last stage is reached.
    int getRewardQuantity() const; // The number of stages.
    int getNeededPointsForStage(int stage) const;
    bool isEnoughPoints(int stage) const { return currentProgress() >= getNeededPointsForStage(stage); }

    void updateProgress(const TableEvent& tableEvent);
    void addProgress(int points);
    void progressSeen();
    void buyoutNextStage();
    void experiencePiecesAction(std::vector<Own<BpExperiencePiece>> pieces, BpExperienceActionType actionType);

    // ---- Rewards ----

    bool isRoyalActive() const;
    BattlePassState getBattlePassButtonStatePassFree(int stage) const;
    BattlePassState getBattlePassButtonStatePassRoyal(int stage) const;
    int getNextAdditionalReward() const; // The first stage whose additional reward is due, or -1.

    void setRoyalPassBought();
    void claimAdditional(int stage, const TransactionBenefit& benefit);
    void givePrize(const TransactionBenefit& benefit, int stage, bool isRoyal); // The caller checks that it is due.
    void addNewPrizeData(bool isRoyal, int stage);
    void applyBenefit(const TransactionBenefit& benefit);
    std::optional<TransactionBenefit> giveNotClaimedRewards(); // Answers their sum, or none when none was due.

    // ---- Saving ----

    void saveNewStatus(
        const Own<BattlePassStatus>& status, PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately);
    void saveFinishedBattlePass(const BattlePassStatus& status);
    void clearFinishedBattlePass();

    // ---- The scene ----

    bool shouldAutoShow(); // True at the first call, which sets shownOnStart.
    void refreshIconOnScene();
    void requestSceneRoute(); // Has the open world run BattlePassRoute. The main pop-up puts that off until it closes.

    // ---- For the developer console ----

    void forceStartNewBattlePass(const std::string& id);
    void skipBattlePassTimeTest(const IBattlePassEvent& event); // The pass ends now.
    void finishNextStageTest();

private:
    void onPlayerUpdated();
    void updatePinStatus();
    bool isStoredPassActive() const;
    Own<IBattlePassEvent> beginPass(const std::string& id);
    Own<InGameEventInfo> inGameEvent() const;
    bool reachNextStage();
    BattlePassState stateOfReward(int stage, const std::vector<int>& takenStages) const;

    OrderedMap<std::string, Factory> factoriesDictionary;
    OrderedMap<std::string, Own<IBattlePassEvent>> battlePassCache;
    bool isSubscribed = false;
};

}
