#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// What the tutorials about a large building share. Each takes the scene over, and lets only its building be touched.
class BuildingTutorial : public TutorialBase {
public:
    using TutorialBase::TutorialBase;

protected:
    using Cell = Own<MergeCell>;

    static constexpr MergePoint initialPoint{20, -4};

    static bool standsOnBoard(MergeGameRunner&, const MergeItem*, const std::function<bool(const Cell&)>& condition);

    void onStart() override;

    Cell findBuilding(const MergeItem* building); // The one that is nearest to the initial point, or none.
    // Allows nothing but taps on the building, which then don't trigger its action. Skips the tutorial without one.
    std::optional<GameMoveInfo> enforceClick(const Cell& cell);
    void activateBuilding(const Cell& cell);
    // A whole step: it lights the building up for the rest of the tutorial, and waits for a tap on it.
    Task<> secureClick(const MergeItem* building, MaskSize maskSize, Vector2 cameraOffset);
};

}
