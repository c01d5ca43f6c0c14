/*
 * Builds a tutorial panel from a template, wires its buttons, places its hero and takes it away
 * again. Both create() overloads and createWithConfig() meet in the first create(), which sets the
 * depths and applies the config to buttons and hero. The buttons' clicks are passed on to the
 * panel's two signals, so a caller listens to those and needn't know the layout. Text and clear
 * window are set afterwards, and hide() ends the panel's life.
 */
#include "tutorials/spare/tutorial.h"

#include "engine/input/collider.h"
#include "engine/ui/dim_mask.h"
#include "engine/ui/sprite.h"
#include "shell/scenes/i_scene_layer.h"
#include "shell/text/ui_rich_label.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/animation_pulse_big_small.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/spare/tutorial_content.h"
#include "tutorials/widgets/tutorial_girl.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

Ref<Tutorial> Tutorial::create(
    Ref<SceneObject> parent, int parentDepth, const Template& prefab, const TutorialConfig& config)
{
    const auto tutorial = prefab.instantiate<Tutorial>(parent);
    tutorial->content->textBlockDesign = config.textBlockDesign;
    tutorial->content->skipButtonPosition = config.skipButtonPosition;
    // The content lies one above the overlay, or the dark would cover it: a parent depth of 10
    // gives 15 for the overlay and 16 for the content.
    tutorial->content->anchor->depth = parentDepth + 6;
    if (tutorial->overlay) tutorial->overlay->depth = parentDepth + 5;
    tutorial->connectButtons(config);
    tutorial->placeGirl(config);
    return tutorial;
}

Ref<Tutorial> Tutorial::create(const ISceneLayer& layer, const Template& prefab)
{
    return create(layer.object(), layer.myDepth, prefab, {});
}

Ref<Tutorial> Tutorial::createWithConfig(const ISceneLayer& layer, const Template& prefab, const TutorialConfig& config)
{
    // The extra depth is added to the layer's before create() adds its own: 10 with 20 more puts
    // the overlay at 35 and the content at 36.
    const auto tutorial = create(layer.object(), layer.myDepth + config.additionalDepth, prefab, config);
    tutorial->content->skipButton()->object()->setActive(config.showSkip);
    tutorial->content->showTutorialArrow(config.tutorialArrow.has_value());
    if (config.tutorialArrow) tutorial->showArrow(*config.tutorialArrow);
    return tutorial;
}

void Tutorial::connectButtons(const TutorialConfig& config)
{
    content->skipButton()->signalOnClick.AddListener(signalSkipTutorialClick);
    content->skipButton()->setButtonText(config.skipButtonText);

    const auto continueButton = content->girl()->continueButton;
    // The dark area below passes its taps to this button, so without one it isn't built either.
    if (!continueButton) return;
    continueButton->signalOnClick.AddListener(signalContinueTutorialClick);
    if (config.animateContinueButton) continueButton->object()->addComponent<AnimationPulseBigSmall>();
    if (!config.skipOnBlackOverlayClick) return;

    // An invisible button over the whole screen. A pressed scale of 1 keeps it from changing size
    // under the finger.
    const auto darkArea = SceneObject::create("DarkArea", content->object());
    const auto area = darkArea->addComponent<Widget>();
    area->depth = -1;
    area->anchors.fullScreen = true;
    area->ensureCollider();
    darkArea->addComponent<Button>()->pressedScale = 1;
    // Fires the continue button's signal, so despite the option's name a tap on the dark counts as
    // continue and not as skip.
    darkArea->addComponent<GGButton>()->signalOnClick.AddListener(continueButton->signalOnClick);
}

void Tutorial::placeGirl(const TutorialConfig& config)
{
    const auto place = content->girlPlace;
    // The hint position is the index into GirlY, so the order of both must agree: index 1 gives
    // -32. Only the height changes, and at() throws on an index outside the table.
    if (config.hintPosition != TutorialHintPosition::Default)
        place->setLocalPosition({place->localPosition().x, GirlY.at(static_cast<size_t>(config.hintPosition))});
    // Comes second and so overrides the hint position. This height is in world coordinates, the
    // table's in local ones.
    if (config.customGirlY) place->setWorldPosition({place->worldPosition().x, *config.customGirlY});
    if (config.flipTutorialImage) content->girl()->heroSprite->mirroredX = !content->girl()->heroSprite->mirroredX;
}

void Tutorial::showArrow(const TutorialArrowConfig& config)
{
    Widget& arrow = *content->tutorialArrow;
    // The arrow is square, and its size is rounded to whole units: 63.6 becomes 64.
    const auto size = static_cast<int>(std::lround(config.arrowSize));
    arrow.setSize(size, size);
    const auto node = arrow.object()->component<UTweenable>();
    node->setPosition(config.arrowPosition);
    node->setRotation(config.arrowAngle);
    if (config.moveArrow) showTutorialArrowPressAndMove(arrow, config.arrowPosition, config.moveToPosition);
}

void Tutorial::showTutorialArrowPressAndMove(const Widget& arrow, Vector2 from, Vector2 to)
{
    // The speed sets the time, but never below the shortest: 400 units would take 0.5 seconds and
    // get 0.9, while 1600 take 2.
    constexpr float shortestSeconds = 0.9f, speed = 800;
    const auto node = arrow.object()->component<UTweenable>();
    const auto tween = arrow.object()->getOrAddComponent<UTweenManager>();
    // An earlier loop would go on forever and pull the arrow against the new one.
    tween->stopAllActionsByField(node, UTweenAction::Field::Position);
    node->setPosition(from);
    const auto slide = UTweenAction::MoveTo(std::max(shortestSeconds, (to - from).length() / speed), to);
    // The move of zero seconds puts the arrow back at its start, so it slides one way only.
    tween->runAction(node, UTweenAction::RepeatForever(slide->then(UTweenAction::MoveTo(0, from))));
}

void Tutorial::setTutorialText(const std::string& text)
{
    content->girl()->label->text = text;
}

void Tutorial::setClipRegion(Vector2 center, Vector2 size)
{
    // The window belongs to the dimming on the overlay, so a panel without an overlay has nothing
    // to cut.
    if (!overlay) return;
    dimming->mode = DimMask::Mode::WithWindow;
    dimming->window->object()->setLocalPosition(center);
    dimming->window->setSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

void Tutorial::hide()
{
    const auto tween = object()->getOrAddComponent<UTweenManager>();
    if (overlay)
        tween->runAction(dimming->object()->getOrAddComponent<UTweenable>(), UTweenAction::FadeToWidget(0.15f, 0));
    content->hide();
    // The removal waits 0.2 seconds, so that the overlay's fade of 0.15 is over before the panel
    // goes.
    tween->runAction(object()->getOrAddComponent<UTweenable>(),
        UTweenAction::DelayTime(0.2f)->then(UTweenAction::RemoveFromParent()));
}

}
