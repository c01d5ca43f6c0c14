#include "tutorials/widgets/tutorial_arrow.h"

#include "engine/ui/sprite.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

void TutorialArrow::created()
{
    mainNode = object()->getOrAddComponent<UTweenable>();
}

void TutorialArrow::start()
{
    fitSize();
    if (!disableAnimation) bounce();
    setAngle(angle);
}

void TutorialArrow::setSize(int size)
{
    object()->component<Widget>()->setSize(size, size);
}

void TutorialArrow::setDepth(int newDepth)
{
    arrowSprite->depth = newDepth;
}

void TutorialArrow::setAngle(float newAngle)
{
    angle = newAngle;
    if (rotate) rotate->setRotation(angle);
}

void TutorialArrow::fitSize()
{
    if (!rotate) return;
    const auto turned = rotate->object()->component<Widget>();
    turned->updateAnchors();
    move->object()->component<Widget>()->setSize(turned->width, turned->height);
}

void TutorialArrow::bounce()
{
    constexpr float seconds = 0.5f;
    const float rest = move->getPosition().y;
    const float height = animateAmplitude * static_cast<float>(move->object()->component<Widget>()->width);
    const auto upAndDown =
        UTweenAction::MoveTo(seconds, {0, rest + height})->then(UTweenAction::MoveTo(seconds, {0, rest}));
    tween->runAction(move, UTweenAction::RepeatForever(upAndDown));
}

}
