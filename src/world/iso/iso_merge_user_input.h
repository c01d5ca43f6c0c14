#pragma once

#include "world/iso/merge_user_input.h"

namespace quarrytide {

// The input of an isometric board.
class IsoMergeUserInput final : public MergeUserInput {
public:
    // For layouts: the input on an object of its own, with a collider that covers any map.
    static Ref<IsoMergeUserInput> add(const Ref<SceneObject>& parent, Ref<IsoInput> isoInput);
};

}
