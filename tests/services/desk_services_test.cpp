#include "app/desk_services.h"
#include "engine/device/ads.h"
#include "engine/device/notifications.h"
#include "engine/ui/label.h"
#include "kit/game_test.h"
#include "world/art/hud/icons.h"
#include "world/art/story/stage_sets.h"

namespace quarrytide {
namespace {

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
    wait(1);
    EXPECT_TRUE(watched.result());

    const auto lost = Ads::current().show(AdKind::RewardedVideo, {});
    wait(1);
    find("Film")->destroy();
    step();
    EXPECT_FALSE(lost.result());
}

TEST_F(DeskServices, ShowNotificationsWhenTheyFallDue)
{
    const auto plan = [](const std::string& title, double seconds) {
        const int64_t time = Clock::utcMilliseconds() + static_cast<int64_t>(seconds * 1000);
        return Notifications::current().schedule(
            {title, "One of your construction workers is ready for the next task!", "", "", Clock::toLocal(time)}, "");
    };
    plan("Job’s Done!", 20);
    plan("Order Complete!", 20);
    plan("Missed", 30);
    plan("Tomorrow", 86'400);
    Notifications::current().cancel(plan("Cancelled", 20));
    restart();
    useDeskServices();
    EXPECT_EQ(Notifications::current().scheduled.size(), 4u);
    wait(19);
    EXPECT_FALSE(find("Notification"));
    wait(3);
    screenshot("notification");
    const auto title = [] { return find("Notification") ? find<Label>("Notification/Part/Part")->text : ""; };
    EXPECT_EQ(title(), "Job’s Done!");
    tap("Notification/Part");
    wait(2.5);
    EXPECT_EQ(title(), "Order Complete!") << "one after the other";
    later(3600);
    wait(10);
    EXPECT_FALSE(find("Notification")) << "an old one is no news";
    EXPECT_EQ(Notifications::current().scheduled.size(), 1u);

    Notifications::current().token = ""; // the player wants none any more
    plan("Unwanted", 5);
    wait(10);
    EXPECT_FALSE(find("Notification"));
}

}
}
