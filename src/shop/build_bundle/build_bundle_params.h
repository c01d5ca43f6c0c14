#pragma once

#include "economy/records/full_price_list.h"
#include "economy/records/transaction_benefit.h"

#include <optional>

namespace quarrytide {

struct MergeItem;

// A chest that a bundle may hold.
struct BuildBundleChest {
    int giftId = 0; // Its position in the list of all such chests.
    const MergeItem* mergeItem = nullptr;
    float rarity = 0;
    std::string groupId;
    std::string mergeItemSerializationId;
};

// As many copies of a chest as a slot's budget buys.
struct ChestsCell {
    BuildBundleChest chest;
    int amount = 0;

    bool canBeChosen() const { return amount > 0; }
};

// What one of the bundle's two slots holds.
struct ChosenChestSlot {
    float slotRarityUsed = 0; // What the chests were worth when they were chosen.
    int chestIndex = 0; // In the list that they were chosen from.
    Own<ChestsCell> chosenChest; // The list's own cell. It is none while the slot is empty.
};

// The player's choice so far, as the bundle's pop-ups hand it to each other.
struct BuildBundleParams {
    ChosenChestSlot slotFirst, slotSecond;
    std::optional<TransactionBenefit> gift; // None until the choice is confirmed.
    PaymentProductId product; // The gift's price. A later offer may have another one.
};

}
