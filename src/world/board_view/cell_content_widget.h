#pragma once

#include "board/model/merge_point.h"
#include "engine/scene/component.h"

#include <optional>

namespace quarrytide {

class BackwardTimer;
class Iso2dTile;
class IsoTransform;
class RootSubjectContext;
class UTweenable;
class Widget;

// The scene object of something that stands on the board. Its origin is the middle of the base cell, and below it a
// cell is 200 units wide.
class CellContentWidget : public Component {
public:
    static constexpr auto TEMPLATE = "CellContent";
    static void layOut(Ref<SceneObject> root);

    Ref<Widget> rootNode;
    Ref<Widget> contentNode; // Overlays and pointers lie below it. Pointers stand on top of its height.
    Ref<UTweenable> tweenNode, contentTweenNode;
    Ref<RootSubjectContext> context;
    Ref<IsoTransform> isoTransform;
    Ref<Iso2dTile> iso2dTile;
    std::optional<MergePoint> lastRecordedLocation; // The cell that a tap on the item's picture means.

    Ref<BackwardTimer> contentTimer(); // Few items ever count down, so the timer is added at its first use.

    void setContentName(MergePoint point); // Also records the point as the last location.
    std::optional<MergePoint> getLastLocation() const { return lastRecordedLocation; }
};

}
