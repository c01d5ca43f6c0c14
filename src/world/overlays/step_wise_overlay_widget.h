#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

#include <vector>

namespace quarrytide {

class Sprite;
struct MergeCellContent;
struct MergeItem;
struct MergeItemRequirement;

// One storey of a scaffold. The building stands between its two walls.
struct StepWiseFloor {
    Ref<Sprite> frontWall, backtWall;

    void setActive(bool active) const;
    void setShader(const SpriteShader& shader) const;
};

// The scaffold around a building that is raised step by step.
class StepWiseOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "StepWiseOverlay";
    static void layOut(Ref<SceneObject> root);

    std::vector<StepWiseFloor> floors;
    Ref<Sprite> platform;
    int extraYOffset = 0;

    void initContent(const MergeItem& item) { updatePosition(item); }
    void updatePosition(const MergeItem& item);
    static const MergeItemRequirement* getCurrentItem(const MergeCellContent& content); // The first incomplete one.
    void updateContent(const MergeCellContent& content); // Takes a floor away for each item that was delivered.
    void setActive(bool active);
    void setShader(const SpriteShader& shader) override;
    void setDepth(int depth) override;
};

}
