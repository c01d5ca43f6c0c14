/*
 * Plays the offers that depend on days, payments or videos, on top of the shared market fixture. A
 * test sets the player and the clock, opens the market, buys through a row, and then reads
 * balances, row styles, counters or parcels. Deals and videos are also driven through their
 * managers, with the market closed or destroyed. The order matters where state carries over: the
 * spending offset, the current deal and the number of earlier launches last from one step to the
 * next within a test.
 */
#include "engine/device/ads.h"
#include "shell/widgets/state_layout.h"
#include "shop/bundles/shop_bundle_definitions.h"
#include "shop/bundles/shop_bundle_offer.h"
#include "shop/daily_deals/daily_deal_one_row.h"
#include "shop/daily_deals/daily_deals_definitions.h"
#include "shop/daily_deals/prize_spot.h"
#include "shop/daily_deals/singular_daily_deal.h"
#include "shop/daily_video/daily_video_item.h"
#include "shop/daily_video/daily_video_manager.h"
#include "shop/daily_video/daily_video_rewards.h"
#include "shop/market/market_test.h"
#include "shop/market/shown_prize.h"

namespace quarrytide {

using namespace testing;

// ---- The daily deal -----------------------------------------------------------------------------------------------

class DailyDeal : public MarketTest {
public:
    // Cuts off the eleven characters of "daily_deal_", so "daily_deal_1_1" gives "1_1". Reading
    // the deal can also record an action, as the test of noticed days shows.
    static std::string deal() { return DailyDealsDefinitions::getDeal()->productId.substr(11); }
    static std::string style() { return only<DailyDealOneRow>()->dealStyle->activeState(); }

