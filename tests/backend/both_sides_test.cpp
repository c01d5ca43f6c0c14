/*
 * Plays one life twice, step by step: the game's action changes the player, and applyAction()
 * changes the stored JSON as the backend does. After each step both records are compared. They
 * start from the same JSON and must stay apart, or a change on one side would hide its lack on the
 * other.
 */
#include "backend/player/api.h"
#include "backend/player_life.h"
#include "backend/records/pending_action_parcel.h"
#include "data/time/backend_time_manager.h"
#include "economy/energy/energy_manager.h"
#include "kit/game_test.h"
#include "kit/json_paths.h"

#include <gmock/gmock.h>

#include <set>

namespace quarrytide {
namespace {

constexpr int64_t backendsTime = 1'700'000'000'000;

using BothSides = GameTest;

TEST_F(BothSides, ActionsChangeTheGamesRecordAndTheBackendsAlike)
{
    const JSONObject stored(R"({"id":"0123","launch":1,"profile":{"photo":"","avatar":1,"petName":""},
        "coreData":{"coins":100,"crystals":50},"mergeData":{},"ongoingEvents":{"dailyBonus":{}}})");
    const auto record = stored.read<ApiPlayer>();
    const Own<Player> player = PlayerReader::readPlayerFromResponse(record);
    BackendTimeManager::startWithoutBackend();
    Api::Instance().setPlayerFromBackend(player);
    std::set<std::string> played;
    NoDesk desk;
    for (const LifeStep step : playerLife()) {
        // Bought energy is booked by the controller, which takes the record that it finds.
        if (!player->mergeData->energyInfos.empty()) EnergyManager::Instance().getOrCreateEnergyController("main", {});
        const auto parcel = PendingActionParcel::create(step(*player));
        SCOPED_TRACE(parcel->toJSON().ToString());
        played.insert(parcel->actionType);
        parcel->action->updatePlayer(*player);
        // Sent as text, so the backend's side gets only what the parameters really carry.
        const JSONObject sent(parcel->data.ToString());
        EXPECT_TRUE(applyAction(parcel->actionType, parcel->apiVersion, {stored, sent, backendsTime, desk}));

        auto mine = record; // shares its parts with the player
        mine.profile = player->profile;
        const auto theirs = JSONObject(stored.ToString()).read<ApiPlayer>();
        // Stops at the first difference, as later steps build on both records.
        ASSERT_THAT(differences(comparable(mine), comparable(theirs)), testing::IsEmpty());
    }
    // Counts different types, however often each is played. A life that gains or loses a type
    // needs a new number here.
    EXPECT_EQ(played.size(), 56u);
}

}
}
