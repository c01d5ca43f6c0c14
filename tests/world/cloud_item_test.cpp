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
        cloud->cloudSprite = object->addComponent<Sprite>();
        cloud->tween = object->addComponent<UTweenManager>();
        cloud->node = object->addComponent<UTweenable>();
    }
    float brightnessAfter(double seconds)
    {
        wait(seconds);
        return cloud->cloudSprite->colorEffect(Color()).r;
    }
};

TEST_F(FogCloud, PulsesUntilAHighlightTakesOver)
{
    cloud->playLightAnimation(false);
    EXPECT_NEAR(brightnessAfter(0.8), 1.2, 0.02);
    EXPECT_NEAR(brightnessAfter(0.8), 1, 0.02);
    EXPECT_NEAR(brightnessAfter(0.8), 1.2, 0.02);

    cloud->highlightAnimation();
    EXPECT_FLOAT_EQ(brightnessAfter(2), 1);
    EXPECT_FLOAT_EQ(brightnessAfter(0.25), 1);
}

TEST_F(FogCloud, OverAnExtraIslandLetsTheIslandShowThrough)
{
    cloud->playLightAnimation(true);
    EXPECT_NEAR(brightnessAfter(0.5 + 2), 0.8, 0.02);
    EXPECT_NEAR(brightnessAfter(2), 0.5, 0.02);
    EXPECT_NEAR(brightnessAfter(2), 0.8, 0.02);
}

}
}
