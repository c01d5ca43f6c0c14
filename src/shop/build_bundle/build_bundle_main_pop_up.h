#pragma once

#include "shell/scenes/pop_up.h"
#include "shop/build_bundle/build_bundle_params.h"

namespace quarrytide {

class BuildBundleMainPopUpRoute;
class BuildBundleOfferInfo;
class BuildBundleOneChestRow;
class CandyButton;
class CandyLabel;

// Shows what the royal bundle holds: its crystals and two slots. While they are empty its button leads to the choice of
// chests; afterwards it buys the bundle.
class BuildBundleMainPopUp : public PopUp {
public:
    static constexpr auto SCENE = "BuildBundleMainPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Ref<GameScene> scene, Ref<BuildBundleMainPopUpRoute> connectedRoute,
        Fill<BuildBundleMainPopUp> callback, BuildBundleParams param);

    // Set by the layout.
    Ref<CandyLabel> cristalAmountLabel, discountAmount;
    Ref<BuildBundleOneChestRow> slotsRowFirst, slotsRowSecond;
    Ref<CandyButton> chooseButton, buyButton;
    Ref<SceneObject> discountContainer;
    Ref<Panel> tutorialPanel; // It is empty and hidden. A tutorial lays its mask there.

    Signal<BuildBundleParams> chooseSignal, purchaseSignal; // The pop-up hides after either.
    bool canClose = true;

    bool tryToClose() override { return canClose && PopUp::tryToClose(); }

private:
    void init(BuildBundleParams shown);
    void initDiscount(const BuildBundleOfferInfo& info);
    void initCrystalsAmount(const BuildBundleOfferInfo& info);
    void initPrice();
    void initChests();
    void initButtonSignals();
    void clickOnPlus() { leaveWith(chooseSignal); }
    void clickOnMainButton() { leaveWith(chooseSignal); }
    void purchaseClick() { leaveWith(purchaseSignal); }
    void leaveWith(const Signal<BuildBundleParams>& signal);

    Ref<BuildBundleMainPopUpRoute> connectedRoute;
    BuildBundleParams param;
};

}
