/*
 * Follows the brightness of a fog cloud over time: its steady pulse, a highlight that interrupts
 * it, its rest, and the darker pulse over an extra island. The cloud is put together by hand on
 * one object, without a board.
 */
#include "engine/ui/sprite.h"
#include "kit/game_test.h"
#include "shell/tween/tweenable.h"
#include "world/board_view/cloud_item.h"

namespace quarrytide {
namespace {

struct FogCloud : GameTest {
    const Ref<SceneObject> object = SceneObject::create("Cloud");
    const Ref<CloudItem> cloud = object->addComponent<CloudItem>();

    FogCloud()
    {
        // The cloud's parts are linked here, before any animation is asked for.
        cloud->cloudSprite = object->addComponent<Sprite>();
        cloud->tween = object->addComponent<UTweenManager>();
        cloud->node = object->addComponent<UTweenable>();
    }
    float brightnessAfter(double seconds)
    {
        wait(seconds);
        // Applies the sprite's effect to a default colour, so the red channel shows the
        // brightness.
        return cloud->cloudSprite->colorEffect(Color()).r;
    }
};

TEST_F(FogCloud, PulsesOnAfterAHighlight)
{
    cloud->playLightAnimation(false);
    EXPECT_NEAR(brightnessAfter(0.8), 1.2, 0.02);
    EXPECT_NEAR(brightnessAfter(0.8), 1, 0.02);
    EXPECT_NEAR(brightnessAfter(0.8), 1.2, 0.02);

    // A pulse takes 1.6 seconds, 0.8 up and 0.8 down, so 1.7 are sure to include a peak if it runs
    // at all.
    const auto lightsUp = [this] { return waitUntil([this] { return brightnessAfter(0) > 1.19f; }, 1.7); };
    cloud->highlightAnimation();
    EXPECT_NEAR(brightnessAfter(0.25), 1.2, 0.02);
    wait(1.5);
    EXPECT_TRUE(lightsUp());
    wait(0.8);
    EXPECT_TRUE(lightsUp());

    cloud->setResting(true); // The zone can't be opened any more.
    cloud->highlightAnimation();
    wait(1.7);
    EXPECT_FALSE(lightsUp());
}

TEST_F(FogCloud, OverAnExtraIslandLetsTheIslandShowThrough)
{
    cloud->playLightAnimation(true);
    // Half a second passes before the first swing, then each swing between 0.5 and 0.8 takes two
    // seconds.
    EXPECT_NEAR(brightnessAfter(0.5 + 2), 0.8, 0.02);
    EXPECT_NEAR(brightnessAfter(2), 0.5, 0.02);
    EXPECT_NEAR(brightnessAfter(2), 0.8, 0.02);
}

}
}
