/*
 * Shows one item of the chain and, if asked, frames it and lets it pulse without end between its
 * normal size and 1.1 times that.
 */
#include "features/bubbles/bubble_item_from_chain.h"

#include "board/model/merge_item.h"
#include "engine/scene/scene_object.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

void BubbleItemFromChain::init(UTweenManager& tween, bool highlight)
{
    using Action = UTweenAction;
    // The picture is shown in either case, as show() is called first. Without a picture there is
    // no highlight.
    if (!ItemViewers::show(*spriteViewer, *connectedItem) || !highlight) return;
    outline->setActive(true);
    tween.runAction(node, Action::RepeatForever(Action::ScaleTo(2, 1.1f)->then(Action::ScaleTo(2, 1))));
}

void BubbleItemFromChain::setArrow(bool isLast)
{
    arrow->setActive(!isLast);
}

}
