/*
 * Tests the offers beneath the market's windows: how prices are rounded and derived, when an offer
 * for a video is ready again, what a purchase route credits and reports, and which offers each tab
 * lists. Apart from the last test, no world is entered; offers are built by hand and run on a
 * logged-in player. The purchase test sends a table of cases through one route each and compares
 * balances, events and answers.
 */
#include "board/electors/i_electors_controller.h"
#include "board/model/items_list.h"
#include "board/rules/table_event_manager.h"
#include "engine/device/ads.h"
#include "popups/market/market_offer.h"
#include "popups/market/market_offers_container.h"
#include "shop/market/in_game_purchase_route.h"
#include "shop/market/market_test.h"

#include <fmt/format.h>

namespace quarrytide {

using namespace testing;

namespace {
// Each such offer pays 100 coins, whatever its price and currency.
Own<MarketOffer> coinsOffer(PaymentCurrency currency, int price)
{
    return InGamePurchase::createCoinsPurchase<MarketOffer>(currency, "offer", price, 100);
}
}

using Offers = MarketTest;

TEST_F(Offers, HavePricesInStepsOfFive)
{
    // Prices go to the nearest five, but 1 becomes 5 so that a priced offer never turns free,
    // while 0 stays free.
    for (const auto [price, shown] : {std::pair{12, 10}, {13, 15}, {1, 5}, {0, 0}}) {
        const auto offer = coinsOffer(PaymentCurrency::Coins, price);
        offer->beautifyPrice();
        EXPECT_EQ(offer->price, shown) << price;
    }
    // Half of 45 is 22.5, which comes out as 20.
    EXPECT_EQ(MarketOfferExtensions::adjustPrice({coinsOffer(PaymentCurrency::Coins, 45)}, 0.5f)[0]->price, 20);
}

TEST_F(Offers, PriceItemsByTheirUnroundedRarity)
{
    using enum PaymentCurrency;
    const MergeItemQuantity chests{"fortune-chest:0", 3}; // 15.8 each
    // 3 x 15.8 = 47.4, which gives 47. Rounding each chest to 16 first would give 48.
    EXPECT_EQ(InGamePurchase::getPriceForItem(Crystals, chests), 47);
    EXPECT_EQ(InGamePurchase::getPriceForItem(Coins, {"fortune-chest:0", 1}), 135); // 16 crystals would make 140.
    EXPECT_EQ(InGamePurchase::getPriceForItem(Ads, chests), 0);
    // An unknown item is priced at 0 and raises no error.
    EXPECT_EQ(InGamePurchase::getPriceForItem(Coins, {"no-such-item:0", 1}), 0);
}

TEST_F(Offers, ForAVideoWaitForTheirCooldownAndForAVideo)
{
    // The cooldown is in milliseconds, while later() takes seconds, hence the plain 3600 below.
    constexpr int64_t hour = 3'600'000;
    Ads::current().available = true;
    logIn();
    const auto offer = coinsOffer(PaymentCurrency::Ads, 0);
    EXPECT_EQ(offer->getNextCooldownExpire(), BackendTime::Unknown);
    offer->setCooldown(4 * hour);
    EXPECT_EQ(offer->getQuantityLeft(), 1);

    offer->postTransaction();
    EXPECT_EQ(takeActions().size(), 1u);
    later(3600);
    EXPECT_EQ(offer->getQuantityLeft(), 0);
    EXPECT_EQ(offer->getNextCooldownExpire().timeSince(BackendTime::Now()), 3 * hour);
    // Five hours after the purchase in all, one more than the cooldown.
    later(4 * 3600);
    EXPECT_EQ(offer->getQuantityLeft(), 1);
}

TEST_F(Offers, AreCreditedOnlyWhenPaidAndAnswerOnce)
{
    using enum PaymentCurrency;
    // Here coins and crystals are the changes that the purchase makes, not balances.
    struct Case {
        PaymentCurrency currency;
        int price;
        bool watched, agreed, bought;
        int coins, crystals;
        std::vector<int> spendings, marketPurchases;
    };
    // In the first case 30 coins are paid and 100 received, so the change is 70. A price of 0 is
    // still reported as a spending but not as a market purchase, and a video reports neither, even
    // with a price of 7.
    const Case cases[] = {
        {Coins, 30, true, true, true, 70, 0, {30}, {30}},
        {Coins, 0, true, true, true, 100, 0, {0}, {}},
        {Crystals, 15, true, true, true, 100, -15, {15}, {15}},
        {Crystals, 15, true, false, false, 0, 0, {}, {}},
        {Crystals, 5000, true, true, false, 0, 0, {}, {}}, // No shop can open over the empty scene.
        {Ads, 7, true, true, true, 100, 0, {}, {}},
        {Ads, 7, false, true, false, 0, 0, {}, {}},
        {Energy, 1, true, true, false, 0, 0, {}, {}},
    };
    // The enumerator Ads hides the class of that name in this function, so the class needs its
    // namespace.
    quarrytide::Ads::current().available = true;
    logIn(R"({"coreData": {"coins": 500, "crystals": 500}})");
    std::vector<int> spendings, marketPurchases;
    // The subscriptions live as long as this context and gather the reports of all cases, so both
    // lists are emptied for each one.
    const auto context = make<ManualSubjectContext>();
    TableEventManager::Instance().tableEvent.subscribe(
        context, [&](const TableEvent& event) { spendings.push_back(event.eventValue); });
    CoinsManager::Instance().onMarketPurchase.subscribe(context, [&](int price) { marketPurchases.push_back(price); });
    CrystalsManager::Instance().onMarketPurchase.subscribe(
        context, [&](int price) { marketPurchases.push_back(price); });

    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        spendings = marketPurchases = {};
        answers.clear();
        // Balances carry over from case to case, so only the differences can be compared.
        const int coinsBefore = coins(), crystalsBefore = crystals();
        int steps = 0;
        quarrytide::Ads::current().watched = c.watched;
        const auto route = make<InGamePurchaseRoute>(coinsOffer(c.currency, c.price), PurchaseReferer(), nullptr);
        forget(route->startInGamePurchase([&] { return c.agreed; }, [&] { return ++steps, finishedTask(); }, note()));
        wait(3);
        EXPECT_THAT(answers, ElementsAre(c.bought));
        // The step after the payment runs once for a purchase and not at all otherwise; bought
        // counts as 1 or 0.
        EXPECT_EQ(steps, c.bought);
        EXPECT_EQ(coins() - coinsBefore, c.coins);
        EXPECT_EQ(crystals() - crystalsBefore, c.crystals);
        EXPECT_EQ(spendings, c.spendings);
        EXPECT_EQ(marketPurchases, c.marketPurchases);
    }
}

