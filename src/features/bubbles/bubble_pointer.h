#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class CandyButton;
class Label;

// A pointer that asks to collect a bubble. The bubbles on our boards show none: they take the tap themselves.
class BubblePointer final : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "BubblePointer";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<CandyButton> collectButton;
    Ref<Label> label;

    void setDepth(int basicDepth) override;

private:
    static void setButtonDepth(const CandyButton& button, int basicDepth);
};

}
