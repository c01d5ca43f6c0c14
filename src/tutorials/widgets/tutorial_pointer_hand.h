#pragma once

#include "tutorials/widgets/sliding_hand.h"

namespace quarrytide {

// The hand that shows a drag on the screen, between two world points.
class TutorialPointerHand : public SlidingHand {
public:
    static constexpr auto TEMPLATE = "TutorialPointerHand";
    static void layOut(Ref<SceneObject> root);

    static constexpr float SPEED = 800; // In the parent's units a second.

private:
    void slide(Vector3 fromGlobal, Vector3 toGlobal) override;
};

}
