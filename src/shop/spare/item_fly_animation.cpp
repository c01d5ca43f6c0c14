/*
 * Puts a picture where one object is and tweens it to another, with both places converted to the
 * local space of the zone that is its parent. The scaling takes 0.8 and the flight 1, so the final
 * size is reached before landing.
 */
#include "shop/spare/item_fly_animation.h"

#include "shell/tween/tweenable.h"
#include "world/feedback/animation_utils.h"

namespace quarrytide {

TableObject ItemFlyAnimation::createItem(const Params& params)
{
    return AnimationUtils::createSpriteObjectOptimized(
        params.sprite, params.animationZone, params.prefabTableSprite, DEPTH);
}

void ItemFlyAnimation::startFly(const Params& params)
{
    const auto inZone = [&](const Ref<SceneObject>& object) -> Vector2 {
        return params.animationZone->toLocal(object->worldPosition());
    };
    const auto [node, image] = createItem(params);
    node->setPosition(inZone(params.flyFrom));
    image->setWidth(params.startSize);
    image->setHeight(params.startSize);
    image->setFixedAspect(true);

    params.tween->runAction(node, UTweenAction::ScaleTo(0.8f, params.scale));
    // The steps run in this order: the callback on arrival, and the removal of the picture after
    // it.
    params.tween->runAction(node,
        UTweenAction::MoveTo(1, inZone(params.flyTo))
            ->then(UTweenAction::CallFunc(params.onAnimationEnd))
            ->then(UTweenAction::RemoveFromParent()));
}

}
