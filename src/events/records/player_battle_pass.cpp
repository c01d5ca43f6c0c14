/*
 * Maps the battle pass records to their named fields and keeps the pieces of each table in a
 * storage of their own. Code that needs the pieces of a table goes through getOrCreateStorage(),
 * which keeps a table from getting a second storage.
 */
#include "events/records/player_battle_pass.h"

#include "data/records/or_null.h"
#include "data/records/record_lists.h"
#include "engine/core/random.h"

namespace quarrytide {

void BattlePassPastEvent::fields(Fields& f)
{
    f("pastBattlePassId", pastBattlePassId);
    f("finishedTime", finishedTime);
}

// Takes a fresh id, so that two pieces with equal points can be told apart.
BpExperiencePiece::BpExperiencePiece(int points)
    : objectId(newGuid())
    , points(points)
{
}

void BpExperiencePiece::fields(Fields& f)
{
    f("objectId", objectId);
    f("points", points);
}

void BpExperienceStorage::fields(Fields& f)
{
    f("tableId", tableId);
    f("experiencePieces", experiencePieces);
}

void BattlePassStatus::fields(Fields& f)
{
    f("eventId", orNull(eventId));
    f("isActive", isActive);
    f("startTime", startTime);
    f("isRoyalPassBought", isRoyalPassBought);
    f("prizesGot", prizesGot);
    f("prizesGotGold", prizesGotGold);
    f("currentProgress", currentProgress);
    f("grandPrizeTaken", grandPrizeTaken);
    f("dailyPrizeTakenTime", dailyPrizeTakenTime);
    f("lastSeenProgress", lastSeenProgress);
    f("lastAdditionalReward", lastAdditionalReward);
}

Own<BpExperienceStorage> PlayerBattlePass::getOrCreateStorage(const std::string& tableId)
{
    if (const auto known = findRecord(experienceOnTable, &BpExperienceStorage::tableId, tableId)) return known;
    const auto storage = make<BpExperienceStorage>();
    storage->tableId = tableId;
    // The first call for a table appends an empty storage and returns it; a second call with the
    // same tableId finds it above.
    return experienceOnTable.emplace_back(storage);
}

void PlayerBattlePass::fields(Fields& f)
{
    f("finishedEvents", finishedEvents);
    f("experienceOnTable", experienceOnTable);
    f("activeBattlePass", activeBattlePass, ifSet);
}

}
