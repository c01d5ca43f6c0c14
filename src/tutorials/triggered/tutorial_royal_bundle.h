#pragma once

#include "tutorials/triggered/triggered_tutorial.h"

namespace quarrytide {

class BuildBundleManager;
class BundleChestChosenPopUp;
class IPurchaseRowPiece;
class MarketPopUp;
class MarketRoute;
class ScrollView;
struct BuildBundleParams;

// Puts a royal bundle together with the player: its card in the market, the choice of two chests, the finished bundle.
// It begins with a tap on the market button, and leaves the board alone. Nobody has to buy anything.
class Tutorial_RoyalBundle final : public TriggeredTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger() { return !triggerHelper->isTriggerSet() && isDue(*tutorialId()); }
    static void createTutorialTrigger();

    Tutorial_RoyalBundle();

private:
    enum class RoyalBundleMessages {
        None = 0,
        OpenOnMarket = 1,
        OpenChoosePopUp = 2,
        SelectFirstChest = 3,
        SelectSecondChest = 4,
        ShowBuildedBundle = 5,
    };

    static constexpr int FIRST_LEVEL = 5;
    static constexpr MaskSize SINGLE_WINDOW{850, 850}, WIDE_WINDOW{1600, 850};
    static constexpr ArrowPose RIGHT_OF_BUTTON{{82.5f, 0}, -44.5f, 125};
    static constexpr ArrowPose ON_CHEST{{0, 20}, 0, 100};
    static constexpr double PAUSE_AFTER_CHOICE = 1000; // In milliseconds.

    static PerRun<TriggersHelper> triggerHelper;
    static PerRun<bool> isTrigerStartSet; // The market button is taken over, and waits for its tap.
    static bool checkConditions();
    static void triggerFired();
    static void startTutorial();
    static BuildBundleManager& manager();

    void onStart() override { appendMessages(); }
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override;

    // The stages of the one step, in their order.
    Task<> secureOnMarketClick();
    Task<> waitOfferClick();
    Task<> secureBuildBundleClick();
    Task<> secureBuildBundleChooseClick(Ref<BundleChestChosenPopUp> choice);
    Task<int> secureBuildBundleChooseSecondClick(Ref<BundleChestChosenPopUp> choice); // Answers the chest's id.
    Task<> endSecondChooseChest(Ref<BundleChestChosenPopUp> choice, int id);
    Task<> showFinishedBundle(BuildBundleParams bundle);

    template <class Route>
    Task<decltype(Route::currentPopUp)> open(BuildBundleParams bundle, std::function<void()> onClosed = {});
    template <class Window>
    void holdOpen(Ref<Window> window);
    void holdStill(Ref<ScrollView> list); // For the step.
    void lockMarket();
    void lockCards();
    Task<> lockNewStock();
    void addEndTutorialListener(const Ref<GGButton>& button, bool refreshesMarket);
    void endWithBundle(bool refreshesMarket);
    Task<> appendMask(
        Context stage, Ref<SceneObject> maskParent, Ref<SceneObject> target, MaskSize size, bool awaitForInit);
    Task<> waitUntilArrived(Ref<SceneObject> target);
    Ref<MarketPopUp> popUp() const;

    Own<MarketRoute> marketRoute;
    Ref<IPurchaseRowPiece> firstLockedCard;
};

}
