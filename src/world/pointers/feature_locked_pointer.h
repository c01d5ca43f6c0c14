#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class Label;

// Tells that an item does nothing yet, because a tutorial has to come first.
class FeatureLockedPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "FeatureLockedPointer";
    static void layOut(Ref<SceneObject> root);

    Ref<Label> buttonLabel, pointerLabel;

    void setDepth(int basicDepth) override;
};

}
