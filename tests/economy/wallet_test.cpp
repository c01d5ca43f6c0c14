/*
 * Tests coins, crystals, named balances and populations when the player spends, when the backend
 * changes the player, and across a log-in or restart. A test logs in first, mostly with the
 * backend's JSON, then acts through the managers. It reads the outcome from the counts, from
 * takeChanges and from the lists of followed events. A population is kept as a balance named after
 * its world, so its changes show up among those of the balances.
 */
#include "economy/economy_test.h"
#include "economy/rewards/balances_manager.h"
#include "economy/spare/product_id_inner.h"
#include "features/population/population_manager.h"
#include "features/records/player_population.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Wallet = EconomyTest;

TEST_F(Wallet, SpendsNoMoreCoinsThanItHoldsButAsksForAllCrystals)
{
    logIn(R"({"coreData": {"coins": 60, "crystals": 60}})");
    const auto& marketCoins = follow(CoinsManager::Instance().onMarketPurchase);
    const auto& events = followEconomyEvents();

    // Both wallets hold 60 and are asked for 100. The coins are cut to what is there, so the
    // change, the market signal and the event say 60. The crystals report the full 100, yet their
    // count stops at 0.
    CoinsManager::Instance().subtractCoins("chest", 100, RefererCategory::Market, nullptr, nullptr, true);
    CrystalsManager::Instance().subtractCrystals("chest", 100, RefererCategory::Market, nullptr, nullptr, true);

    EXPECT_EQ(coins(), 0);
    EXPECT_EQ(crystals(), 0);
    EXPECT_THAT(takeChanges(),
        ElementsAre(
            R"(economics.coins.use-coins {"coins": 60})", R"(economics.crystals.use-crystals {"crystals": 100})"));
    EXPECT_THAT(marketCoins, ElementsAre(60));
    EXPECT_THAT(events, ElementsAre("consumed 60 coins", "consumed 100 crystals"));
}

TEST_F(Wallet, FollowsTheBackendAndSurvivesALogInAndARestart)
{
    logIn(R"({"coreData": {"coins": 10, "crystals": 1}})");
    // Fetched before the backend lists such a balance: it starts at 0, and the same object must
    // later show 3.
    const auto piggyStep = BalancesManager::Instance().getBalance("piggyStep");
    EXPECT_EQ(piggyStep.value(), 0);

    backend.changePlayer(
        R"({"coreData": {"crystals": 7, "balances": {"list": [{"currency": "piggyStep", "amount": 3}]}}})");
    CoinsManager::Instance().cheatAddCoins(5);
    deliverActions();
    EXPECT_EQ(piggyStep.value(), 3);
    EXPECT_EQ(crystals(), 7);

    logInAgain();
    // 10 coins and 5 before the new log-in, then 5 more: 20 shows that neither addition was lost
    // or counted twice.
    CoinsManager::Instance().cheatAddCoins(5);
    EXPECT_EQ(coins(), 20);
    restart();
    logIn();
    EXPECT_EQ(coins(), 20);
    EXPECT_EQ(BalancesManager::Instance().getBalance("piggyStep").value(), 3);
}

TEST_F(Wallet, AListenerOfOneBalanceMayAskForOthers)
{
    logIn();
    auto& balances = BalancesManager::Instance();
    balances.getBalance("first").subscribe(
        GlobalSubjectContext::Instance(),
        [&] {
            // Adds 50 balances while the backend's list may still be worked through; "second",
            // fetched earlier and listed after "first", must get its 2 all the same.
            for (int i = 0; i < 50; ++i) balances.getBalance(std::to_string(i));
        },
        true);
    const auto second = balances.getBalance("second");
    backend.changePlayer(R"({"coreData": {"balances": {"list": [
        {"currency": "first", "amount": 1}, {"currency": "second", "amount": 2}]}}})");
    CoinsManager::Instance().cheatAddCoins(1);
    deliverActions();
    EXPECT_EQ(second.value(), 2);
}

TEST_F(Wallet, EachWorldHasAPopulationOfItsOwn)
{
    logIn(R"({"coreData": {"balances": {"list": [{"currency": "population.second", "amount": 4}]}}})");
    auto& populations = PopulationManager::Instance();
    const auto first = populations.getOrCreatePopulationController("main", {});
    const auto second = populations.getOrCreatePopulationController("second", {});

    first->increasePopulation(3);
    EXPECT_THAT(takeChanges(), ElementsAre(R"(economics.balances.add {"amount": 3, "currency": "population.main"})"));
    EXPECT_EQ(populations.getOrCreatePopulationController("main", {}), first);
    EXPECT_EQ(first->currentPopulation().value(), 3);
    EXPECT_EQ(second->currentPopulation().value(), 4);

    // Taking 9 from 4 stops at 0 instead of going negative.
    second->decreasePopulation(9);
    std::vector<std::string> snapshot;
    for (const auto& population : populations.getPlayerPopulations())
        snapshot.push_back(population.tableId + ' ' + std::to_string(population.populationCount));
    EXPECT_THAT(snapshot, ElementsAre("main 3", "second 0"));
}

TEST_F(Wallet, ThePriceListSellsCoinsForCrystals)
{
    logIn();
    const auto& products = ProductId_Inner::getCoinsPurchases();
    // Must stop the test on failure, as back() needs a list that is not empty.
    ASSERT_EQ(products.size(), 6u);
    EXPECT_EQ(products.back().productId, "crystals2coins_100");
    for (const InnerProduct& product : products) EXPECT_TRUE(product.crystalsPrice > 0 && product.benefit.coins > 0);
}

}
}
