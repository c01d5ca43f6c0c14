/*
 * Turns template offers into offers for single items. The list makers differ in where the items
 * come from, an elector, a whole group or one level of a group, and all of them end in
 * createNestedForItemOffer(), which copies the template's terms. When no group or item is found
 * they return an empty list, so callers can join the results without checking.
 */
#include "popups/market/market_offer.h"

#include "board/electors/i_electors_controller.h"
#include "board/model/items_list.h"
#include "board/model/merge_item_group.h"
#include "engine/core/numbers.h"
#include "popups/market/market_offers_container.h"
#include "tutorials/triggered/tutorial_free_chest.h"

#include <algorithm>

namespace quarrytide {

MarketOffer::List MarketOffer::createOffersForElector(
    IElectorsController& electors, const std::string& tableId, const MarketOffer& offerTemplate, ElectorType elector)
{
    List offers;
    for (const MergeItem* item : electors.getAllAdaptiveItems(elector, 0))
        offers.push_back(offerTemplate.createNestedForItemOffer(item, tableId));
    return offers;
}

MarketOffer::List MarketOffer::createOffersForGroup(const MarketOffer& offerTemplate, const std::string& tableId,
    const Group& itemGroup, const std::vector<int>& excludeLevels)
{
    const MergeItemGroup* group = itemGroup ? ItemListBuilder::getGroup(*itemGroup) : nullptr;
    // Covers both a missing group id and an id that the item lists don't know.
    if (!group) return {};
    List offers;
    for (const MergeItem* item : group->items)
        if (std::ranges::find(excludeLevels, item->level) == excludeLevels.end())
            offers.push_back(offerTemplate.createNestedForItemOffer(item, tableId));
    return offers;
}

MarketOffer::List MarketOffer::createOfferForItemFromGroup(
    const MarketOffer& offerTemplate, const std::string& tableId, const Group& itemGroup, int itemLevel)
{
    const ItemRef item = itemGroup ? ItemListBuilder::getItem(*itemGroup, itemLevel) : ItemRef();
    if (!item) return {};
    return {offerTemplate.createNestedForItemOffer(item, tableId)};
}

MarketOffer::Group MarketOffer::extractGroupFromElector(IElectorsController& electors, ElectorType type)
{
    const ItemRef item = electors.getAdaptiveItem(type);
    return item ? Group(item->groupId) : std::nullopt;
}

Own<MarketOffer> MarketOffer::createNestedForItemOffer(const MergeItem* item, const std::string& tableId) const
{
    constexpr std::string_view placeholder = "{0}";
    std::string id = productId;
    // Replaces the first {0}, so "crate_{0}" for an item that serializes as "egg:3" becomes
    // "crate_egg:3". An id without it stays as it is, and offers for several items would then
    // share one id.
    if (const size_t at = id.find(placeholder); at != std::string::npos)
        id.replace(at, placeholder.size(), item->serializeId());
    const auto offer =
        createMainItemPurchase<MarketOffer>(paymentCurrency, tableId, id, MergeItemQuantity::set(getAmount(), item));
    // Stock, level and cooldown are carried over by hand. A further term set on a template has to
    // be copied here too, or the nested offers lose it.
    offer->setDefaultQuantity(defaultQuantity).setRequiredLevel(unlocksAtLevel).setCooldown(offerCooldown);
    return offer;
}

void MarketOffer::postTransaction()
{
    LimitedOffer::postTransaction();
    if (productId == MarketOffersContainer::FreeChest) Tutorial_FreeChest::freeChestWasBought();
}

MarketOffer::List MarketOfferExtensions::adjustPrice(MarketOffer::List offers, float scaler)
{
    for (const auto& offer : offers) {
        // The offers themselves are changed, not copies, so scaling the same list twice multiplies
        // both factors. A price of 40 scaled by 1.3 is 52 before beautifyPrice() adjusts it.
        offer->price = roundToInt(static_cast<float>(offer->price) * scaler);
        offer->beautifyPrice();
    }
    return offers;
}

}
