/*
 * Builds the flying picture of the remove tool from two nested nodes and moves or destroys it as a
 * whole. The outer node is a cell content prefab that supplies the place on the isometric board,
 * and the inner one carries the tool's own widget. Moves therefore go to the outer node, and the
 * tool follows as its child.
 */
#include "world/remove_tool/remove_item_renderer.h"

#include "shell/tween/tween_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

RemoveItemRenderer::RemoveItemRenderer(Ref<IRenderingApi> newApi, Ref<SceneObject> parent)
    : SpriteBasedItemRenderer(MergeOverlayType::CellItem)
    , tween(newApi->tween())
{
    // The API must be stored before the widgets are attached, since both attach methods and prefab
    // read it from the member.
    renderingApi = newApi;
    isoTransformWidget = attachIsoWidget(parent);
    isoTransformWidget->iso2dTile->applyScale();
    itemWidget = attachFlyWidgetToIso(isoTransformWidget->object());
}

Template RemoveItemRenderer::prefab() const
{
    return renderingApi->animationAssets().cellContentPrefab;
}

Ref<CellContentWidget> RemoveItemRenderer::attachIsoWidget(Ref<SceneObject> parent) const
{
    const auto node = renderingApi->placePrefab<CellContentWidget>(parent, prefab());
    node->object()->setName("ObjectDeliveryIsoNode");
    return node;
}

Ref<RemoveItemWidget> RemoveItemRenderer::attachFlyWidgetToIso(Ref<SceneObject> parent) const
{
    const auto tool =
        renderingApi->placePrefab<RemoveItemWidget>(parent, renderingApi->animationAssets().removeItemPrefab);
    tool->object()->setName("RemoveItem");
    return tool;
}

void RemoveItemRenderer::setPosition(Vector3 isoPosition)
{
    if (isoTransformWidget) isoTransformWidget->isoTransform->setPosition(isoPosition);
}

void RemoveItemRenderer::destroy()
{
    if (!isoTransformWidget) return;
    const auto node = isoTransformWidget->tweenNode;
    // Running actions are stopped first so that they can't compete with the shrinking. The tween
    // manager then scales the node to zero over 0.2 seconds and takes it off its parent, without
    // needing this renderer any more.
    tween->stopAllActions(node);
    tween->runAction(node, UTweenAction::ScaleTo(DESTROY_DURATION, 0)->then(UTweenAction::RemoveFromParent()));
}

}
