#pragma once

#include "board/model/item_ref.h"
#include "engine/scene/component.h"

namespace quarrytide {

class MergeItemSpriteViewer;
class UTweenable;
class UTweenManager;

// One item in the row of a bubble's pop-up, with the arrow to the next one.
class BubbleItemFromChain final : public Component {
public:
    static constexpr auto TEMPLATE = "BubbleItemFromChain";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<SceneObject> outline, arrow;
    Ref<UTweenable> node;

    ItemRef connectedItem;

    void init(UTweenManager& tween, bool highlight); // A highlighted item is framed and pulses.
    void setArrow(bool isLast);
};

}
