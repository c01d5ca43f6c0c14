/*
 * Shows messages through the scene and checks when they appear, where they stand and when they go.
 * Plain toasts exclude one another, those with the multiple mode are spaced out, and local ones
 * start at a place on the board after their own delay. The checks count from the first call, so
 * the waits of a test belong together.
 */
#include "engine/ui/panel.h"
#include "kit/play_test.h"
#include "shell/scenes/game_scene.h"
#include "world/art/hud/icons.h"
#include "world/feedback/toast_widget.h"

namespace quarrytide {
namespace {

using Type = LocalToastConfig::LocalToastType;

class Toasts : public PlayTest {
public:
    void SetUp() override { logIn(); }
};

TEST_F(Toasts, ComeOneAtATimeAndTheOthersAreDropped)
{
    scene()->showToast("First");
    wait(0.2);
    // This one comes 0.2 seconds after the first and is dropped, not queued: it doesn't show at
    // 1.2 seconds, nor after the third has been asked for.
    scene()->showToast("Second");
    wait(1);
    EXPECT_TRUE(shows("First"));
    EXPECT_FALSE(shows("Second"));

    wait(0.1);
    scene()->showToast("Third");
    step(2);
    EXPECT_FALSE(shows("First") || shows("Second"));
    EXPECT_TRUE(shows("Third"));
}

TEST_F(Toasts, ThatMayShareTheScreenStartHalfASecondApart)
{
    scene()->showToast("There are no available workers");
    wait(0.2);
    scene()->showToast(ToastConfig{"Recharge your energy", Icons::of(Icon::Energy), DisplayMode::Multiple, 2000});
    EXPECT_EQ(find<Panel>("Toasts")->depth, 2100);
    // The checks fall at 0.45 and 0.55 seconds after the first toast, on either side of the half
    // second.
    wait(0.25);
    EXPECT_FALSE(shows("Recharge"));
    wait(0.1);
    EXPECT_TRUE(shows("Recharge"));
    screenshot("two");
}

TEST_F(Toasts, AtAnItemStartAfterTheirDelayWithTheirSound)
{
    // Empties the list of sounds played so far, so that the later checks see only those of the
    // toasts.
    Audio::takePlayed();
    scene()->showLocalToast({"5", Icons::of(Icon::Experience), {-300, 0}, {}, Type::ImageWithMessage}, 0);
    scene()->showLocalToast(
        {"120", Icons::of(Icon::Population), {300, -100}, "SoundPopulationProfit", Type::ImageWithMessage}, 0.5f);
    wait(0.45);
    EXPECT_TRUE(shows("5") && !shows("120"));
    EXPECT_THAT(Audio::takePlayed(), testing::IsEmpty());
    wait(0.1);
    EXPECT_THAT(Audio::takePlayed(), testing::ElementsAre(PlayedSound{"SoundPopulationProfit"}));
    screenshot("two");

    // This is 1.85 seconds after the calls. The first toast is gone, so the search below can only
    // find the second, which has run for 1.35 seconds and risen by about 80.
    wait(1.3);
    EXPECT_FALSE(shows("5"));
    const Vector3 position = find(ToastWidget::LOCAL_IMAGE_WITH_MESSAGE)->worldPosition();
    EXPECT_EQ(position.x, 300);
    EXPECT_NEAR(position.y, -100 + 80, 10);
    wait(0.2);
    EXPECT_FALSE(shows("120"));
}

TEST_F(Toasts, PraiseALargeMergeWithALeap)
{
    scene()->showLocalToast({.text = "Merge 5 BONUS!", .toastPosition = {100, -50}}, 0);
    wait(0.12);
    const auto toast = find(ToastWidget::MERGE_BONUS);
    // The toast was asked for at a height of -50 and stands at 200 after 0.12 seconds, 250 higher.
    EXPECT_EQ(toast->worldPosition().y, 200);
    wait(0.38);
    EXPECT_NEAR(toast->localScale().x, 2.4, 0.05);
    screenshot("swollen");
    wait(0.36);
    // The reference turns false once its object is gone, here by 0.86 seconds.
    EXPECT_FALSE(toast);
}

}
}
