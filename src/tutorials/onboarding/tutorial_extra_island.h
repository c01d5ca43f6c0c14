#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

class CloudWidget;

// Shows a player whose board is getting full that islands are for sale. It ends with a tap on the one that it shows.
class Tutorial_ExtraIsland final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial(); // It also finishes the lesson for a player who owns most islands.
    static void startTutorial() { make<Tutorial_ExtraIsland>()->runTutorial(); }
    static void islandBought();

    Tutorial_ExtraIsland();

private:
    enum class ExtraIslandTutorialInfos { CheckOutExtraIsland = 0 };

    static constexpr auto FogZone6ID = "Fog-Zone-6", TargetExtraIsland = "Fog-PavingIsland";
    static constexpr int TargetMinCells = 20;
    static constexpr size_t FEW_ISLANDS_LEFT = 3;

    void onStart() override;
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override { return step == 0 ? waitForIslandClick() : offerIsland(); }
    void onTutorialFinished() override;

    Task<> waitForIslandClick();
    Task<> offerIsland();
    void makeTouchable(const CloudWidget& island);
};

}
