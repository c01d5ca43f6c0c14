/*
 * Checks the layers and animations that lie over a scene: the shade that takes taps, the blur
 * behind a pop-up, and the tween nodes that change the widgets on their object. The tests start an
 * action, let time pass and compare the values half way or at the end. The fixture's members are
 * made in order, as the tween manager is a component of the stage.
 */
#include "engine/draw/window.h"
#include "engine/ui/panel.h"
#include "kit/game_test.h"
#include "shell/layouts/dimming.h"
#include "shell/scenes/one_camera.h"
#include "shell/spare/blur_overlay.h"
#include "shell/tween/widget_tween.h"

namespace quarrytide {
namespace {

struct Overlays : GameTest {
    Ref<SceneObject> stage = SceneObject::create("Stage");
    Ref<UTweenManager> tween = stage->addComponent<UTweenManager>();
    Overlays()
    {
        OneCamera::add(stage);
        stage->addComponent<Panel>();
    }
};

TEST_F(Overlays, TakeTapsOnlyWhileTheyAreShown)
{
    const auto second = layOutDimming(stage, tween);
    const auto overlay = layOutDimming(stage, tween);
    // The second shade has to follow the first one, both when it shows and when it hides.
    overlay->additionalOverlay = second;
    int taps = 0;
    overlay->signalOnClick.AddUnownedListener([&taps] { ++taps; });
    step();
    // Hidden and shown within one frame: the later call wins.
    overlay->hide();
    overlay->show();
    EXPECT_TRUE(second->isShown);
    wait(0.3);
    EXPECT_FLOAT_EQ(overlay->node->getAlphaWidget(), 0.6f);
    tap(Vector2{5, 5});
    EXPECT_EQ(taps, 1);
    overlay->hide();
    // The shade is still fading here, but it stops taking taps as soon as hide() is called.
    tap(Vector2{5, 5});
    wait(0.3);
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(second->isShown);
    EXPECT_EQ(overlay->node->getAlphaWidget(), 0);
}

TEST_F(Overlays, BlurFromWhereTheyAre)
{
    ASSERT_TRUE(Window::open({.width = 1920, .height = 1080, .headless = true}));
    const auto popUp = SceneObject::create("PopUp");
    popUp->addComponent<Panel>()->depth = 10;
    const auto object = SceneObject::create("Blur", popUp);
    object->addComponent<Sprite>()->setSize(1920, 1080);
    const auto context = make<ManualSubjectContext>();
    const auto blur = object->addComponent<BlurOverlay>();
    blur->context = context;
    blur->show();
    wait(0.25);
    // Full blur is 3, and a quarter of a second brings half of it.
    EXPECT_NEAR(blur->blur(), 1.5, 0.1);
    blur->hide();
    wait(0.1);
    // Sinks from the 1.5 it had reached. A start from full blur would still be far above 1.
    EXPECT_NEAR(blur->blur(), 1, 0.1);
    blur->show();
    // When its context ends, the blur doesn't stop half way but jumps to its goal.
    context->unsubscribeAll();
    step();
    EXPECT_EQ(blur->blur(), 3);
    Window::close();
}

TEST_F(Overlays, NodesDriveWhatTheirObjectsShow)
{
    const auto object = SceneObject::create("Bar", stage);
    const auto sprite = object->addComponent<Sprite>();
    const auto bar = object->addComponent<ProgressBar>();
    const auto node = object->addComponent<UTweenable>();
    const auto target = SceneObject::create("Target", stage);
    // Two separate values: the widget fade changes the alpha of the sprite, the sprite fade the
    // alpha within its colour.
    tween->runAction(node, UTweenAction::FadeToWidget(0.1f, 0.5f));
    tween->runAction(node, UTweenAction::FadeToSprite(0.1f, 0.25f));
    tween->runAction(node, UTweenAction::ProgressTo(0.1f, 0.75f));
    tween->runAction(node, WidgetTween::MoveToTransform.createAction(0.1f, target));
    // The target moves after the action was made, and the node must still arrive where the target
    // is now.
    target->move({70, 20});
    wait(0.2);
    EXPECT_FLOAT_EQ(sprite->alpha, 0.5f);
    EXPECT_FLOAT_EQ(sprite->color.a, 0.25f);
    EXPECT_FLOAT_EQ(bar->value(), 0.75f);
    EXPECT_EQ(Vector2(object->worldPosition()), Vector2(70, 20));

    // From white to red and back, half a second each way, so green drops from 1 to 0 and returns
    // to 1.
    tween->runAction(node, WidgetAnimations::createToggleColor({1, 1, 1, 1}, {1, 0, 0, 1}, 0.5f));
    wait(0.5);
    EXPECT_NEAR(sprite->color.g, 0, 0.05);
    wait(0.5);
    EXPECT_NEAR(sprite->color.g, 1, 0.05);

    // Anchors hold a widget in every frame; the node moves both.
    sprite->anchors.left.set(stage, 0.5f, 0);
    sprite->anchors.update = Anchors::Update::EveryFrame;
    node->AnchoredUIWidgetMode = true;
    // Lets the anchors place the widget once, so that x is its settled position.
    step();
    const float x = node->getPosition().x;
    tween->runAction(node, UTweenAction::MoveBy(0.1f, {300, 0}));
    wait(0.3);
    EXPECT_NEAR(node->getPosition().x, x + 300, 0.5);
}

}
}
