#pragma once

#include "backend/records/merge_player.h"
#include "backend/records/player_core_data.h"
#include "backend/records/player_ongoing_events.h"
#include "social/records/player_short.h"

namespace quarrytide {

// The player record as the backend sends it. Worker threads read it.
struct ApiPlayer : JSONSupport {
    std::string id;
    std::string previousId; // The id that the player had before two accounts were merged.
    std::string displayId;
    BackendTime created;
    PlayerProfile profile;
    Own<PlayerCoreData> coreData = make<PlayerCoreData>();
    Own<MergePlayer> mergeData = make<MergePlayer>();
    Own<PlayerOngoingEvents> ongoingEvents = make<PlayerOngoingEvents>();
    int launch = 0; // The number of launches, counted by the backend.

    void fields(Fields& f) override;
};

// The player record as the game holds it, in memory only. Everything in it changes through pending actions, which the
// backend carries out as well. Its parts never are none, but a fresh record replaces them all: who keeps one across a
// wait holds the old one.
struct Player : IPlayerShort {
    std::string displayId; // The id that is shown to the player.
    Own<PlayerCoreData> coreData = make<PlayerCoreData>();
    Own<PlayerOngoingEvents> ongoingEvents = make<PlayerOngoingEvents>();
    Own<MergePlayer> mergeData = make<MergePlayer>();
    BackendTime created;
    int launch = 0;

    const std::string& analyticsId() const { return fullId; }
};

struct PlayerReader {
    // The parts are shared with the answer. Main thread only: it reads the clock.
    static Own<Player> readPlayerFromResponse(const ApiPlayer& apiPlayer);
};

}
