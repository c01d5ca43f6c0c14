/*
 * Tests the ads and notifications that useDeskServices() installs. An ad is a film on the screen
 * whose result tells whether it was watched to its end. A notification waits in
 * Notifications::scheduled and, if the player is away when it falls due, is passed to
 * SystemServices, where shown() reads it. The tests steer this with window events and the clock.
 */
#include "app/desk_services.h"
#include "engine/device/ads.h"
#include "engine/device/notifications.h"
#include "engine/device/system_services.h"
#include "kit/game_test.h"
#include "world/art/hud/icons.h"
#include "world/art/story/stage_sets.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

struct DeskServices : GameTest {
    DeskServices()
    {
        useDeskServices();
        Icons::replaceEmoji(); // The film shows the game's items
        StageSets::all(); // on the story's meadow.
    }
};

TEST_F(DeskServices, ShowAFilmThatCountsOnlyWhenWatchedToItsEnd)
{
    int clicks = 0;
    const auto closed = Ads::current().show(AdKind::RewardedVideo, [&] { ++clicks; });
    wait(1);
    EXPECT_TRUE(find("Film"));
    // A tap on the film itself counts as a click on the ad and leaves it running.
    tap(Vector2{900, 300});
    EXPECT_EQ(clicks, 1);
    screenshot("film");
    tap("CloseFilm");
    step();
    EXPECT_FALSE(closed.result());
    EXPECT_FALSE(find("Film"));

    const auto watched = Ads::current().show(AdKind::RewardedVideo, {});
    wait(5.5);
    screenshot("film's end");
    // By now 6.5 seconds have passed and the film has ended by itself, which is what earns a true
    // result.
    wait(1);
    EXPECT_TRUE(watched.result());

    const auto lost = Ads::current().show(AdKind::RewardedVideo, {});
    wait(1);
    // The film may vanish without being closed. The result must then still arrive, as false, or
    // its caller would wait forever.
    find("Film")->destroy();
    step();
    EXPECT_FALSE(lost.result());
}

struct Reminders : GameTest {
    Reminders() { useDeskServices(); }

    static int plan(const std::string& title, int seconds)
    {
        // Notifications are planned in local time, so the UTC sum is converted before it is handed
        // over.
        const int64_t time = Clock::utcMilliseconds() + seconds * 1000;
        return Notifications::current().schedule({title, "Come back!", "", "", Clock::toLocal(time)}, "");
    }
    static std::vector<std::string> shown() { return SystemServices::current().takeCalls(); }
    void comeAndGo(WindowEvent event, int seconds)
    {
        FrameLoop::happened(event);
        wait(seconds);
    }
};

TEST_F(Reminders, ReachThosePlayersAloneWhoAreAway)
{
    // Each round runs for 30 seconds with the player away from 10 to 20. The plan for 5 falls
    // before that and the one for 25 after it, so only those for 15 are shown. Hiding the window
    // and losing the focus count alike.
    for (const auto& [leaves, returns] :
        {std::pair(WindowEvent::Hidden, WindowEvent::Shown), {WindowEvent::FocusLost, WindowEvent::FocusGained}}) {
        plan("In the game", 5);
        plan("Job’s Done!", 15);
        plan("Order Complete!", 15);
        Notifications::current().cancel(plan("Cancelled", 15));
        plan("Back again", 25);
        wait(10);
        comeAndGo(leaves, 10);
        comeAndGo(returns, 10);
        EXPECT_THAT(shown(), ElementsAre("show Job’s Done!: Come back!", "show Order Complete!: Come back!"));
    }
}

TEST_F(Reminders, AreDroppedWhenTheyAreLateOrUnwanted)
{
    comeAndGo(WindowEvent::Hidden, 1);
    plan("The machine sleeps", 30);
    // The clock jumps 15 seconds past the due time with no frame in between. A reminder found that
    // late is dropped, although the window is hidden.
    later(45);
    wait(2);
    Notifications::current().token = ""; // The player wants none any more.
    // The window is still hidden, so only the missing token keeps this one from being shown.
    plan("Unwanted", 5);
    wait(10);
    EXPECT_THAT(shown(), IsEmpty());
    EXPECT_THAT(Notifications::current().scheduled, IsEmpty());
}

TEST_F(Reminders, OutliveTheRunUnlessTheyFallDueBeforeTheNext)
{
    plan("The game is closed", 30);
    plan("Later", 60);
    restart();
    // After 35 seconds the first plan is overdue and gets dropped at the start. The second has 25
    // seconds left and falls due within the 30 that the player is away.
    later(35);
    useDeskServices();
    EXPECT_THAT(Notifications::current().scheduled, SizeIs(1));
    comeAndGo(WindowEvent::FocusLost, 30);
    EXPECT_THAT(shown(), ElementsAre("show Later: Come back!"));
}

}
}
