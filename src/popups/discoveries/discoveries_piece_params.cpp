/*
 * Turns a group of item types into the Params from which the cards are built, one for each item
 * and in the group's order. Each entry joins fixed data of the item with its present state from
 * DiscoveriesManager and with the layout states chosen by the helpers below. Those helpers go by
 * the item's type and by whether it is the last of its group. The table of consumable groups
 * decides both which names are shown as amounts and which currency icon stands beside them.
 */
#include "popups/discoveries/discoveries_piece_params.h"

#include "board/rules/merge_rules.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "popups/discoveries/discoveries_manager.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

namespace {

// The groups whose items are named by what they are worth.
constexpr std::pair<std::string_view, PaymentCurrency> consumableItems[] = {
    {"banknotes-item", PaymentCurrency::Coins}, {"gold-item", PaymentCurrency::Crystals},
    {"enegry-item", PaymentCurrency::Energy}, {"population-buildings", PaymentCurrency::Population},
    {"\u0441ocktail", PaymentCurrency::Population}, // The stored id begins with a Cyrillic Es.
};

// An empty result means that the group is not in the table. isDisplayConsumableName uses this as
// its test.
std::optional<PaymentCurrency> currencyOfGroup(const std::string& groupId)
{
    for (const auto& [id, currency] : consumableItems)
        if (id == groupId) return currency;
    return {};
}

}

std::vector<DiscoveriesPieceParams> DiscoveriesPieceParams::getDiscoveriesPieceItemParams(
    const DiscoveriesGroupItems& group, DiscoveriesTabs selectedTab, const WorldIconStorage& icons)
{
    const auto art = MergeTablesManager::Instance().mergeItemsRendering();
    std::vector<DiscoveriesPieceParams> all;
    for (const MergeItem* item : group.items) {
        // The current item is not yet in the list, hence the + 1: in a group of three, the third
        // item sees a size of 2. The tier below is counted the same way and runs from 1.
        const bool isLast = all.size() + 1 == group.items.size();
        // Coins merely gives the icon look-up a valid currency for other groups. Their
        // itemWithIcon is false, so the card hides that icon.
        const PaymentCurrency currency = currencyOfGroup(item->groupId).value_or(PaymentCurrency::Coins);
        all.push_back({.itemID = item->serializeId(),
            .displayName = getPieceName(*item),
            .itemWithIcon = isDisplayConsumableName(*item),
            .lastItem = isLast,
            .isHeroItem = selectedTab == DiscoveriesTabs::Hero,
            .itemTier = static_cast<int>(all.size()) + 1,
            .itemState = DiscoveriesManager::Instance().getItemState(item->serializeId()),
            .itemIconsState = getPieceState(*item, isLast),
            .lastItemIconsState = getLastPieceState(*item, isLast),
            .discoveriesTab = selectedTab,
            .parentGroup = item->groupId,
            .sprite = art->getSpriteParametersForItem(*item),
            .iconSprite = icons.getUiElementStorage(currency)->sprite,
            .showInfo = item->showInfo,
            .info = item->itemInfo,
            .itemSize = item->size});
    }
    return all;
}

DiscoveriesPieceState DiscoveriesPieceParams::getPieceState(const MergeItem& item, bool isLast)
{
    // The order matters: a Source item gives Ruin even if it is consumable. The two factory states
    // are for the last item of a group, and a factory before it gets None.
    if (item.specialItemType == SpecialItemType::Source) return DiscoveriesPieceState::Ruin;
    if (MergeRules::isConsumableItem(&item)) return DiscoveriesPieceState::Collect;
    if (isLast && item.specialItemType == SpecialItemType::AnimalFactory) return DiscoveriesPieceState::CollectAF;
    if (isLast && item.specialItemType == SpecialItemType::Factory) return DiscoveriesPieceState::CollectF;
    return DiscoveriesPieceState::None;
}

DiscoveriesLastPieceState DiscoveriesPieceParams::getLastPieceState(const MergeItem& item, bool isLast)
{
    using enum DiscoveriesLastPieceState;
    // These three cases come before the position in the group and override it. A crop with a limit
    // of 0 or more shows the basket even as the last item, while three plain items give Arrow,
    // Arrow, Last.
    if (MergeRules::isConsumableItem(&item) && item.mergeAbility == MergeAbility::NonMergeable) return Last;
    if (item.specialItemType == SpecialItemType::CommunityBuildings) return Last;
    if (item.specialItemType == SpecialItemType::Crops && item.productionLimit >= 0) return Basket;
    return isLast ? Last : Arrow;
}

std::string DiscoveriesPieceParams::getPieceName(const MergeItem& item)
{
    const std::string amount = std::to_string(item.consumableAmount);
    // The player sees ten times the population that is stored.
    if (item.mergeConsumableType == MergeConsumableType::Population) return amount + "0";
    return isDisplayConsumableName(item) ? amount : Translation::_(item.displayName);
}

bool DiscoveriesPieceParams::isDisplayConsumableName(const MergeItem& item)
{
    // Both conditions are needed: a consumable item whose group is not in the table keeps its
    // translated name.
    return MergeRules::isConsumableItem(&item) && currencyOfGroup(item.groupId);
}

}
