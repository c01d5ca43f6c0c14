#include "board/model/merge_item.h"
#include "board/rules/merge_rules.h"
#include "data/storage/secured_key_value.h"
#include "services/analytics/statistics2.h"
#include "services/game_hooks.h"
#include "shop/market/purchases_history_manager.h"
#include "shop/monetization/ads_info_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "shop/payments/payments_manager.h"
#include "shop/purchase_test.h"

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int64_t msPerHour = 3'600'000;

// Returns a change that replaces all payments in the record. Each payment is dated by its own
// price in milliseconds, so the list order and the date order differ, and a test can tell which of
// them a manager follows.
PlayerDescription hasPaid(std::vector<int> dollars, bool sandbox = false)
{
    return [=](ApiPlayer& player) {
        player.coreData->transactions.clear();
        for (const int price : dollars) {
            PaymentBriefInfo& payment = player.coreData->transactions.emplace_back();
            payment.gameProductId = "crystals_" + std::to_string(price);
            payment.dollarPrice = price;
            payment.paymentDate = BackendTime::createFromBackendTime(price);
            payment.sandbox = sandbox;
        }
    };
}

using PaymentHistory = PurchaseTest;

// The last payments are counted from the end of the list, not by date: the last two are 5 and 1,
// so the highest is 5. Zero, or a number beyond the seven payments, takes in the whole list and
// gives 50. The average covers the last five, (1 + 2 + 10 + 5 + 1) / 5 = 3.8. Without payments no
// price is too cheap.
TEST_F(PaymentHistory, AnswersWhatThePlayerHasPaid)
{
    logIn();
    EXPECT_FALSE(PaymentsManager::Instance().hasMadeRealPayments());
    EXPECT_EQ(PaymentsManager::Instance().getHighestCheck(3), 0);
    EXPECT_EQ(PaymentsManager::Instance().getAverageCheck(), 0);
    EXPECT_FALSE(PaymentsManager::Instance().hasPlayerTooCheapPrice("p2"));

    backend.changePlayer(hasPaid({50, 20, 1, 2, 10, 5, 1}));
    logInAgain();
    const auto& payments = PaymentsManager::Instance();
    EXPECT_EQ(payments.getTotalCheck(), 89);
    for (const auto [last, highest] : {std::pair{0, 50}, {2, 5}, {6, 20}, {9, 50}})
        EXPECT_EQ(payments.getHighestCheck(last), highest) << last;
    EXPECT_FLOAT_EQ(payments.getAverageCheck(), 3.8f);
    EXPECT_EQ(payments.getLastPaymentDate().timestamp, 1);
    EXPECT_TRUE(payments.hasPlayerTooCheapPrice("p2"));
    EXPECT_TRUE(payments.isPriceOnCheck("p5"));
    EXPECT_FALSE(payments.hasPlayerTooCheapPrice("p5"));
    EXPECT_FALSE(payments.isPriceOnCheck("p3"));
}

TEST_F(PaymentHistory, RemembersATestPurchaseThatLeavesTheRecord)
{
    logIn(hasPaid({1}, true));
    backend.changePlayer(hasPaid({}));
    refresh();
    // The record must be empty here, or the flag below could simply have been read from it.
    ASSERT_THAT(player().coreData->transactions, IsEmpty());
    EXPECT_TRUE(PaymentsManager::Instance().hasSandboxTransactions.value());
}

using MarketHistory = PurchaseTest;

// A refresh period runs from start to end, twelve hours apart. Three purchases of the chest use it
// up until the next period.
TEST_F(MarketHistory, CountsPurchasesForTwelveHours)
{
    logIn();
    auto& history = PurchasesHistoryManager::Instance();
    EXPECT_THAT(actionsAtLogIn, Contains("economics.purchase-history.purchases-refresh"));
    const BackendTime end = history.getNextMarketRefreshTime(), start = end - 12 * msPerHour;
    EXPECT_EQ(history.purchasesLastRefresh()->value(), start);
    EXPECT_EQ(GameHooks::current->marketRefreshTime(), end);
    EXPECT_FALSE(history.isFreeChestAvailable(3));
    EXPECT_TRUE(history.isFreeChestAvailable(4));

    for (int i = 1; i <= 3; ++i) history.setBoughtTime("free_chest", start + i);
    std::vector<int> counts;
    // Each purchase sends an action with the running count, not with the count of one purchase.
    for (const auto& action : takeActions()) counts.push_back(action.data.getObject("offerInfo").getInt("timesBought"));
    EXPECT_THAT(counts, ElementsAre(1, 2, 3));
    deliverActions();
    EXPECT_EQ(history.getInfo("free_chest").timesBought, 3);
    // The time stays that of the first purchase, although the count has gone on to three.
    EXPECT_EQ(history.getInfo("free_chest").lastBoughtTime, start + 1);
    EXPECT_FALSE(history.isFreeChestAvailable(4));

    // The chest is free again as soon as the period is over, before any new log-in has cleared the
    // count.
    later(12 * 3600);
    EXPECT_TRUE(history.isFreeChestAvailable(4));
    logInAgain();
    deliverActions();
    EXPECT_EQ(PurchasesHistoryManager::Instance().getInfo("free_chest").timesBought, 0);
    EXPECT_FALSE(PurchasesHistoryManager::Instance().purchasesCanBeRefreshed());
}

