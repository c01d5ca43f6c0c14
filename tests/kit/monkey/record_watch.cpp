/*
 * Compares what the player owned in one record with the next, as maps from a name to a text.
 * begin() subscribes look() to record updates and note() to queued actions. look() makes the new
 * record the baseline in seen and reports the entries that differ. note() keeps that baseline up
 * to date while there is no current record, so that an action made in the gap doesn't count as a
 * loss later.
 */
#include "kit/monkey/record_watch.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "backend/player/pending_actions_player_holder.h"

#include <fmt/format.h>
#include <map>

namespace quarrytide {

namespace {
std::map<std::string, std::string> possessionsOf(const Player& player)
{
    const PlayerCoreData& core = *player.coreData;
    std::map<std::string, std::string> possessions{
        {"coins", std::to_string(core.coins)}, {"crystals", std::to_string(core.crystals)}};
    for (const auto& progress : player.mergeData->experienceInfos)
        possessions["experience on " + progress->tableId] = progress->toJSON().ToString();
    for (const auto& zones : player.mergeData->experienceLocks)
        if (!zones->unlockedLocks.empty()) possessions["zones of " + zones->groupId] = zones->toJSON().ToString();
    // A board counts as unchanged when its revision id is the same; its cells aren't compared
    // here.
    for (const auto& board : player.mergeData->mergeTables)
        possessions["board " + board->tableId] = board->revisionId.toString();
    return possessions;
}
}

void RecordWatch::begin()
{
    seen.reset();
    MergeApi::Instance().playerUpdate.subscribe(GlobalSubjectContext::Instance(), [this] { look(); }, true);
    PendingActions_PlayerHolder::onQueued().subscribe(
        GlobalSubjectContext::Instance(), [this](const Own<PendingActionParcel>& parcel) { note(*parcel); });
}

void RecordWatch::look()
{
    const Own<Player> player = Api::Instance().currentPlayer();
    if (!player || player == seen) return;
    // Both baselines move on before the early return, so a record that isn't compared still serves
    // the next comparison.
    const Own<Player> before = std::exchange(seen, player);
    const size_t resetsBefore = std::exchange(resets, backend.local().events.count("began anew"));
    const bool hasBought = before && before->coreData->transactions.size() != player->coreData->transactions.size();
    if (!before || hasBought || resets != resetsBefore) return;
    auto now = possessionsOf(*player);
    // The loop goes through the old names, so a newly opened zone is no finding. One that has
    // vanished reads as an empty text and is reported.
    for (const auto& [name, value] : possessionsOf(*before))
        if (now[name] != value)
            findings.push_back(fmt::format("a new record made {} out of {} {}", now[name], name, value));
}

// Between two log-ins there is no record that the action could change.
void RecordWatch::note(const PendingActionParcel& parcel)
{
    if (seen && !Api::Instance().currentPlayer()) parcel.action->updatePlayer(*seen);
}

}