TEST_F(Offers, OfTheMarketFollowThePlayersProgress)
{
    enterWith(6, 0, 0);
    auto& electors = controller<IElectorsController>();
    const auto listed = [&](ItemsTabs tab) {
        Texts lines;
        for (const auto& offer : MarketOffersContainer::getOffersForTab(electors, "main", tab))
            lines.push_back(fmt::format("{} x{} {} stock {} level {}", offer->productId, offer->getAmount(),
                enumName(offer->paymentCurrency), offer->defaultQuantity, offer->unlocksAtLevel));
        return lines;
    };
    // The hero's group is chosen by the electors, so the expected id is asked for instead of
    // written down.
    const std::string hero = "hero_object_" + electors.getAdaptiveItem(ElectorType::HeroComponent)->groupId;
    EXPECT_THAT(listed(ItemsTabs::Special),
        ElementsAre(hero + ":0 x1 Coins stock 3 level 5", hero + ":1 x1 Crystals stock 3 level 5",
            "hero_chest x1 Crystals stock 2 level 5", "tape_t1 x1 Coins stock 1 level 5",
            "tape_t4 x1 Crystals stock 1 level 5", "bonus_worker_t5 x2 Crystals stock 2 level 6",
            "free_chest x1 Coins stock 1 level 4"));
    EXPECT_THAT(listed(ItemsTabs::Chest),
        ElementsAre(MatchesRegex("animal_factory_chest_.*:0 x1 Coins stock 2 level 0"),
            EndsWith(":1 x1 Coins stock 2 level 0"), EndsWith(":2 x1 Crystals stock 2 level 0")));

    const auto crops = electors.getAllAdaptiveItems(ElectorType::CropsProduct);
    // With no crops the lists below would match without testing any crop offer.
    ASSERT_THAT(crops, Not(IsEmpty()));
    Texts ingredients{"ingredients_chest_t3 x1 Coins stock 3 level 0"};
    // Two loops, because the tab lists the fives for coins of all crops before the first ten for
    // crystals.
    for (const auto* crop : crops)
        ingredients.push_back("crops_5_" + crop->serializeId() + " x5 Coins stock 6 level 5");
    for (const auto* crop : crops)
        ingredients.push_back("crops_10_" + crop->serializeId() + " x10 Crystals stock 6 level 5");
    EXPECT_EQ(listed(ItemsTabs::Ingredients), ingredients);
}

}