using Monetization = PurchaseTest;

// The time must survive a new log-in, so it cannot live in the manager's memory alone.
TEST_F(Monetization, RemembersWhenAVideoWasWatched)
{
    logIn();
    EXPECT_EQ(AdsInfoManager::Instance().getInfo("skip_building_time").value(), BackendTime::Unknown);
    const BackendTime time = BackendTime::BackendNow();
    AdsInfoManager::Instance().setLastViewedTime("skip_building_time", time);
    EXPECT_EQ(AdsInfoManager::Instance().getInfo("skip_building_time").value(), time);
    logInAgain();
    EXPECT_EQ(AdsInfoManager::Instance().getInfo("skip_building_time").value(), time);
}

TEST_F(Monetization, PricesBubblesAndExtraObjectsByRarity)
{
    JSONObject changes;
    changes.set("remoteConfig", StandInSettings::read().remoteConfig);
    // This is a handle into the settings, not a copy: the value set through it is part of what the
    // backend gets below.
    const JSONObject bubble = changes.getObject("remoteConfig").getArray("entries").getObject(0);
    bubble.getArray("configLines").getObject(0).set("intValue", 1250);
    // The backend needs the settings before the log-in that hands them to the game.
    backend.local().configure(changes);
    logIn();

    MergeItem item;
    item.useAsExtraObject = true;
    struct Case {
        float rarity;
        int bubble, extraObject;
    };
    // The bubble costs 1.25 times the rarity, and halves go to the even number: 12.5 gives 12 and
    // 17.5 gives 18. The extra object's price comes in steps of five.
    for (const Case one : {Case{10, 12, 10}, {14, 18, 15}, {120, 150, 95}, {200, 250, 160}, {3000, 3750, 450}}) {
        item.rarity = one.rarity;
        EXPECT_EQ(MonetizationManager::Instance().getCrystalsPriceBubble(item), one.bubble);
        EXPECT_EQ(MonetizationManager::Instance().getCrystalsPriceExtraObject(item), one.extraObject);
        // An item qualifies from a price of 100 on, so the 95 for rarity 120 just misses it.
        EXPECT_EQ(MergeRules::canBeUsedForExtraObject(&item), one.extraObject >= 100);
    }
}

// Keeps the segment ids in the order of their reports, repeated ones included, so that a double
// report shows up.
struct SegmentReports final : IStatisticsProvider {
    std::vector<std::string> segments;
    void logEvent(const std::string& name, Parameters parameters) override
    {
        if (name != "user_segment") return;
        for (const auto& [key, value] : StatisticsParametersExtension::toStringDictionary(parameters))
            if (key == "segment_id") segments.push_back(value);
    }
};

// The provider is added before the first log-in, which already sends a report. A log-in that finds
// the segment unchanged must add nothing to the list.
TEST_F(Monetization, ReportsEachSegmentOnce)
{
    const auto reports = make<SegmentReports>();
    Statistics2::addProvider(reports);
    logIn();
    logInAgain();
    EXPECT_THAT(reports->segments, ElementsAre("RVCap.default"));

    // The campaign is written straight into the manager's stored value, and the log-in after it
    // has to read it from there.
    SecuredKeyValue::writeSimpleString(MonetizationManager::KEY, R"({"playerAttribution": {"campaign": "x_MAI_1"}})");
    logInAgain();
    EXPECT_EQ(MonetizationManager::Instance().getFlashSalePricing(), FlashSalePricing::NonPayer);

    backend.changePlayer(hasPaid({2}));
    logInAgain();
    logInAgain();
    EXPECT_THAT(reports->segments, ElementsAre("RVCap.default", "RVCap.mai", "RVCap.customer"));
    EXPECT_TRUE(MonetizationManager::Instance().isAdsDisabled());
}

TEST_F(Monetization, SparesNewPlayersAndCountsVideosByTheDay)
{
    logIn();
    EXPECT_FALSE(MonetizationManager::Instance().isAdsDisabled());
    MonetizationManager::Instance().logRewardedVideoSpeedUp();
    logInAgain();
    EXPECT_EQ(MonetizationManager::Instance().statusToday().rvSpeedUps, 1);
    // The count for the day outlasts the log-in, while the one for the session starts again at
    // zero.
    EXPECT_EQ(MonetizationManager::Instance().statusSession.rvSpeedUps, 0);

    // With the hour added below this makes 120 hours, the five days after which the segmentation
    // counts as done.
    later(119 * 3600);
    logInAgain();
    EXPECT_EQ(MonetizationManager::Instance().statusToday().rvSpeedUps, 0);
    EXPECT_FALSE(MonetizationManager::Instance().isSegmentationDone());
    later(3600);
    EXPECT_TRUE(MonetizationManager::Instance().isSegmentationDone());
}

}
}
