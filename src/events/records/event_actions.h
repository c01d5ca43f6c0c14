/*
 * Carries changes to a player's events as pending actions. An action gets its data when it is
 * constructed, lists it in fields() and puts it into player.ongoingEvents in updatePlayer().
 * BattlePassFlyingExpAction brings a change, so its result depends on the pieces that are already
 * there. The others bring a new state whole, and applying one of them twice in a row gives the
 * same result as once.
 */
#pragma once

#include "backend/records/pending_action.h"
#include "backend/records/player.h"

namespace quarrytide {

// A new pass takes the place of statuses of other passes that still wait. Within one pass points never get lost.
struct BattlePassSetStatus : PendingActionOf<"battle-pass.set-status"> {
    Own<BattlePassStatus> status;

    explicit BattlePassSetStatus(Own<BattlePassStatus> status)
        : status(std::move(status))
    {
    }
    bool allowReplacement() const override { return true; }
    // Compares nothing but the pass ids, so updatePlayer() still has to reconcile the progress
    // when two statuses of one pass are applied in turn.
    bool shouldReplace(const PendingAction& oldAction) const override;
    void fields(Fields& f) override { f("status", status); }
    void updatePlayer(Player& player) override;
};

struct BattlePassFinishEvent : PendingActionOf<"battle-pass.finish-event"> {
    std::vector<BattlePassPastEvent> finishedEvents;

    explicit BattlePassFinishEvent(std::vector<BattlePassPastEvent> finishedEvents)
        : finishedEvents(std::move(finishedEvents))
    {
    }
    void fields(Fields& f) override { f("finishedEvents", finishedEvents); }
    void updatePlayer(Player& player) override
    {
        // The whole list is overwritten, so the action must also name the passes that ended
        // earlier, or they are lost.
        player.ongoingEvents->battlePassEvent->finishedEvents = finishedEvents;
    }
};

enum class BpExperienceActionType { Add = 0, Remove = 1 };

// Lays pieces on a board or takes these very pieces off it.
struct BattlePassFlyingExpAction : PendingActionOf<"battle-pass.flying-exp-action"> {
    // The pieces belong to the storage of this table, which updatePlayer() creates if the player
    // has none yet.
    std::string tableId;
    std::vector<Own<BpExperiencePiece>> expPieces;
    BpExperienceActionType type;

    BattlePassFlyingExpAction(
        std::string tableId, std::vector<Own<BpExperiencePiece>> expPieces, BpExperienceActionType type)
        : tableId(std::move(tableId))
        , expPieces(std::move(expPieces))
        , type(type)
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(Player& player) override;
};

struct UpdateWeekendTournamentAction : PendingActionOf<"gameEvents.weekend-tournament.update"> {
    Own<WeekendTournament> weekendTournament;

    explicit UpdateWeekendTournamentAction(Own<WeekendTournament> weekendTournament)
        : weekendTournament(std::move(weekendTournament))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("weekendTournament", weekendTournament); }
    void updatePlayer(Player& player) override { player.ongoingEvents->weekendTournament = weekendTournament; }
};

struct UpdateTournamentMatchAction : PendingActionOf<"gameEvents.tournament-match.update"> {
    TournamentMatch tournamentMatch;

    explicit UpdateTournamentMatchAction(TournamentMatch tournamentMatch)
        : tournamentMatch(std::move(tournamentMatch))
    {
    }
    void fields(Fields& f) override { f("tournamentMatch", tournamentMatch); }
    // A match with the same matchId is replaced and a new one is appended, so several can be held
    // side by side.
    void updatePlayer(Player& player) override;
};

}