    // Reads a deal before each step, so the game has already moved on to the day after the last
    // listed one when this returns.
    Texts dealsOfDays(int days)
    {
        Texts deals;
        for (int day = 0; day < days; ++day) {
            deals.push_back(deal());
            DailyDealsUtils::setNextDayGameTest();
        }
        return deals;
    }
    // Jumps to 30 seconds before the device's midnight and lets the rest run, so that an open
    // market lives through the change of day. With four hours left it skips 14,370 seconds, and
    // the 32 that follow end about two seconds into the new day.
    void passMidnight()
    {
        later(static_cast<double>(BackendTime::deviceNextDayTime().timeSince(BackendTime::Now())) / 1000 - 30);
        wait(32);
    }
};

TEST_F(DailyDeal, SuitsWhatThePlayerHasPaid)
{
    using enum PlayerCategory;
    logIn();
    // The pairs sit on the edges of the categories: 4 and 5, 19 and 20, 69 and 70.
    for (const auto [dollars, category] : {std::pair{4, LowRate}, {5, BelowAverageRate}, {10, AverageRate},
             {19, AverageRate}, {20, AboveAverageRate}, {50, HighRate}, {69, HighRate}, {70, HighestRate}}) {
        DailyDealsUtils::resetOffsetGameTest();
        DailyDealsUtils::increaseOffsetGameTest(dollars);
        EXPECT_EQ(DailyDealsUtils::getCategory(), category) << dollars;
    }
    // The last pair has left the offset at 70 dollars, so these are the deals of the highest
    // category.
    EXPECT_THAT(dealsOfDays(8), ElementsAre("7_3", "6_3", "7_1", "6_1", "7_3", "6_2", "6_1", "6_1"));

    DailyDealsUtils::resetOffsetGameTest();
    EXPECT_THAT(dealsOfDays(8), ElementsAre("1_1", "3_3", "2_1", "1_2", "2_2", "3_1", "1_3", "2_3"));
    // With this payment the deals that begin with 1_ drop out. The others first come in their old
    // order: 3_3, 2_1, 2_2, 3_1, 2_3.
    ASSERT_TRUE(finish(buy({"p2", "daily_deal_1_1"}, false)));
    EXPECT_THAT(dealsOfDays(8), ElementsAre("3_3", "2_1", "2_2", "3_1", "2_3", "3_3", "2_1", "2_3"));
}

TEST_F(DailyDeal, HoldsOnlyWhatBothIslandsShare)
{
    enterWith(2, 0, 0);
    for (const int dollars : {0, 5, 10, 20, 50, 70}) {
        DailyDealsUtils::resetOffsetGameTest();
        DailyDealsUtils::increaseOffsetGameTest(dollars);
        // Runs one day beyond MAX_DAYS_COUNT, so the step past the last day is covered too.
        for (int day = 0; day <= DailyDealsDefinitions::MAX_DAYS_COUNT; ++day) {
            const auto deal = DailyDealsDefinitions::getDeal();
            // Coins aren't checked here, since a deal may hold them beside its crystals: 3_3 pays
            // 4500.
            EXPECT_GT(deal->benefit.crystals, 0) << deal->productId;
            EXPECT_THAT(deal->benefit.mergeItems, IsEmpty()) << deal->productId;
            EXPECT_THAT(deal->benefit.additionalBenefits, IsEmpty()) << deal->productId;
            DailyDealsUtils::setNextDayGameTest();
        }
    }
    // The offset is still 70 dollars, and the list for that category has 7_3 within its eight
    // days.
    for (int day = 0; day < 8 && deal() != "7_3"; ++day) DailyDealsUtils::setNextDayGameTest();
    openMarket(ItemsTabs::Bundles);
    EXPECT_TRUE(shows("x45000"));
    screenshot("dearest");
}

TEST_F(DailyDeal, GoesOnByOneForEachDayThatIsNoticed)
{
    logIn();
    EXPECT_EQ(deal(), "1_1");
    EXPECT_THAT(takeActions(), ElementsAre("merge.dailyDeals.save"));
    EXPECT_EQ(deal(), "1_1");
    EXPECT_THAT(takeActions(), IsEmpty());
    // Five days go by unread, yet the deal moves a single step, from 1_1 to its neighbour 3_3.
    later(5 * 86'400);
    EXPECT_EQ(deal(), "3_3");
}

TEST_F(DailyDeal, IsSoldOnceAndComesBackAtMidnight)
{
    setTime({2024, 5, 15, 20, 0, 0});
    enterWith(2, 0, 0);
    openMarket(ItemsTabs::Bundles);
    EXPECT_EQ(buttonOf("daily_deal_1_1"), "$1.99");
    buyRow("daily_deal_1_1");
    wait(3);
    EXPECT_EQ(crystals(), 140);
    EXPECT_EQ(style(), "OutOfStock");
    EXPECT_FALSE(only<PrizeSpot>());
    screenshot("bought");

    passMidnight();
    EXPECT_EQ(style(), "Default");
    // In the full list 3_3 would be second. After the purchase the list begins 3_3, 2_1, and one
    // day on it stands at 2_1.
    EXPECT_THAT(rowIds(), Contains("daily_deal_2_1")); // The cheapest deals have left the cycle.
    EXPECT_TRUE(only<PrizeSpot>());
    screenshot("next");
}

TEST_F(DailyDeal, IsSoldAlsoWhenANewLogInFollowsThePayment)
{
    enterWith(2, 0, 0);
    openMarket(ItemsTabs::Bundles);
    const Spot button = row("daily_deal_1_1")->currentButton->object();
    // Sends what is already waiting, so that it doesn't use up the three drops meant for the
    // purchase.
    deliverActions();
    backend.fail(updateMe, FaultKind::Drop, 3); // The record with the goods doesn't come before the log-in.
    tap(button);
    // The log-in must come after the payment is confirmed but before the goods are recorded, or
    // the test would miss the gap it is about.
    ASSERT_TRUE(waitUntil([] { return !player().coreData->confirmedTransactions.empty(); }));
    logInAgain();
    EXPECT_EQ(crystals(), 140);
    EXPECT_TRUE(DailyDealsUtils::isBought());
}

TEST_F(DailyDeal, ThatIsLeftOpenOverMidnightIsALastChance)
{
    setTime({2024, 5, 15, 20, 0, 0});
    enterWith(2, 0, 0);
    // Called for its effect: the first reading starts the cycle at 1_1, and the next day then
    // leads to 3_3.
    deal();
    DailyDealsUtils::setNextDayGameTest();
    openMarket(ItemsTabs::Bundles);
    passMidnight();
    EXPECT_EQ(style(), "LastChance");
    screenshot("last chance");
    // The open row still sells yesterday's deal, while the definitions have gone on to a new one
    // that counts as not bought.
    buyRow("daily_deal_3_3");
    wait(3);
    EXPECT_EQ(coins(), 4500);
    EXPECT_EQ(crystals(), 200);
    EXPECT_EQ(deal(), "3_2"); // Ten dollars make the player an average one.
    EXPECT_FALSE(DailyDealsUtils::isBought());
}

// ---- Bundles ------------------------------------------------------------------------------------------------------

using ShopBundles = MarketTest;

TEST_F(ShopBundles, ListTheirContentsAndCanBeBoughtAgain)
{
    enterWith(2, 0, 0);
    openMarket(ItemsTabs::Bundles);
    tap(row("shop_bundle_15")->currentInfoButton->object());
    wait(1);
    for (const char* text : {"Adventure Pack", "x450", "x6", "x900"}) EXPECT_TRUE(shows(text)) << text;
    // Three contents have two joints between them.
    EXPECT_EQ(findAll("Plus").size(), 2u);
    screenshot("contents");
    close("ShopBundleDetails");

    for (const int total : {75, 150}) {
        buyRow("shop_bundle_3");
        wait(3);
        EXPECT_EQ(crystals(), total);
    }
    EXPECT_FALSE(find("shop_bundle_3/Stock"));
    close();
    // Two purchases in one visit make two parcels here, whereas the market's own offers are
    // gathered into one.
    EXPECT_THAT(parcels(), ElementsAre(ElementsAre("special-chest:1"), ElementsAre("special-chest:1")));

    const auto second = ShopBundleDefinitions::getBundles("second");
    EXPECT_EQ(second.back()->productId, "shop_bundle_second_50");
    EXPECT_EQ(second.back()->getPrice(), "$49.99");
}

TEST_F(ShopBundles, ShowUnlimitedEnergyInWholeMinutes)
{
    enterWith(2, 0, 0);
    // Durations are in milliseconds: 5,400,000 / 60,000 = 90, and 89,999 is just short of a minute
    // and a half.
    for (const auto& [duration, caption] : {std::pair{5'400'000, "90m"}, {89'999, "1m"}}) {
        const auto bundle = TransactionBenefit::unlimitedEnergyBenefit(duration, "main");
        EXPECT_EQ(ShownPrize::energyAndItemsOf(bundle, *world()->manager).at(0).caption, caption);
    }
}

// ---- Daily videos -------------------------------------------------------------------------------------------------

class DailyVideos : public MarketTest {
public:
    static constexpr auto videoRow = "DailyVideoRow";

    // The entry itself is the last launch, so launch 3 means two rounds of logging in and
    // restarting, and launch 1 means none.
    void enterAtLaunch(int launch, int level)
    {
        for (int earlier = 1; earlier < launch; ++earlier) {
            logIn();
            restart();
        }
        Ads::current().available = true;
        enterWith(level, 0, 0);
    }
    static std::string count() { return textOf("DailyVideoOneRow/Amount"); }
};

TEST_F(DailyVideos, NeedTheThirdLaunchAndTheThirdLevel)
{
    // Each pair is one more launch of the same player. The first two fail by launch, the third by
    // level, and the fourth meets both conditions.
    for (const auto [level, offered] : {std::pair{3, false}, {3, false}, {2, false}, {3, true}}) {
        enterWith(level, 0, 0);
        openMarket(ItemsTabs::Special);
        EXPECT_EQ(rowIds().back() == videoRow, offered);
        deliverActions();
        restart();
    }
}

TEST_F(DailyVideos, PayFivePrizesADay)
{
    enterAtLaunch(3, 3);
    openMarket(ItemsTabs::Special);
    // A video that isn't watched to the end must leave the count at 0/5.
    Ads::current().watched = false;
    buyRow(videoRow);
    EXPECT_EQ(count(), "0/5");
    Ads::current().watched = true;
    buyRow(videoRow);
    buyRow(videoRow);
    EXPECT_EQ(count(), "2/5");
    screenshot("row");

    tap("DailyVideoOneRow/InfoButton");
    wait(1);
    Texts states;
    const auto items = SceneTree::componentsInScenes<DailyVideoItem>();
    for (const auto& item : items) states.push_back(item->layout->activeState());
    EXPECT_THAT(states, ElementsAre("Completed", "Completed", "Available", "Available", "AvailableLast"));
    screenshot("overview");
    tap(items.back()->infoButton->object());
    wait(1);
    EXPECT_TRUE(shows("Daily Bonus Info"));
    screenshot("prize");
    close("DailyVideoInfoPopUp");
    close("DailyVideoPopUp");

    for (int video = 2; video < 5; ++video) buyRow(videoRow);
    EXPECT_EQ(count(), "5/5");
    EXPECT_FALSE(row(videoRow)->currentButton->object()->active());
    screenshot("done");
    close();
    // The terms are the item counts of the five prizes, which closing the market sends as one
    // parcel of 17.
    EXPECT_THAT(parcels(), ElementsAre(SizeIs(2 + 3 + 5 + 3 + 4)));
    // The row's button is gone by now, so the manager is called directly.
    finish(DailyVideoManager::Instance().executeFinishAction("main")); // A sixth video has no prize.
    deliverActions();
    EXPECT_EQ(DailyVideoManager::Instance().getCurrentVideoIndex(), 5);

    later(86'400);
    openMarket(ItemsTabs::Special);
    EXPECT_EQ(count(), "0/5");
}

TEST_F(DailyVideos, PayAlsoWhenTheGameEndsDuringTheFlight)
{
    enterAtLaunch(3, 3);
    openMarket(ItemsTabs::Special);
    tap(row(videoRow)->currentButton->object());
    ASSERT_TRUE(waitUntil([] { return market()->animationStarted; }));
    wait(0.3);
    // The kill comes in mid-flight, so prize and count must already be stored by then to be found
    // at the next start.
    killGame();
    enterWorld();
    EXPECT_THAT(parcels(), ElementsAre(SizeIs(2)));
    EXPECT_EQ(DailyVideoManager::Instance().getCurrentVideoIndex(), 1);
}

TEST_F(DailyVideos, OutliveTheMarketThatShowsThem)
{
    enterAtLaunch(3, 3);
    openMarket(ItemsTabs::Special);
    tap(row(videoRow)->currentButton->object());
    ASSERT_TRUE(waitUntil([] { return market()->animationStarted; }));
    // Takes the market away under a running flight. What is left of the flight has to end without
    // it, and must not bring it back.
    market()->object()->destroy();
    wait(5);
    EXPECT_FALSE(market());
}

TEST_F(DailyVideos, PayWithoutTheMarketTooAndInEachWorldsEnergy)
{
    enterAtLaunch(1, 3);
    // Asks the manager itself, so the limit on launches that governs the row doesn't apply.
    DailyVideoManager::Instance().show("main");
    wait(2);
    EXPECT_THAT(parcels(), ElementsAre(ElementsAre("enegry-item:1", "banknotes-item:1")));
    EXPECT_THAT(DailyVideoRewards::getRewardsByIndex(3, "second")->mergeItems,
        ElementsAre(MergeItemBenefit("enegry-second-item:3", 1, "second"), MergeItemBenefit("tape-item:0", 1, "second"),
            MergeItemBenefit("gold-item:1", 1, "second")));
}

}
