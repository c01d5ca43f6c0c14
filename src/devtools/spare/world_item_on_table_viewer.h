#pragma once

#include "board/model/merge_size.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

class AllMergeItemsRendering;
class Sprite;
enum class BlockingLayerTypeTableInfo;
struct MergeItem;

// Shows the item that a designer has picked for a cell. Blocked items are grey, and those of extra islands pink.
class WorldItemOnTableViewer final : public Component {
public:
    static constexpr auto TEMPLATE = "WorldItemOnTableViewer";
    static constexpr int CELL_WIDTH = 200, CELL_HEIGHT = 250;

    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<Sprite> sprite;
    SpriteShader gray{.grey = true}, normal;
    Color extraIslandColor{1, 0.75f, 1, 1};

    void setSpriteParams(AllMergeItemsRendering& mergeItemsRendering, const MergeItem& item, int parentDepth,
        BlockingLayerTypeTableInfo blockingLayerType);
    void setWidth(int width, MergeSize size);
    void setHeight(int height, MergeSize size);
    void setSize(const MergeItem& item); // Scales and moves the whole viewer, for a sprite of a fixed size.
    void tryClear();
};

}
