/*
 * Applies the event actions to the player's ongoing events. A battle pass status takes the place
 * of the stored one after their progress was merged, a tournament match takes the place of the one
 * with its id, and flying pieces are added to or removed from the storage of one table.
 */
#include "events/records/event_actions.h"

#include "data/records/record_lists.h"

namespace quarrytide {

bool BattlePassSetStatus::shouldReplace(const PendingAction& oldAction) const
{
    const auto* old = dynamic_cast<const BattlePassSetStatus*>(&oldAction);
    // A null cast means another kind of action, which is left alone.
    return old && old->status->eventId != status->eventId;
}

void BattlePassSetStatus::updatePlayer(Player& player)
{
    Own<BattlePassStatus>& stored = player.ongoingEvents->battlePassEvent->activeBattlePass;
    const bool isSamePass =
        stored && stored->isActive && stored->eventId == status->eventId && stored->startTime == status->startTime;
    // With 120 points stored and 100 arriving, 120 is kept. It has to happen before the assignment
    // below, which drops the stored progress.
    if (isSamePass) status->currentProgress = std::max(status->currentProgress, stored->currentProgress);
    stored = status;
}

void BattlePassFlyingExpAction::fields(Fields& f)
{
    f("tableId", tableId);
    f("expPieces", expPieces);
    f("type", type);
}

void BattlePassFlyingExpAction::updatePlayer(Player& player)
{
    auto& pieces = player.ongoingEvents->battlePassEvent->getOrCreateStorage(tableId)->experiencePieces;
    for (const Own<BpExperiencePiece>& piece : expPieces) {
        // Adding doesn't look for duplicates, and removing a piece that is no longer there changes
        // nothing.
        if (type == BpExperienceActionType::Add)
            pieces.push_back(piece);
        else if (const auto found = std::ranges::find(pieces, piece); found != pieces.end())
            pieces.erase(found);
    }
}

void UpdateTournamentMatchAction::updatePlayer(Player& player)
{
    replaceOrAppend(player.ongoingEvents->tournamentMatches, tournamentMatch, &TournamentMatch::matchId);
}

}
