#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"
#include "shop/build_bundle/build_bundle_slot_info.h"

namespace quarrytide {

class BundleChestChosenPopUpRoute;
class CandyButton;
class CandyLabel;
class ScrollView;
class Table;

// The choice of the royal bundle's chests. One of its two slots is selected, and a tap on a chest of the list fills it.
// A tap on a slot selects it, or empties it when it is selected already.
class BundleChestChosenPopUp : public PopUp {
public:
    static constexpr auto SCENE = "BundleChestChosenPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Ref<GameScene> scene, Ref<BundleChestChosenPopUpRoute> connectedRoute,
        Fill<BundleChestChosenPopUp> callback, BuildBundleParams param);

    // Set by the layout, as are the rows of the two slots.
    Ref<CandyLabel> crystalAmountLabel;
    Ref<CandyButton> confirmButton;
    Template buildBundleOneChestRow;
    Ref<Panel> chestsPanel;
    Ref<ScrollView> chestsScrollView;
    Ref<Table> chestsTable;
    Ref<Panel> tutorialPanel; // It is empty and hidden. A tutorial lays its mask there.

    BuildBundleSlotInfo firstSlot{0}, secondSlot{1};
    BuildBundleSlotInfo::Rows chestsForChoose; // They are made anew at each tap on a slot.
    int selectedSlotIndex = 0;
    bool canClose = true;

    SignalInt signalOnChestCellClick;
    Signal<BuildBundleParams> signalOnConfirmClick; // The pop-up hides after it.

    void onChestButtonClick(int id);
    void onSlotClick(int slotIndex);
    BuildBundleParams getCurrentParams() const;
    bool tryToClose() override { return canClose && PopUp::tryToClose(); }

private:
    void init(const BuildBundleParams& param);
    void initOfferBuilder();
    void initChestSlots(const ChosenChestSlot& chestFirst, const ChosenChestSlot& chestSecond);
    void initChestsForChoose();
    void chooseChests(int chestIndex);
    void OnOkayClick();
    BuildBundleSlotInfo& slotAt(int slotIndex) { return slotIndex == firstSlot.id ? firstSlot : secondSlot; }
    BuildBundleSlotInfo& slotBeside(int slotIndex) { return slotIndex == firstSlot.id ? secondSlot : firstSlot; }

    Ref<BundleChestChosenPopUpRoute> connectedRoute;
};

}
