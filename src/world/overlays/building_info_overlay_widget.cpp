#include "world/overlays/building_info_overlay_widget.h"

#include "shell/widgets/state_layout.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void BuildingInfoOverlayWidget::updateIcon(BuildingWidgetIconType iconType, Vector2 itemCenter)
{
    if (iconType == currentCellContentIconState) return;
    currentCellContentIconState = iconType;
    object()->setLocalPosition({itemCenter.x, itemCenter.y, 1});
    cellContentIconState->setState(iconType);
}

void BuildingInfoOverlayWidget::setDepth(int depth)
{
    setPartDepth(buildingInfo, depth + 1);
    setPartDepth(BonusWorkerInfo, depth + 1);
}

}
