#pragma once

#include "tutorials/widgets/sliding_hand.h"

namespace quarrytide {

class Iso2dTile;
class IsoTransform;

// The hand that shows a drag on the board, between two iso points.
class IsoTutorialPointerHand final : public SlidingHand {
public:
    static constexpr auto TEMPLATE = "IsoTutorialPointerHand";
    static void layOut(Ref<SceneObject> root);

    static constexpr float SECONDS_PER_UNIT = 0.125f;

    Ref<IsoTransform> isoTransform;
    Ref<Iso2dTile> tile;

    void start() override;

private:
    void slide(Vector3 from, Vector3 to) override;
};

}
