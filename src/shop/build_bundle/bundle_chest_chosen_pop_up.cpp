/*
 * Runs the choice of chests with two slots and a list of rows. A tap on a slot has the manager
 * make a new list, from which the rows are built again; a tap on a row puts its chest into the
 * selected slot. Confirming works once both slots are filled: it packs the slots, the gift and the
 * product together, sends them out by a signal and hides the pop-up.
 */
#include "shop/build_bundle/bundle_chest_chosen_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up_route.h"
#include "shop/market/offer_card.h"

namespace quarrytide {

Task<bool> BundleChestChosenPopUp::createPopUp(Ref<GameScene> scene, Ref<BundleChestChosenPopUpRoute> connectedRoute,
    Fill<BundleChestChosenPopUp> callback, BuildBundleParams param)
{
    return show<BundleChestChosenPopUp>(scene, [=](Ref<BundleChestChosenPopUp> popUp) {
        popUp->connectedRoute = connectedRoute;
        // The pop-up is filled before the callback gets it, so the route connects its signals to
        // one that is ready.
        popUp->init(param);
        if (callback) callback(popUp);
    });
}

void BundleChestChosenPopUp::init(const BuildBundleParams& param)
{
    // The panels are stacked above the pop-up: at a depth of 10 the chests lie at 11 and the
    // tutorial at 12.
    chestsPanel->depth = myDepth + 1;
    tutorialPanel->depth = myDepth + 2;
    initOfferBuilder();
    initChestSlots(param.slotFirst, param.slotSecond);
    confirmButton->signalOnClick.AddListener(this, &BundleChestChosenPopUp::OnOkayClick);
}

void BundleChestChosenPopUp::initOfferBuilder()
{
    // The route opens this pop-up only while there is an offer, which is why it is dereferenced
    // without a check.
    BuildBundleOffer& offer = *connectedRoute->bundleManager->bundleOffer;
    offer.calculateBaseMaxRarity();
    crystalAmountLabel->setText("x" + std::to_string(offer.info->crystalsAmount));
}

void BundleChestChosenPopUp::initChestSlots(const ChosenChestSlot& chestFirst, const ChosenChestSlot& chestSecond)
{
    const auto select = [this](int slotIndex) { onSlotClick(slotIndex); };
    // The rows do not exist yet, so neither slot can mark its own here. initChestsForChoose does
    // it for the selected slot.
    firstSlot.init(connectedRoute->gameRunner, chestFirst, chestsForChoose, select);
    secondSlot.init(connectedRoute->gameRunner, chestSecond, chestsForChoose, select);
    firstSlot.slot->setSelectionMarket(true);
    connectedRoute->bundleManager->createChestList(0, connectedRoute->gameRunner->currentTableId());
    initChestsForChoose();
}

void BundleChestChosenPopUp::initChestsForChoose()
{
    chestsTable->object()->destroyChildren();
    chestsForChoose.clear();
    for (const Own<ChestsCell>& cell : connectedRoute->bundleManager->chestsCells) {
        // The id is the row's position and equals the cell's position in the manager's list.
        // chooseChestForSlot gets it as its index, so no cell may be skipped here.
        const int id = static_cast<int>(chestsForChoose.size());
        const auto row = buildBundleOneChestRow.instantiate<BuildBundleOneChestRow>(chestsTable->object());
        row->initCell(connectedRoute->gameRunner, id, cell, true, [this, id] { onChestButtonClick(id); }, false);
        chestsForChoose.push_back(row);
    }
    // The other slot's index belongs to a different list, so its row is not marked.
    slotAt(selectedSlotIndex).markOwnRow(chestsForChoose);
    OfferCard::arrangeShelf({chestsScrollView, chestsTable});
}

// ---- Taps -----------------------------------------------------------------------------------------------------------

// The main pop-up shares the chosen cells, so the choice must not change while this one slides out.
void BundleChestChosenPopUp::onChestButtonClick(int id)
{
    if (hideStarted()) return;
    chooseChests(id);
    signalOnChestCellClick.Invoke(id);
}

void BundleChestChosenPopUp::chooseChests(int chestIndex)
{
    slotAt(selectedSlotIndex).chooseChestSlot(chestIndex, slotBeside(selectedSlotIndex), chestsForChoose);
}

void BundleChestChosenPopUp::onSlotClick(int slotIndex)
{
    // The slot receives the former selection, by which it tells a second tap from a first one. Any
    // other id leaves the selection alone.
    if (slotIndex == firstSlot.id || slotIndex == secondSlot.id)
        selectedSlotIndex = slotAt(slotIndex).onSlotClick(selectedSlotIndex, slotBeside(slotIndex), chestsForChoose);
    initChestsForChoose();
}

void BundleChestChosenPopUp::OnOkayClick()
{
    const auto select = [this](int slotIndex) { onSlotClick(slotIndex); };
    // The first empty slot found gets selected and the confirmation stops there. With both empty,
    // only the first slot is selected.
    if (hideStarted() || firstSlot.isSlotsEmpty(select) || secondSlot.isSlotsEmpty(select)) return;
    signalOnConfirmClick.Invoke(getCurrentParams());
    hide();
}

BuildBundleParams BundleChestChosenPopUp::getCurrentParams() const
{
    const std::string tableId = connectedRoute->gameRunner->currentTableId();
    const BuildBundleManager& manager = *connectedRoute->bundleManager;
    return {firstSlot.chest, secondSlot.chest,
        manager.generateBuildBundleGift(firstSlot.chest, secondSlot.chest, tableId),
        manager.bundleOffer->info->paymentProductId};
}

}
