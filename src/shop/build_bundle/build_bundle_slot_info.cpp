/*
 * Keeps a slot's chest, its tile and its row in the list in step. A choice asks the manager for
 * the chest, frees the old row, marks the new one and then trims the other slot. A tap on the slot
 * makes the manager build a new list, so the caller has to rebuild its rows afterwards.
 */
#include "shop/build_bundle/build_bundle_slot_info.h"

#include "board/game/merge_game_runner.h"
#include "shop/build_bundle/build_bundle_manager.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"

namespace quarrytide {

void BuildBundleSlotInfo::init(
    Ref<MergeGameRunner> runner, const ChosenChestSlot& chosen, const Rows& chestsForChoose, Action action)
{
    gameRunner = runner;
    if (chosen.chosenChest) {
        chest = chosen;
        chestIndex = chosen.chestIndex;
        initSlot();
        markOwnRow(chestsForChoose);
    }
    // An empty slot gets the listener too, or it could not be selected. The id is copied, so the
    // listener does not refer to this object.
    slot->changeButtonListener([action = std::move(action), id = id] { action(id); });
}

void BuildBundleSlotInfo::initSlot() const
{
    slot->initCell(gameRunner, id, chosenChest(), false, {}, false);
}

void BuildBundleSlotInfo::empty()
{
    slot->setAvailableForChoose();
    // With -1, ownRow finds no row, so an empty slot neither marks nor frees one.
    chestIndex = -1;
    chest = {};
}

bool BuildBundleSlotInfo::isSlotsEmpty(const Action& action) const
{
    if (chosenChest()) return false;
    if (action) action(id);
    return true;
}

int BuildBundleSlotInfo::onSlotClick(
    int selectedSlotIndex, const BuildBundleSlotInfo& otherSlot, const Rows& chestsForChoose)
{
    // The row is freed first, because empty() drops the index by which it is found.
    if (chosenChest() && selectedSlotIndex == id) {
        freeOwnRow(chestsForChoose);
        empty();
    }
    BuildBundleManager::Instance().createChestList(otherSlot.chest.slotRarityUsed, gameRunner->currentTableId());
    slot->setSelectionMarket(true);
    otherSlot.slot->setSelectionMarket(false);
    return id;
}

void BuildBundleSlotInfo::chooseChestSlot(
    int newChestIndex, BuildBundleSlotInfo& otherSlot, const Rows& chestsForChoose)
{
    // When the manager answers none, both slots and the rows stay as they were.
    const auto chosen = BuildBundleManager::Instance().chooseChestForSlot(newChestIndex);
    if (!chosen) return;
    // This must come before chestIndex changes. Choosing the same chest again frees its row and
    // then marks it once more.
    freeOwnRow(chestsForChoose);
    chest = *chosen;
    chestIndex = newChestIndex;
    markOwnRow(chestsForChoose);
    initSlot();
    otherSlot.fitBeside(*this);
}

// Once the other slot has used its share, this one is held to the least budget. What it reserves stays as it was.
void BuildBundleSlotInfo::fitBeside(const BuildBundleSlotInfo& filledSlot)
{
    const auto& manager = BuildBundleManager::Instance();
    const float allowed = manager.getAllowedRarity(filledSlot.chest.slotRarityUsed);
    if (!chosenChest() || !manager.canUpdateOtherSlot(allowed)) return;

    ChestsCell& cell = *chosenChest();
    // The amount is changed in the cell itself, so other holders of the same cell see it too.
    cell.amount = BuildBundleManager::calculateAmount(allowed, cell.chest.rarity);
    if (cell.canBeChosen())
        initSlot();
    else
        empty();
}

// ---- The slot's row in the list -------------------------------------------------------------------------------------

Ref<BuildBundleOneChestRow> BuildBundleSlotInfo::ownRow(const Rows& chestsForChoose) const
{
    // The index may come from a longer list: 5 with only 4 rows answers none.
    if (chestIndex < 0 || chestIndex >= std::ssize(chestsForChoose)) return {};
    return chestsForChoose[static_cast<size_t>(chestIndex)];
}

void BuildBundleSlotInfo::markOwnRow(const Rows& chestsForChoose) const
{
    if (const auto row = ownRow(chestsForChoose)) row->setNotAvailableForChoose();
}

void BuildBundleSlotInfo::freeOwnRow(const Rows& chestsForChoose) const
{
    if (const auto row = ownRow(chestsForChoose)) row->showChosenItem(true);
}

}
