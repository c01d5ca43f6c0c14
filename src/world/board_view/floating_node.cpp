/*
 * Places a cell's content widget on the board to carry something that floats, bobs it up and down,
 * and shrinks it away. The bobbing moves the content node inside the widget, so the position on
 * the board stays the same.
 */
#include "world/board_view/floating_node.h"

#include "board/view/i_rendering_api.h"
#include "engine/core/random.h"
#include "engine/ui/widget.h"
#include "shell/tween/tween_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
constexpr Vector2 bobMax{0, 3};
}

FloatingNode::FloatingNode(const IRenderingApi& api, Ref<SceneObject> parent, const std::string& name)
    : tween(api.tween())
    , isoTransformWidget(api.placePrefab<CellContentWidget>(parent, api.animationAssets().cellContentPrefab))
{
    isoTransformWidget->object()->setName(name);
    isoTransformWidget->iso2dTile->applyScale();
}

Ref<SceneObject> FloatingNode::contentObject() const
{
    return isoTransformWidget->contentNode->object();
}

Vector3 FloatingNode::currentPosition() const
{
    return isoTransformWidget->isoTransform->Position();
}

void FloatingNode::startBobbing()
{
    using Action = UTweenAction;
    if (!isoTransformWidget) return;
    const auto node = isoTransformWidget->contentTweenNode;
    const auto down = Action::MoveTo(Random::range(2.0f, 2.3f), bobMax * -1);
    const auto up = Action::MoveTo(Random::range(2.0f, 2.5f), bobMax);
    // Stops only the movement, so a tween of the scale or colour goes on.
    tween->stopAllActionsByField(node, Action::Field::Position);
    // The first move leads to bobMax, where each round also ends, so the loop has no jump. The
    // durations are drawn once per call, which makes a round last between 4 and 4.8 seconds.
    tween->runAction(node, Action::MoveTo(0.5f, bobMax)->then(Action::RepeatForever(down->then(up))));
}

void FloatingNode::shrinkAway(Ref<UTweenable> shrinking)
{
    using Action = UTweenAction;
    const auto shrink = Action::Ease(Easing::EaseInBack(), Action::ScaleTo(DESTROY_DURATION, 0.1f));
    tween->stopAllActions(shrinking);
    tween->runAction(shrinking, shrink->then(Action::CallFunc([root = isoTransformWidget->object()] {
        // The node may have been destroyed by other means during the shrinking.
        if (root) root->destroy();
    })));
}

}
