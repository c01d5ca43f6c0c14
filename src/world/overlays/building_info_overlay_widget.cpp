/*
 * Switches the icon of the sign, and sets the depth, layer and distance of its sprites.
 */
#include "world/overlays/building_info_overlay_widget.h"

#include "engine/ui/sprite.h"
#include "shell/widgets/state_layout.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

void BuildingInfoOverlayWidget::updateIcon(BuildingWidgetIconType iconType, Vector2 itemCenter)
{
    // An unchanged icon returns before the position is set, so a new centre takes effect only
    // together with a new icon.
    if (iconType == currentCellContentIconState) return;
    currentCellContentIconState = iconType;
    object()->setLocalPosition({itemCenter.x, itemCenter.y, 1});
    cellContentIconState->setState(iconType);
}

void BuildingInfoOverlayWidget::setDepth(int depth)
{
    for (const auto& sign : {buildingInfo, BonusWorkerInfo}) {
        if (!sign) continue;
        sign->depth = depth + 1;
        // Only the distance follows the depth, so x and y are read first and written back.
        const Vector2 place = sign->object()->localPosition();
        sign->object()->setLayer(BoardCamera::fullSizeColliders());
        sign->object()->setLocalPosition({place.x, place.y, BoardCamera::distanceOfOutline(depth)});
    }
}

}
