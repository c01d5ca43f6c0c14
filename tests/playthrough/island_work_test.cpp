/*
 * Checks that the island can be played on without help: once by a scripted player with tasks but
 * no lessons, who must reach a zone without stumbling or paying, and once with a store sheet that
 * opens in the middle of a lesson.
 */
#include "engine/device/store.h"
#include "kit/lesson_test.h"
#include "kit/scripted_player/scripted_player.h"
#include "shop/store/store_sheet.h"

namespace quarrytide {
namespace {

using IslandWork = LessonTest;

TEST_F(IslandWork, LeadsToTheSeventhZoneWithoutLessonsOrMoney)
{
    withTasks = true;
    withTutorials = false;
    play();
    ScriptedPlayer player(*this);
    player.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-7"); }, 4);

    EXPECT_THAT(player.chores.stumbles, testing::IsEmpty());
    EXPECT_THAT(backend.requests("/api/create-payment/"), testing::IsEmpty());
}

TEST_F(IslandWork, GoesOnWhenTheStoreAsksSomethingDuringALesson)
{
    withDesk = true;
    playWithLessons({}, {"a.b"});
    tap("Experience/Button");
    const ScreenHint hint = waitForHint();
    StoreProduct crystals;
    crystals.title = [] { return "Crystals"; };
    StoreSheet::open(crystals);
    wait(0.5);
    // The hint is still there but can't be followed until clearTheView() has removed the sheet.
    EXPECT_FALSE(hint.follow(*this)) << "The sheet takes all taps";
    ScriptedPlayer(*this).clearTheView();
    expectFreeGame();
}

}
}
