/*
 * Works out the royal bundle's offer for one player: the average check selects a payer group, and
 * the group's first offer gives the product, price and crystals. The chests come from the item
 * list, less the excluded ones. The discount arrives separately through initDiscount, and follows
 * the number of bundles bought.
 */
#include "shop/build_bundle/build_bundle_offer_info.h"

#include "backend/config/pricelist_manager.h"
#include "board/model/items_list.h"
#include "engine/core/numbers.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"

#include <algorithm>
#include <fmt/format.h>

namespace quarrytide {

namespace {
// The average purchases of the payer groups, in the order of ProductId::InApps_Royal_Bundles.
constexpr struct {
    // The average is rounded to a whole number before the lookup, so nothing falls between 4 and
    // 5: an average of 4.4 belongs to the first group and 4.6 to the second.
    int from, to;
    bool isUnlimited;
} averageChecks[] = {{0, 4, false}, {5, 9, false}, {10, 19, false}, {20, 49, true}};

// These chests are never offered, from their first level up to the one that is named.
constexpr struct {
    std::string_view groupId;
    int lastLevel;
} ignoreChestList[] = {
    {"special-chest", 0},
    {"special-season-chest-1", 1},
    {"season-chest-1", 2},
    {"wood-chest-tutorial", 2},
    {"beehive-chest", 2},
};

bool isOfferedInBundles(const MergeItem& item)
{
    // Group and level must both match for a chest to be left out. Of "season-chest-1", level 2 is
    // excluded and level 3 is offered.
    return item.specialItemType == SpecialItemType::Chest && std::ranges::none_of(ignoreChestList, [&](auto ignored) {
        return item.groupId == ignored.groupId && item.level <= ignored.lastLevel;
    });
}
}

void BuildBundleOfferInfo::made()
{
    init();
    if (const auto* group = getPayerGroupByPaymentsSum(roundToInt(PaymentsManager::Instance().getAverageCheck())))
        currentPayerGroup = *group;
    if (!isForSale()) return;

    // This needs at least one offer in the group, and initPayerGroups leaves the list empty where
    // none could be generated.
    const DailyOffer& offer = currentPayerGroup.offers.front();
    paymentProductId = offer.productId;
    offerPrice = static_cast<float>(PricelistManager::Instance().getDollarPrice(offer.productId.productId));
    crystalsAmount = offer.gift.crystals;
    buildBundleChestList = getBuildBundleChestList();
}

void BuildBundleOfferInfo::initOffersDictionary()
{
    for (const PaymentProductId& product : ProductId::InApps_Royal_Bundles)
        offersIdsDict.set(*product.childProductId, product.productId);
}

void BuildBundleOfferInfo::initPayerGroups()
{
    for (size_t i = 0; const auto& [from, to, isUnlimited] : averageChecks) {
        PayerGroup& group = payerGroups.emplace_back(PayerGroup{from, to, isUnlimited, {}});
        // The index moves on with or without an offer, which keeps the groups in step with the
        // products.
        if (const auto offer = generateOfferByExtraId(*ProductId::InApps_Royal_Bundles[i++].childProductId))
            group.offers.push_back(*offer);
    }
}

std::vector<BuildBundleChest> BuildBundleOfferInfo::getBuildBundleChestList()
{
    std::vector<BuildBundleChest> chests;
    for (const auto& [key, item] : ItemsList::Instance().items()) {
        const bool isStandIn = key != item->serializeId(); // A retired item's key leads to the item that replaces it.
        if (isStandIn || !isOfferedInBundles(*item)) continue;
        // The number is the place among the offered chests, so skipped items leave no holes.
        // BuildBundleManager::createChestList compares neighbours, and therefore relies on the
        // chests of a group standing together.
        chests.push_back({static_cast<int>(chests.size()), item, item->rarity, item->groupId, key});
    }
    return chests;
}

// ---- The discount ---------------------------------------------------------------------------------------------------

void BuildBundleOfferInfo::initDiscount(IBehaviorSubjectReadonly<int> purchaseCount)
{
    // BuildBundleOffer reads the discount right after this call, so the current count has to
    // arrive during the subscription.
    purchaseCount.subscribe(context, [this](int count) { initOfferDiscount(count); });
}

void BuildBundleOfferInfo::initOfferDiscount(int offerBoughtCount)
{
    // A negative count leaves the discount as it was. Cast to size_t it would become huge and set
    // the discount to 0.
    if (offerBoughtCount < 0) return;
    const auto bought = static_cast<size_t>(offerBoughtCount);
    // Purchases beyond the end of the list get no discount.
    discount.setValue(bought < discounts.size() ? discounts[bought] : 0);
}

std::string BuildBundleOfferInfo::discountText() const
{
    // A discount of 0.25 gives "-25%". Rounding matters because 0.29 * 100 can come out just below
    // 29, which truncation would show as 28.
    return fmt::format("-{}%", roundToInt(discount.value() * 100));
}

}
