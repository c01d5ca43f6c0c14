/*
 * Fills the bubble with an item's sprite, keeps it swaying and stacks its parts by depth.
 */
#include "features/bubbles/bubble_widget.h"

#include "engine/input/collider.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

void BubbleWidget::updateContent(const SpritesParameters* parameters)
{
    bubbleItem->setupSpriteWithParameters(parameters);
}

void BubbleWidget::runJiggleAnimation()
{
    using Action = UTweenAction;
    // Half of 30 is 15, so the node goes 15 to the left, back, 15 to the right and back. Four legs
    // of 2 seconds make an 8 second loop that ends at its start, so it repeats without a jump.
    const Vector2 rest = node->object()->localPosition(), aside{UPPER_OFFSET / 2, 0};
    const auto moveTo = [](Vector2 place) { return Action::MoveTo(JIGGLE_TRANSITION, place); };
    const auto sway = Action::Ease(Easing::EaseOut(), moveTo(rest - aside))
                          ->then(moveTo(rest))
                          ->then(moveTo(rest + aside))
                          ->then(moveTo(rest));
    manager->runAction(node, Action::RepeatForever(sway));
}

void BubbleWidget::setDepth(int basicDepth)
{
    // With a basic depth of 10 the item gets 12, the bubble 13 and the small icon 14.
    bubbleItem->setDepth(basicDepth + 2);
    bubbleSprite->depth = basicDepth + 3;
    bubbleSmallIcon->depth = basicDepth + 4;
    bubbleCollider->object()->setLayer(BoardCamera::fullSizeColliders());
    bubbleCollider->object()->setLocalPosition({0, 0, BoardCamera::distanceOfOutline(basicDepth)});
}

}
