/*
 * Hands the icon type from the idle info and the item's centre to the widget of the sign, which
 * decides whether anything changes.
 */
#include "world/overlays/building_info_overlay_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

BuildingInfoOverlayRenderer::BuildingInfoOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::BuildingInfo)
{
}

Template BuildingInfoOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().buildingInfoOverlayPrefab;
}

void BuildingInfoOverlayRenderer::playIdleAnimations()
{
    // Without idle info the sign keeps the icon it had.
    if (const IdleBehaviourInfo* idle = idleBehaviourInfo())
        itemWidget->updateIcon(idle->buildingWidgetIconType, mergeItem()->itemCenterPoint);
}

}
