#pragma once

#include "tutorials/features/building_tutorial.h"

namespace quarrytide {

// Introduces the finished chicken factory: the player taps it, reads what it is made of, and takes its first products.
class Tutorial_AnimalFactory final : public BuildingTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && chickenFactoryConstructed(); }
    static void startTutorial() { make<Tutorial_AnimalFactory>(tutorialId())->runTutorial(); }

    using BuildingTutorial::BuildingTutorial;

private:
    static constexpr MaskSize MASK_SIZE{15, 15};
    static constexpr Vector2 CAMERA_OFFSET{1.5f, 3};

    static const MergeItem* item();
    static bool chickenFactoryConstructed();
    static bool hasBatch(const Cell& cell);

    int totalSteps() const override { return 3; }
    Task<> performStepAction(int step) override;

    Task<> secureClickOnChickenFactory() { return secureClick(item(), MASK_SIZE, CAMERA_OFFSET); }
    Task<> showFactoryInfo();
    Task<> itemAndPopUpArrows(MoveType moveType);
};

}
