#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class BoxCollider;

// Marks the button of an item's pointer. The board's input finds it under a touch and fires it on the release.
class PointerButtonClickHandler : public Component {
public:
    Ref<BoxCollider> buttonCollider;
    SignalVoid onClick;
    bool allowClickThrough = false; // A press on the button also touches the item below it.
};

}
