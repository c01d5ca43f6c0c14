#pragma once

#include "runtime/app/manager.h"
#include "shop/build_bundle/build_bundle_offer.h"

namespace quarrytide {

// The royal bundle: crystals and two kinds of chests that the player picks, for real money. The manager keeps the
// current offer, and works out how many copies of each chest a slot's budget buys. Budgets are in units of rarity.
class BuildBundleManager : public Manager<BuildBundleManager> {
public:
    static constexpr auto purchaseCountBalance = "build_bundle_purchase_count";
    static constexpr int UNLOCK_LEVEL = 5;

    Own<BuildBundleOffer> bundleOffer; // None while the price list lacks the player's product.
    std::vector<Own<ChestsCell>> chestsCells; // What is offered for the slot that is being filled.

    void init() override { updateBundleOffer(); }
    void updateBundleOffer();
    static IBehaviorSubjectReadonly<int> getPurchaseQuantitySubject();

    // The rest needs an offer. `alreadyUsedRarity` is what the other slot reserves, and 0 while that is empty.
    float getAllowedRarity(float alreadyUsedRarity) const;
    bool canUpdateOtherSlot(float slotUsedRarity) const { return slotUsedRarity <= leastBudget(); }
    static int calculateAmount(float allowedRarity, float itemRarity);
    static float rarityReservation(const ChestsCell& cell)
    {
        return cell.chest.rarity * static_cast<float>(cell.amount);
    }

    // It offers one level of each kind of chest that this world can hold.
    void createChestList(float alreadyUsedRarity, const std::string& currentTableId);
    // None for an index beyond the list, and for a cell without copies.
    std::optional<ChosenChestSlot> chooseChestForSlot(int chestIndex) const;
    TransactionBenefit generateBuildBundleGift(
        const ChosenChestSlot& slotOne, const ChosenChestSlot& slotTwo, const std::string& currentTableId) const;

private:
    float leastBudget() const;
};

}
