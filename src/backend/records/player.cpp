/*
 * Carries the player record between JSON and the form that the game holds in memory. An ApiPlayer
 * is read first; readPlayerFromResponse() then builds a Player around the same part objects
 * instead of copying them.
 */
#include "backend/records/player.h"

namespace quarrytide {

void ApiPlayer::fields(Fields& f)
{
    f("id", id);
    f("previousId", previousId, ifNotEmpty);
    f("displayId", displayId);
    f("created", created);
    f("profile", profile);
    f("coreData", coreData);
    f("mergeData", mergeData);
    if (!f.isReading() || f.json().hasKey("ongoingEvents")) f("ongoingEvents", ongoingEvents); // else all is fresh
    f("launch", launch);
}

Own<Player> PlayerReader::readPlayerFromResponse(const ApiPlayer& apiPlayer)
{
    const auto player = make<Player>();
    player->displayId = apiPlayer.displayId;
    player->fullId = apiPlayer.id;
    player->profile = apiPlayer.profile;
    player->coreData = apiPlayer.coreData;
    player->ongoingEvents = apiPlayer.ongoingEvents;
    player->mergeData = apiPlayer.mergeData;
    player->created = apiPlayer.created;
    player->updated = BackendTime::Now();
    player->launch = apiPlayer.launch;
    // The daily bonus is one of those shared parts, so the answer's record changes too.
    if (!player->ongoingEvents->hasDailyBonus) player->ongoingEvents->dailyBonus->lastDailyBonus = BackendTime::Now();
    return player;
}

}
