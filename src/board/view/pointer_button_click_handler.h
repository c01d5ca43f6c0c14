#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

#include <vector>

namespace quarrytide {

class Collider;
struct RayHit;

// Marks the button of an item's pointer. The board's input finds it under a touch and fires it on the release.
class PointerButtonClickHandler : public Component {
public:
    // Where pointers overlap, a tap means the button that is drawn above the others. None when no hit is a button.
    static Ref<PointerButtonClickHandler> topmostOf(const std::vector<RayHit>& hits);

    Ref<Collider> buttonCollider;
    SignalVoid onClick;
    bool allowClickThrough = false; // A press on the button also touches the item below it.
};

}
