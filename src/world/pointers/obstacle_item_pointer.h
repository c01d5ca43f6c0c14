#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class Label;
class ObstacleItemBase;

// The card above a selected obstacle, with the button that clears its next phase.
class ObstacleItemPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "ObstacleItemPointer";
    static void layOut(Ref<SceneObject> root);

    Ref<ObstacleItemBase> obstacleItemBase;
    Ref<Label> buttonTextSource;

    void setDepth(int basicDepth) override;
    void initContent(const Own<MergeCellContent>& content) override;
};

}
