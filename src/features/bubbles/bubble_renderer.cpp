/*
 * Draws the bubble overlay of a cell: the base class does its rendering, then the shared prefab's
 * widget gets the item's sprite, starts to sway and is switched on.
 */
#include "features/bubbles/bubble_renderer.h"

#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

Template BubbleRenderer::prefab() const
{
    return renderingApi->animationAssets().bubbleWidgetPrefab;
}

void BubbleRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    // The base step goes first, because the calls below already use itemWidget.
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    updateWidget(*mergeCellContent());
    changeState(true);
}

void BubbleRenderer::updateWidget(const MergeCellContent& content)
{
    itemWidget->updateContent(renderingApi->itemsRendering().getSpriteParametersForItem(*content.item));
    itemWidget->runJiggleAnimation();
}

void BubbleRenderer::changeState(bool active)
{
    itemWidget->object()->setActive(active);
}

}
