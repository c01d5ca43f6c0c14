#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class MergeItemSpriteViewer;
class StateLayout;
struct MergeItem;

// One link in a row that shows a chain of merges: an item, and an arrow to the next one.
class OneSourceBlock : public Component {
public:
    enum class Mode { None = 0, Hide = 1, LastItem = 2 }; // The last item shines and has no arrow.

    static constexpr auto TEMPLATE = "OneSourceBlock";
    static constexpr Vector2 SIZE{190, 190};
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<StateLayout> layout;

    void init(const MergeItem& item, Mode mode); // An item without a picture hides the block.
};

}
