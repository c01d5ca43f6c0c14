/*
 * Holds the market's catalogue and builds the offers of each tab from it. The rows of the table
 * are plain constants. offerFor() turns a row into an offer, which is either sold as it is or
 * serves as a template that MarketOffer spreads over the items an elector suggests.
 * getOffersForTab() picks the builder for a tab, and each call makes new offers, so nothing is
 * kept here between calls.
 */
#include "popups/market/market_offers_container.h"

#include "board/model/merge_item.h"
#include "popups/market/market_offer.h"

namespace quarrytide {

namespace {
using Offers = MarketOffersContainer::Offers;
constexpr auto forCoins = PaymentCurrency::Coins, forCrystals = PaymentCurrency::Crystals;

// The rows below fill these fields by position, so changing their order means changing every row.
struct ItemOfferRow {
    const char* id;
    PaymentCurrency currency;
    int amount, perPeriod, fromLevel;
    const char* itemKey = ""; // A template has no item of its own.

    // Makes a new offer at each call. The price is not part of the row, and the stock and level
    // are set after the offer is made.
    Own<MarketOffer> offerFor(const std::string& tableId) const
    {
        const auto offer =
            InGamePurchase::createMainItemPurchase<MarketOffer>(currency, tableId, id, {itemKey, amount});
        offer->setDefaultQuantity(perPeriod).setRequiredLevel(fromLevel);
        return offer;
    }
};

// clang-format off
using Id = MarketOffersContainer;
//                                       id                    currency  amount stock level
constexpr ItemOfferRow ingredientsChest {Id::IngredientsChest, forCoins,     1,   3,   0, "ingredient-chest:2"};
// Both crop rows are templates run over the same elector. They differ in currency and amount: each
// crop is offered as 5 for coins and as 10 for crystals.
constexpr ItemOfferRow fiveCrops        {Id::Crops_5,          forCoins,     5,   6,   5};
constexpr ItemOfferRow tenCrops         {Id::Crops_10,         forCrystals, 10,   6,   5};
// These two share an id, but getChestsOffers() gives them different items: level 2 goes to the
// crystals row and the other levels to the coins row.
constexpr ItemOfferRow smallFactoryChest{Id::AdaptiveAFChest,  forCoins,     1,   2,   0};
constexpr ItemOfferRow largeFactoryChest{Id::AdaptiveAFChest,  forCrystals,  1,   2,   0};
// These share an id as well, and getSpecialOffers() keeps them apart by level, 0 for coins and 1
// for crystals.
constexpr ItemOfferRow smallHeroPiece   {Id::HeroObject,       forCoins,     1,   3,   5};
constexpr ItemOfferRow largeHeroPiece   {Id::HeroObject,       forCrystals,  1,   3,   5};
// Each of these names its item by key, so they need neither an elector nor a template. They appear
// in the tab in this order.
constexpr ItemOfferRow fixedSpecials[] = {
                                        {Id::HeroChest,        forCrystals,  1,   2,   5, "special-chest:1"},
                                        {Id::TapeT1,           forCoins,     1,   1,   5, "tape-item:0"},
                                        {Id::TapeT4,           forCrystals,  1,   1,   5, "tape-item:3"},
                                        {Id::BonusWorkerT5,    forCrystals,  2,   2,   6, "bonus-worker:4"},
                                        {Id::FreeChest,        forCoins,     1,   1,   Id::FreeChestRequiredLevel,
                                                                                          "special-chest:0"},
};
// clang-format on

Offers joined(std::initializer_list<Offers> lists)
{
    Offers all;
    // The elements of an initializer list are const, so the pointers are copied and the offers
    // stay shared, not duplicated.
    for (const Offers& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
}
}

Offers MarketOffersContainer::getOffersForTab(
    IElectorsController& electorsController, const std::string& tableId, ItemsTabs tab)
{
    switch (tab) {
    case ItemsTabs::Banknotes:
        return getCoinsOffers();
    case ItemsTabs::Ingredients:
        return getIngredientsOffers(electorsController, tableId);
    case ItemsTabs::Chest:
        return getChestsOffers(electorsController, tableId);
    case ItemsTabs::Special:
        return getSpecialOffers(electorsController, tableId);
    // Bundles and None end here with no offers.
    default:
        return {};
    }
}

Offers MarketOffersContainer::getCoinsOffers()
{
    return {
        InGamePurchase::createCoinsPurchase<MarketOffer>(forCrystals, "crystal2coins_1", 15, 125),
        InGamePurchase::createCoinsPurchase<MarketOffer>(forCrystals, "crystal2coins_2", 115, 1000),
        InGamePurchase::createCoinsPurchase<MarketOffer>(forCrystals, "crystal2coins_3", 275, 2500),
    };
}

Offers MarketOffersContainer::getIngredientsOffers(IElectorsController& electors, const std::string& tableId)
{
    // The order of the lists is the order in the tab. If the elector suggests three crops, that
    // makes 1 + 3 + 3 = 7 offers. The templates are temporaries that live until this whole
    // expression is done, long enough for the calls that take them by reference.
    return joined({
        {ingredientsChest.offerFor(tableId)},
        MarketOffer::createOffersForElector(electors, tableId, *fiveCrops.offerFor(tableId), ElectorType::CropsProduct),
        MarketOffer::createOffersForElector(electors, tableId, *tenCrops.offerFor(tableId), ElectorType::CropsProduct),
    });
}

Offers MarketOffersContainer::getChestsOffers(IElectorsController& electors, const std::string& tableId)
{
    // Used twice below, to leave the level out of the coins offers and to sell it for crystals. In
    // a group with levels 0 to 4, coins buy 0, 1, 3 and 4, and crystals buy 2.
    constexpr int levelForCrystals = 2;
    const auto group = MarketOffer::extractGroupFromElector(electors, ElectorType::AdaptiveChest);
    return joined({
        MarketOffer::createOffersForGroup(*smallFactoryChest.offerFor(tableId), tableId, group, {levelForCrystals}),
        MarketOffer::createOfferForItemFromGroup(
            *largeFactoryChest.offerFor(tableId), tableId, group, levelForCrystals),
    });
}

Offers MarketOffersContainer::getSpecialOffers(IElectorsController& electors, const std::string& tableId)
{
    // Without a hero item from the elector the group is empty and both hero offers drop out, while
    // the fixed ones below are still added.
    const auto group = MarketOffer::extractGroupFromElector(electors, ElectorType::HeroComponent);
    Offers offers = joined({
        MarketOffer::createOfferForItemFromGroup(*smallHeroPiece.offerFor(tableId), tableId, group, 0),
        MarketOffer::createOfferForItemFromGroup(*largeHeroPiece.offerFor(tableId), tableId, group, 1),
    });
    for (const ItemOfferRow& row : fixedSpecials) offers.push_back(row.offerFor(tableId));
    return offers;
}

}
