#include "kit/board_test.h"
#include "kit/scripted_player/scripted_player.h"

namespace quarrytide {
namespace {

using IslandWork = BoardTest;

TEST_F(IslandWork, LeadsToTheSeventhZoneWithoutLessonsOrMoney)
{
    withTasks = true;
    play();
    ScriptedPlayer player(*this);
    player.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-7"); }, 4);

    EXPECT_THAT(player.chores.stumbles, testing::IsEmpty());
    EXPECT_THAT(backend.requests("/api/create-payment/"), testing::IsEmpty());
}

}
}
