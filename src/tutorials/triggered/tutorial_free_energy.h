#pragma once

#include "tutorials/triggered/triggered_tutorial.h"

namespace quarrytide {

class EnergyPurchasesPopUp;

// Shows a player who has run out of energy where more comes from. The first run gives an offer of the energy market
// away, and the second one a ticket of the lottery. The HUD's button, the market and the lottery wait for these runs.
class Tutorial_FreeEnergy final : public TriggeredTutorial {
public:
    static constexpr int timesTillCompletion = 2;

    static Own<TutorialProgress> tutorialId();
    static bool hasRunsLeft(); // None while it is put off, so that a shortage opens the market.
    static bool canSetTrigger() { return !triggerHelper->isTriggerSet() && hasRunsLeft(); }
    static void createTutorialTrigger();

    Tutorial_FreeEnergy();

private:
    enum class FreeEnergyMessages { None = 0, Ready = 1, Skip = 2 };

    static constexpr auto FIRST_OFFER = "coins2energy_75";
    static constexpr ArrowPose RIGHT_OF_PLUS{{50, 0}, -90, 145};
    static constexpr ArrowPose RIGHT_OF_OFFER_BUTTON{{100, 0}, 270, 125};
    static constexpr EdgeOffsets BELOW_ENERGY_BUTTON{-28, -252, 660, -132};

    static PerRun<TriggersHelper> triggerHelper;

    void onStart() override;
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> secureEnergyClick();
    Task<> offerFreeEnergy();
    void pointAtOffer(const Ref<EnergyPurchasesPopUp>& popUp, const std::string& offerId);
};

}
