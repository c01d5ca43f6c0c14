#pragma once

#include "board/model/idle_behaviour_info.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class Sprite;
class StateLayout;

// The sign on a building that waits for the player: to be built, or to be sped up by a bonus worker. A tap on it means
// the building, of which nothing else may show behind a taller one.
class BuildingInfoOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "BuildingInfoOverlay";
    static void layOut(Ref<SceneObject> root);

    Ref<StateLayout> cellContentIconState;
    Ref<Sprite> buildingInfo, BonusWorkerInfo; // Either may be missing.

    void updateIcon(BuildingWidgetIconType iconType, Vector2 itemCenter);
    void setDepth(int depth) override;

private:
    BuildingWidgetIconType currentCellContentIconState = BuildingWidgetIconType::None;
};

}
