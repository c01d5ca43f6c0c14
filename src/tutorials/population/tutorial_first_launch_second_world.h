#pragma once

#include "tutorials/population/welcome_tutorial.h"

namespace quarrytide {

// Welcomes the player to the second island: between two dialogs they collect a cocktail and open the first zone with
// its inhabitant. The island's launch flows wait until this lesson is finished.
class Tutorial_FirstLaunchSecondWorld final : public WelcomeTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()); }
    static void startTutorial() { make<Tutorial_FirstLaunchSecondWorld>()->runTutorial(); }

    Tutorial_FirstLaunchSecondWorld();

private:
    enum class FirstLaunchSecondWorldMessages { None = 0, CollectCocktail = 1, OpenZone = 2 };

    static constexpr auto FIRST_ACT_DIALOG = "tutorials-task12", CLOUDS_DIALOG = "tutorials-task13";
    static constexpr auto FogZone1ID = "Tropical-Fog-Zone-1";
    static constexpr MergePoint initialPoint{-4, -8};

    void onStart() override;
    int totalSteps() const override { return 4; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override { startNextTutorial(); }

    Task<> collectCocktail();
    Task<> waitForZoneOpen();
    Own<MergeCell> findCocktail();
};

}
