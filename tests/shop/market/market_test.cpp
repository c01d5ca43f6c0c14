/*
 * Takes the market through its whole life: opening on a tab, selling, restocking, sending the
 * goods and answering whoever opened it. A purchase changes balance and stock while the goods fly,
 * the items wait until the market closes, and closing puts them on the board as one parcel. Many
 * tests step into the middle of this, with a second tap, a restock, another opening, a new scene
 * or a log-in, and check that nothing is charged, sold or answered twice. Tests that do so tap a
 * button directly, because buyRow waits until the flight is over.
 */
#include "shop/market/market_test.h"

#include "backend/player/api.h"
#include "data/time/backend_time_manager.h"
#include "economy/rewards/ensure_enough_coins_route.h"
#include "services/pushes/push_notifications_manager.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/market/purchases_history_manager.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/second_level_scene.h"

namespace quarrytide {

using namespace testing;

using Market = MarketTest;

TEST_F(Market, ShowsItsFiveTabs)
{
    enterWith(6, 2000, 100);
    screenshot("button");
    tap("Market/Button");
    wait(1);
    EXPECT_EQ(market()->currentTab.value(), ItemsTabs::Special); // The free chest waits.
    EXPECT_TRUE(find("SpecialTab/Attention"));
    // The element type is spelled out because tab + "Tab" needs a std::string; two character
    // pointers can't be added.
    for (const std::string tab : {"Banknotes", "Ingredients", "Chest", "Special", "Bundles"}) {
        tap(tab + "Tab");
        wait(0.5);
        EXPECT_EQ(enumName(market()->currentTab.value()), tab);
        screenshot(tab);
    }
    // The loop has ended on Bundles, the tab that holds this row.
    drag(row("shop_bundle_7")->currentButton->object(), Vector2{100, 500});
    wait(1);
    EXPECT_EQ(crystals(), 100); // A drag that starts on a button buys nothing.
    screenshot("scrolled");
}

TEST_F(Market, ServesTheSecondWorldAndFitsANarrowScreen)
{
    // Set before the world is entered, so the scenes are built for the narrow shape.
    Screen::setSize(1440, 1080);
    enterWith(6, 2000, 100);
    // The second island offers this lesson even when lessons are switched off.
    TutorialManager::Instance().TutorialDailyObjectives->markAsFinished();
    SecondLevelScene::openSceneCustom(make<SecondLevelScene::Params>());
    wait(5);
    // The rest reads the second world's rows and board, so there is no point in going on from
    // another table.
    ASSERT_EQ(world()->manager->currentTableId(), "second");
    openMarket(ItemsTabs::Bundles);
    EXPECT_THAT(rowIds(), Contains("shop_bundle_second_3"));
    screenshot("bundles");
    tap("ChestTab");
    tap("SpecialTab");
    wait(0.5);
    screenshot("special");
    tap("IngredientsTab");
    buyRow("ingredients_chest_t3");
    close();
    EXPECT_THAT(parcels(), ElementsAre(ElementsAre("ingredient-chest:2")));
}

TEST_F(Market, LocksOffersAboveThePlayersLevel)
{
    enterWith(3, 2000, 100);
    tap("Market/Button");
    wait(1);
    // The free chest is locked below level 4, so nothing calls for attention and the market opens
    // on Banknotes instead of Special.
    EXPECT_THAT(rowIds(), ElementsAre("crystal2coins_1", "crystal2coins_2", "crystal2coins_3"));
    EXPECT_EQ(find("crystal2coins_1/Amount")->localPosition().x, 0); // It stands in the middle where no stock is told.
    EXPECT_FALSE(find("SpecialTab/Attention"));
    tap("SpecialTab");
    buyRow("free_chest");
    EXPECT_TRUE(shows("Unlocks at level 4"));
    EXPECT_FALSE(find("free_chest/Stock") || find("free_chest/InfoButton") || find("free_chest/Amount"));
    screenshot("locked");
    close();
    EXPECT_THAT(parcels(), IsEmpty());
}

TEST_F(Market, ChargesADoubleTapOnceAndStaysOpenWhileTheGoodsFly)
{
    enterWith(2, 0, 200);
    openMarket(ItemsTabs::Banknotes);
    doubleTap(row("crystal2coins_1")->currentButton->object());
    // Takes the offer from the list, since row() would scroll and wait while the goods are in the
    // air.
    tap(market()->instantiatedOffers[1]->currentButton->object());
    tap("CloseButton");
    wait(0.3);
    screenshot("flying");
    wait(5);
    // One purchase went through, 15 crystals for 125 coins. The second tap, the other offer and
    // the close button changed nothing.
    EXPECT_EQ(coins(), 125);
    EXPECT_EQ(crystals(), 185);
    EXPECT_EQ(counter("Coins"), "125");

    buyRow("crystal2coins_2"); // The tap during the flight hasn't worn the button out.
    EXPECT_EQ(coins(), 1125);
    EXPECT_EQ(crystals(), 70);
    close();
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(Market, SendsWhatWasBoughtAsOneParcelWhenItCloses)
{
    enterWith(6, 5000, 0);
    openMarket(ItemsTabs::Special);
    EXPECT_EQ(buttonOf("free_chest"), "Free");
    screenshot("free chest");
    buyRow("free_chest");
    EXPECT_EQ(coins(), 5000);
    EXPECT_EQ(buttonOf("free_chest"), "Out of stock");
    EXPECT_FALSE(find("SpecialTab/Attention"));
    // The chest is out of stock now, so this must add no second one to the parcel.
    buyRow("free_chest");
    // The price is read from the button. std::stoi throws if the label doesn't begin with a
    // number.
    const int price = std::stoi(buttonOf("tape_t1"));
    buyRow("tape_t1");
    EXPECT_EQ(coins(), 5000 - price);
    screenshot("sold out");
    EXPECT_THAT(parcels(), IsEmpty());

    close();
    EXPECT_THAT(parcels(), ElementsAre(UnorderedElementsAre("special-chest:0", "tape-item:0")));
    tap("Market/Button");
    wait(1);
    EXPECT_EQ(market()->currentTab.value(), ItemsTabs::Banknotes);
}

TEST_F(Market, RestocksForCrystalsOrAfterTwelveHours)
{
    enterWith(4, 0, 100);
    openMarket(ItemsTabs::Special);
    buyRow("free_chest");
    // A restock costs 49 crystals. Charging both taps would leave 2 instead of 51.
    doubleTap("RefreshButton");
    wait(1);
    EXPECT_EQ(crystals(), 51);
    EXPECT_EQ(buttonOf("free_chest"), "Free");
    // The prefix leaves the last digit open, so the countdown may have run for up to ten seconds
    // since the restock.
    EXPECT_THAT(textOf("RefreshTime"), StartsWith("11:59:5"));
    EXPECT_TRUE(PushNotificationsManager::isScheduled("freeChest"));

    buyRow("free_chest");
    // About seven seconds have passed since the restock. This jump and the short wait end some ten
    // seconds before the twelve hours are up, and the wait of 20 goes past them.
    later(12 * 3600 - 20);
    wait(2);
    EXPECT_EQ(buttonOf("free_chest"), "Out of stock");
    wait(20);
    EXPECT_EQ(buttonOf("free_chest"), "Free");
    EXPECT_EQ(crystals(), 51);
}

TEST_F(Market, SellsNoNewStockWhileGoodsFlyOrWhileItCloses)
{
    enterWith(4, 0, 100);
    openMarket(ItemsTabs::Special);
    tap(row("free_chest")->currentButton->object());
    tap("RefreshButton");
    wait(5);
    EXPECT_EQ(crystals(), 100);

    tap("CloseButton");
    // Raises the button's signal without a tap, so that the handler itself has to refuse while the
    // market closes.
    only<MarketPopUp>()->refreshButton->signalOnClick.Invoke();
    EXPECT_EQ(crystals(), 100);
}

TEST_F(Market, RestocksOnceAfterALongPauseDuringWhichARecordHasArrived)
{
    enterWith(4, 0, 0);
    openMarket(ItemsTabs::Special);
    expectError("Reading time when it is invalid");
    BackendTimeManager::Instance()->markTimeAsInvalid();
    // The arriving record is built from the current player and differs in its empty purchase
    // history.
    const auto record = make<Player>(player());
    record->mergeData->purchasesHistoryStorage = make<PurchasesHistoryStorage>();
    Api::Instance().setPlayerFromBackend(record);
    later(13 * 3600);
    market()->onClickedTab(ItemsTabs::Special);
    // The click after 13 hours must have done the restock, or one would still be due.
    EXPECT_FALSE(PurchasesHistoryManager::Instance().purchasesCanBeRefreshed());
}

TEST_F(Market, IsTakenOverByASecondOpeningAndAnswersEveryCaller)
{
    enterWith(2, 0, 0);
    const auto first = MarketRoute::startRoute({}, ItemsTabs::Chest, nullptr, note(), false);
    const auto second = MarketRoute::startRoute({}, ItemsTabs::Ingredients, nullptr, note(), false); // It still loads.
    wait(1);
    // None asks for no tab, so the one chosen by the second opening stays.
    openMarket(ItemsTabs::None);
    EXPECT_EQ(findAll("MarketPopUp").size(), 1u);
    EXPECT_EQ(market()->currentTab.value(), ItemsTabs::Ingredients);
    EXPECT_TRUE(first->onMarketInitialized.done());
    // The second caller joined a market that was already loading, so its own route never gets one
    // to initialize.
    EXPECT_FALSE(second->onMarketInitialized.done());
    close();
    EXPECT_THAT(answers, ElementsAre(false, false, false));
}

TEST_F(Market, LeadsToTheBanknotesAndBackWhenCoinsAreShort)
{
    enterWith(2, 0, 300);
    openMarket(ItemsTabs::Ingredients);
    buyRow("ingredients_chest_t3");
    EXPECT_EQ(market()->currentTab.value(), ItemsTabs::Banknotes);
    buyRow("crystal2coins_3");
    // Closing the detour leads back to the Ingredients tab. The caller hears nothing yet, because
    // the visit goes on until the next close.
    close();

    wait(1);
    ASSERT_TRUE(market());
    EXPECT_EQ(market()->currentTab.value(), ItemsTabs::Ingredients);
    EXPECT_TRUE(scene()->isPopUpOpen.value());
    EXPECT_EQ(coins(), 2500);
    EXPECT_THAT(answers, IsEmpty());
    buyRow("ingredients_chest_t3");
    EXPECT_THAT(parcels(), IsEmpty());
    close();
    EXPECT_THAT(parcels(), ElementsAre(ElementsAre("ingredient-chest:2")));
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_FALSE(scene()->isPopUpOpen.value());
}

TEST_F(Market, SellsTheWantedOfferOnceToAPlayerWhoGoesBackToItsTab)
{
    for (const bool tapsItAgain : {false, true}) {
        SCOPED_TRACE(tapsItAgain);
        enterWith(2, 0, 300);
        openMarket(ItemsTabs::Ingredients);
        buyRow("ingredients_chest_t3");
        buyRow("crystal2coins_3");
        tap("IngredientsTab");
        // Without this tap the wanted offer is still sold once; with it, there must be no second
        // sale.
        if (tapsItAgain) buyRow("ingredients_chest_t3");
        close();
        wait(5);
        EXPECT_FALSE(market());
        // The history outlives the restart, so the totals are 1 and then 2: one sale in each
        // round.
        const int sold = 1 + tapsItAgain; // Both rounds are the same player's.
        EXPECT_EQ(PurchasesHistoryManager::Instance().getInfo("ingredients_chest_t3").timesBought, sold);
        EXPECT_THAT(parcels(), SizeIs(sold));
        // The second round counts on the first sale and parcel being in the player's record.
        deliverActions();
        restart();
    }
}

TEST_F(Market, GoesOnWithAPurchaseOnceTheMissingCrystalsAreBought)
{
    enterWith(2, 0, 20);
    openMarket(ItemsTabs::Banknotes);
    buyRow("crystal2coins_2");
    // Turning down the crystals drops the purchase, so no coins arrive and it has to be started
    // again.
    close("CrystalsMarketPopUp");
    EXPECT_EQ(coins(), 0);

    buyRow("crystal2coins_2");
    tap(only<CrystalsMarketPopUp>()->instantiatedOffers[0]->currentButton->object());
    waitForText("Continue");
    tap("ContinueButton");
    wait(8);
    EXPECT_FALSE(find("CrystalsMarketPopUp"));
    // The pack brings 100 crystals and the waiting purchase takes 115, which leaves 5 without
    // another tap on the offer.
    EXPECT_EQ(crystals(), 20 + 100 - 115);
    EXPECT_EQ(coins(), 1000);
}

TEST_F(Market, ClosesAfterOnePurchaseForACallerWhoNeedsCoins)
{
    enterWith(2, 100, 100);
    EnsureEnoughCoinsRoute::ensureEnough(100, {}, nullptr, note());
    // The player has the 100 coins already, so the answer comes at once and no market opens.
    EXPECT_THAT(answers, ElementsAre(true));
    // Each round buys 125 coins. The first ends at 225, short of 1000, and answers false; the
    // second ends at 350, enough for 300, and answers true.
    for (const int needed : {1000, 300}) {
        EnsureEnoughCoinsRoute::ensureEnough(needed, {}, nullptr, note());
        wait(1);
        buyRow("crystal2coins_1");
        EXPECT_FALSE(find("MarketPopUp"));
    }
    EXPECT_THAT(answers, ElementsAre(true, false, true));
}

TEST_F(Market, AnswersAndKeepsThePurchaseWhenItGoesDownWithItsScene)
{
    enterWith(4, 0, 0);
    openMarket(ItemsTabs::Special);
    tap(row("free_chest")->currentButton->object());
    // Replaces the scene while the chest is in the air. The caller gets false, yet the parcel and
    // the used-up stock must show in the new scene.
    MergeWorldSceneBase::openCurrentScene();
    wait(8);
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_THAT(parcels(), ElementsAre(ElementsAre("special-chest:0")));
    EXPECT_FALSE(world()->manager->tableController->objectDeliveryController()->sendToWaiting);
    openMarket(ItemsTabs::Special);
    EXPECT_EQ(buttonOf("free_chest"), "Out of stock");
}

TEST_F(Market, CountsAPurchaseWhoseFlightALogInCutsShort)
{
    enterWith(4, 0, 0);
    openMarket(ItemsTabs::Special);
    tap(row("free_chest")->currentButton->object());
    wait(0.2);
    ASSERT_TRUE(market()->animationStarted);
    logInAgain();
    EXPECT_EQ(PurchasesHistoryManager::Instance().getInfo("free_chest").timesBought, 1);
}

TEST_F(Market, TellsWhatAChestHolds)
{
    enterWith(6, 0, 0);
    openMarket(ItemsTabs::Special);
    // Refreshes the rows once more, so that a button connected twice would show up as two
    // overviews below.
    market()->refreshInstantiatedOffers();
    EXPECT_FALSE(find("tape_t1/InfoButton"));
    tap(row("hero_chest")->currentInfoButton->object());
    wait(1);
    EXPECT_EQ(findAll("InfoContentOverviewPopUp").size(), 1u);
}

TEST_F(Market, GivesATutorialOnlyItsOffersForFreeAndCannotBeClosed)
{
    enterWith(2, 0, 0);
    openMarket(ItemsTabs::Banknotes);
    // Held here because its market is closed next, and the one created below is connected to the
    // same route.
    const Own<IMarketRouting> route = market()->connectedRoute.own();
    close();
    const auto connect = [route](Ref<MarketPopUp> popUp) {
        route->connectedPopUp = popUp;
        popUp->loaded();
    };
    // The list of ids limits the market to this one offer, which the player gets without having
    // any crystals.
    forget(MarketPopUp::createPopUp(route, scene(), connect, ItemsTabs::Banknotes, Texts{"crystal2coins_2"}));
    wait(1);
    close();
    EXPECT_THAT(rowIds(), ElementsAre("crystal2coins_2"));
    EXPECT_FALSE(market()->refreshButton->isEnabled());
    buyRow("crystal2coins_2");
    EXPECT_EQ(coins(), 1000);
}

}
