#pragma once

#include "runtime/subjects/subject.h"
#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

class ChooseLevelScene;
class DiscoveriesRoute;

// Unlocks the button of the book of discoveries and points at it until it is tapped. The player may play on meanwhile.
class Tutorial_Discovery final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && checkConditions(); }
    static void startTutorial() { make<Tutorial_Discovery>(tutorialId())->runTutorial(); }
    static Subject<>& onDiscoveryTutorialCompleted();

    using TutorialBase::TutorialBase;

private:
    static constexpr auto FogZone4ID = "Fog-Zone-4";

    static bool checkConditions();

    void onStart() override;
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { return secureDiscoveriesClick(); }
    void onTutorialFinished() override;

    Task<> secureDiscoveriesClick();
    void showArrow();
    // The task ends with the first tap. The button gets its own action back with the step's end.
    Task<> takeOverButton();

    Ref<ChooseLevelScene> scene;
    Own<DiscoveriesRoute> openedRoute;
};

}
