#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Shows the first of the doctor's things that reaches the board, and tells that such pieces merge into a hero.
class Tutorial_HeroItems final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial();
    static void startTutorial() { make<Tutorial_HeroItems>(tutorialId())->runTutorial(); }

    using TutorialBase::TutorialBase;

private:
    enum class HeroItemMessages { FirstHeroItem = 0 };

    static constexpr auto DIALOG = "hero-object-task1";
    static constexpr auto FogZone5ID = "Fog-Zone-5";
    static constexpr auto DOCTOR_GROUP = "doctor-hero";
    static constexpr MaskSize MASK_SIZE{15, 15};

    static bool doctorItemOnMap();

    void onStart() override;
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override { return firstDoctorItem(); }
    void onTutorialFinished() override;

    Task<> firstDoctorItem();
};

}
