#include "shop/build_bundle/build_bundle_manager.h"

#include "backend/config/game_features.h"
#include "board/model/items_list.h"
#include "economy/rewards/balances_manager.h"
#include "engine/core/log.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr float slotMargin = 50; // Each slot may spend this much more than its half of the budget.
constexpr float roundingUpTolerance = 0.3f; // A remainder of up to this share of a chest brings one more copy.
constexpr int mostCopies = 5; // With more than these, a higher level of the chest is offered instead.
}

void BuildBundleManager::updateBundleOffer()
{
    if (!GameFeatures::realMoneyInApps) return;
    const auto offer = make<BuildBundleOffer>(getPurchaseQuantitySubject());
    bundleOffer = offer->info->isForSale() ? offer : nullptr;
}

IBehaviorSubjectReadonly<int> BuildBundleManager::getPurchaseQuantitySubject()
{
    return BalancesManager::Instance().getBalance(purchaseCountBalance);
}

// ---- Budgets --------------------------------------------------------------------------------------------------------

float BuildBundleManager::leastBudget() const
{
    return bundleOffer->slotBaseMaxRarity + slotMargin;
}

float BuildBundleManager::getAllowedRarity(float alreadyUsedRarity) const
{
    if (alreadyUsedRarity == 0) return leastBudget();
    const float base = bundleOffer->slotBaseMaxRarity;
    return std::max(leastBudget(), base + (base - alreadyUsedRarity));
}

int BuildBundleManager::calculateAmount(float allowedRarity, float itemRarity)
{
    const int whole = static_cast<int>(allowedRarity / itemRarity);
    const float remainder = allowedRarity - static_cast<float>(whole) * itemRarity;
    return remainder > 0 && remainder <= roundingUpTolerance * itemRarity ? whole + 1 : whole;
}

// ---- Chests ---------------------------------------------------------------------------------------------------------

// A group offers its first level that comes in a handy number of copies, or else its last level. The other island's
// groups are passed over here, because a chest has to know its neighbours in the whole list.
void BuildBundleManager::createChestList(float alreadyUsedRarity, const std::string& currentTableId)
{
    const float allowed = getAllowedRarity(alreadyUsedRarity);
    const std::vector<BuildBundleChest>& chests = bundleOffer->info->buildBundleChestList;
    std::vector<Own<ChestsCell>> cells;
    for (size_t i = 0; i < chests.size(); ++i) {
        const BuildBundleChest& chest = chests[i];
        if (ItemListBuilder::getItemGroupTableId(chest.groupId, currentTableId) != currentTableId) continue;
        if (!cells.empty() && cells.back()->chest.groupId == chest.groupId) continue;
        if (chest.rarity == 0) return logError("Item rarity = 0: " + chest.mergeItemSerializationId);

        const int amount = calculateAmount(allowed, chest.rarity);
        const bool isHandy = amount >= 1 && amount <= mostCopies;
        const bool nextIsOtherGroup = i + 1 < chests.size() && chests[i + 1].groupId != chest.groupId;
        if (isHandy || nextIsOtherGroup) cells.push_back(make<ChestsCell>(ChestsCell{chest, amount}));
    }
    chestsCells = std::move(cells);
}

std::optional<ChosenChestSlot> BuildBundleManager::chooseChestForSlot(int chestIndex) const
{
    if (chestIndex < 0 || chestIndex >= std::ssize(chestsCells)) return {};
    const Own<ChestsCell>& cell = chestsCells[static_cast<size_t>(chestIndex)];
    if (!cell->canBeChosen()) return {};
    return ChosenChestSlot{rarityReservation(*cell), chestIndex, cell};
}

TransactionBenefit BuildBundleManager::generateBuildBundleGift(
    const ChosenChestSlot& slotOne, const ChosenChestSlot& slotTwo, const std::string& currentTableId) const
{
    auto gift = TransactionBenefit::crystalsBenefit(bundleOffer->info->crystalsAmount);
    for (const Own<ChestsCell>& cell : {slotOne.chosenChest, slotTwo.chosenChest}) {
        if (!cell) continue;
        const BuildBundleChest& chest = cell->chest;
        const auto chests =
            TransactionBenefit::mergeItemBenefit(chest.groupId, chest.mergeItem->level, cell->amount, currentTableId);
        gift.mergeItems.push_back(chests.mergeItems.front());
    }
    return gift;
}

}
