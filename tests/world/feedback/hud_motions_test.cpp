/*
 * Plays the HUD's small motions in a logged-in scene and compares scale, rotation, text and
 * callback counts at chosen moments. The fixture builds a medallion button with a sign on it,
 * while the other tests put sprites, a clip or a star flight straight into the scene. The waits
 * within a test add up on one clock, so changing one of them shifts the moment of every later
 * check.
 */
#include "engine/ui/clip.h"
#include "kit/play_test.h"
#include "shell/layouts/place.h"
#include "shell/scenes/game_scene.h"
#include "shell/tween/tweenable.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/feedback/animated_icon.h"
#include "world/feedback/animation_utils.h"
#include "world/spare/stars_fly_animation.h"
#include "world/spare/stars_quantity_autoupdate.h"

namespace quarrytide {
namespace {

class HudMotions : public PlayTest {
public:
    void SetUp() override { logIn(); }
    static Place at(float x, float y, float size) { return Place(scene()->object(), {x, y, 0, 0}).middle(size, size); }
    static Ref<AnimatedIcon> buttonWithSign(float x)
    {
        const auto button = at(x, 0, 128).picture(HudArt::medallion(Palette::green, Icons::of(Icon::Orders)));
        return AnimatedIcon::addTo(button->object(), 44, 44);
    }
};

TEST_F(HudMotions, SignsPulseInStepUntilTheyAreDisabled)
{
    const auto early = buttonWithSign(-200), late = buttonWithSign(200);
    early->runPulseAnimation(AnimatedIconState::Ready);
    early->startShineAnimation();
    wait(2.2);
    late->runPulseAnimation(AnimatedIconState::Done);
    // The second sign starts 2.2 seconds after the first, yet when it reaches its peak the first
    // must be within 0.02 of the same scale. That holds only if both follow a common beat instead
    // of counting from their own start.
    ASSERT_TRUE(waitUntil([&] { return late->node->getScale().x == 1.5f; }, 2.5));
    EXPECT_NEAR(early->node->getScale().x, 1.5, 0.02);
    // The expected angle is 84 with a tolerance of 24, so 60 to 108 passes. The moment of the peak
    // isn't fixed, hence the wide range.
    EXPECT_NEAR(early->shineNode->getRotation(), 24 * 3.5, 24);
    screenshot("swollen");

    early->disableAnimations();
    // This wait is meant to time out: for 4 seconds the scale must not leave 1.
    EXPECT_FALSE(waitUntil([&] { return early->node->getScale().x != 1; }, 4));
    EXPECT_FALSE(early->node->object()->componentInChildren<Sprite>());
    EXPECT_TRUE(early->shineNode->object()->active());

    early->runPulseAnimation(AnimatedIconState::Ready);
    EXPECT_TRUE(waitUntil([&] { return early->node->getScale().x == 1.5f; }, 2.5));
}

TEST_F(HudMotions, AClipCallsBackWhenItIsOverOrCannotPlay)
{
    const Own<const Clip> clip = make<Clip>(Clip{.name = "Burst", .length = 1});
    const auto sprite =
        AnimationUtils::createAnimationObjectOptimized(clip, scene()->object(), Template(TableSprite::TEMPLATE), 5)
            .sprite;
    int calls = 0;
    const auto count = [&calls] { ++calls; };

    // A missing clip reports its end at once, even in the endless mode, so that a caller waiting
    // for the callback isn't left hanging.
    AnimationUtils::playAnimationForSprite(*sprite, nullptr, AnimationMode::PlayClipInfinite, count);
    EXPECT_EQ(calls, 1);
    AnimationUtils::playAnimationForSprite(*sprite, clip, AnimationMode::PlayClipOnce, count);
    // The clip lasts 1 second, so the checks at 0.9 and 1.1 seconds enclose its end.
    wait(0.9);
    EXPECT_EQ(calls, 1);
    wait(0.2);
    EXPECT_EQ(calls, 2);
    AnimationUtils::playAnimationForSprite(*sprite, clip, AnimationMode::PlayClipInfinite, count);
    // Three lengths of the looping clip pass without a callback, so the count stays at 2.
    wait(3);
    EXPECT_EQ(calls, 2);
}

TEST_F(HudMotions, StarsFlyIntoTheirCounterAndLeaveNothingBehind)
{
    const auto zone = at(0, 0, 0).object("Zone")->addComponent<Panel>();
    const auto flight = StarsFlyAnimation::addTo(zone);
    flight->starsGUISprite = at(-500, 400, 90).picture(HudArt::levelStar());
    const auto label = at(-400, 400, 90).label("")->uilabel();
    flight->starsQuantity = label->object()->addComponent<StarsQuantityAutoupdate>();
    flight->starsQuantity->starsLabel = label;
    int ends = 0;
    // Each launch hands over a new star before it starts. The callback holds a reference to the
    // local count, which must outlive both flights.
    const auto launch = [&] {
        flight->star = at(300, -200, 160).picture(HudArt::levelStar())->object();
        flight->startFly({.onAnimationEnd = [&ends] { ++ends; }});
    };

    launch();
    wait(0.7);
    screenshot("on-its-way");
    EXPECT_EQ(label->text, "1");
    launch();
    // The second star starts 0.7 seconds after the first and is counted by 1.1 seconds. Both ends
    // have been reported by 1.8 seconds.
    wait(0.4);
    EXPECT_EQ(label->text, "2");
    wait(0.7);
    EXPECT_EQ(label->text, "1"); // The counter is back at its resting value.
    EXPECT_EQ(ends, 2);
    wait(1.2);
    EXPECT_EQ(zone->object()->childCount(), 0u);
}

}
}
