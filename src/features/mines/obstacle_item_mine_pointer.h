#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class Label;
class ObstacleItemBase;

// The card above a selected mine, with the button that digs its next step.
class ObstacleItemMinePointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "ObstacleItemMinePointer";
    static void layOut(Ref<SceneObject> root);

    Ref<ObstacleItemBase> obstacleItemBase;
    Ref<Label> buttonTextMineStart, buttonTextMine; // The captions for a level's first step, and for the later ones.

    void initContent(const Own<MergeCellContent>& content) override;
    void setDepth(int basicDepth) override;
};

}
