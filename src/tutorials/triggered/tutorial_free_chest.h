#pragma once

#include "tutorials/triggered/triggered_tutorial.h"

namespace quarrytide {

class MarketPopUp;
class MarketRoute;

// Leads to the market's free chest: the market button, the Special tab, the chest. Closing the market ends it too.
class Tutorial_FreeChest final : public TriggeredTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger(); // It also finishes the lesson for a player who knows the market.
    static void createTutorialTrigger();
    static void freeChestWasBought(); // A player who has found the chest alone needs no tutorial.

    Tutorial_FreeChest();

private:
    enum class FreeChestTutorialInfos { None = 0, ClickMarket = 1 };

    static constexpr int TargetLevel = 4;
    static constexpr int REQUIRED_CHAIN = 700;
    static constexpr EdgeOffsets BESIDE_MARKET_BUTTON{-945, 0, -175, 84};
    static constexpr ArrowPose ABOVE_TAB{{0, 50}, 0, 125};
    static constexpr float SCROLL_SECONDS = 1;

    static PerRun<TriggersHelper> triggerHelper;
    static bool checkConditions();
    static bool isNeeded(); // The player may find the chest while the tutorial waits for its turn.
    static void planRun();
    static void triggerFired();

    void onStart() override;
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> secureMarketClick();
    Task<> secureSpecialTabClick();
    void disableOtherButtons() const;
    Task<> newStock();
    void appendArrowAndAnimate();
    void onMarketClosed();
    Ref<MarketPopUp> popUp() const;

    Own<MarketRoute> marketRoute;
};

}
