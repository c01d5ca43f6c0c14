#pragma once

#include "shop/build_bundle/build_bundle_params.h"

#include <functional>

namespace quarrytide {

class BuildBundleOneChestRow;
class MergeGameRunner;

// One of the two slots in the pop-up in which chests are chosen.
//
// The list of chests is made anew for each slot's budget, and its length may change. So a slot's index may lie beyond
// the rows, and the two slots hold cells of different lists.
class BuildBundleSlotInfo {
public:
    using Rows = std::vector<Ref<BuildBundleOneChestRow>>; // One for each of the manager's cells, in their order.
    using Action = std::function<void(int slotId)>;

    explicit BuildBundleSlotInfo(int id)
        : id(id)
    {
    }

    const int id; // 0 or 1.
    Ref<BuildBundleOneChestRow> slot; // Set by the layout.
    ChosenChestSlot chest;
    int chestIndex = -1; // -1 while the slot is empty.

    const Own<ChestsCell>& chosenChest() const { return chest.chosenChest; }

    // A tap on the slot calls the action.
    void init(Ref<MergeGameRunner> runner, const ChosenChestSlot& chosen, const Rows& chestsForChoose, Action action);
    // Selects the slot and makes the list for its budget. A slot that is selected already is emptied. Answers its id.
    int onSlotClick(int selectedSlotIndex, const BuildBundleSlotInfo& otherSlot, const Rows& chestsForChoose);
    // Takes a chest from the list. The other slot may lose copies by that.
    void chooseChestSlot(int newChestIndex, BuildBundleSlotInfo& otherSlot, const Rows& chestsForChoose);
    void markOwnRow(const Rows& chestsForChoose) const; // Shows the row of the slot's chest as taken.
    bool isSlotsEmpty(const Action& action) const; // An empty slot calls the action.

private:
    void initSlot() const;
    void empty();
    void fitBeside(const BuildBundleSlotInfo& filledSlot);
    Ref<BuildBundleOneChestRow> ownRow(const Rows& chestsForChoose) const;
    void freeOwnRow(const Rows& chestsForChoose) const;

    Ref<MergeGameRunner> gameRunner;
};

}
