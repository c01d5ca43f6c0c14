/*
 * Tests the way from a price's text to a paid subscription: how amounts are written, when the
 * payment provider refuses, and how long a subscription lasts. The subscription tests buy through
 * the manager and compare transaction ids: the same id means that no new sale was made, a
 * different one that the store has sold again. Between purchases they restart, shift the clock or
 * replace the backend's record, then ask whether VIP is still valid. The fake store's list of
 * calls shows what a restore really asked for.
 */
#include "shell/messages/info_pop_up.h"
#include "shop/purchase_test.h"
#include "shop/store/subscriptions_core_manager.h"
#include "shop/store/subscriptions_route.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using Prices = PurchaseTest;

TEST_F(Prices, AreWrittenAsTheirCurrencyWantsThem)
{
    // Yen and forint are written without decimals and the dinar with two, and a tie goes to the
    // even neighbour: 120.5 gives 120, 121.5 gives 122 and 1.005 gives 1.00. Anything above the
    // half goes up, as 120.501 does to 121. The other amounts keep the digits they came with, so
    // "5" gains no decimals. A code without a known sign is put behind the amount.
    const std::pair<InAppPrice, std::string> cases[] = {
        {{"4.99", "USD"}, "$4.99"},
        {{"5", "EUR"}, "€5"},
        {{"5.5", "GBP"}, "£5.5"},
        {{"49.00", "SEK"}, "49.00kr"},
        {{"120.5", "JPY"}, "¥120"},
        {{"121.5", "JPY"}, "¥122"},
        {{"120.501", "JPY"}, "¥121"},
        {{"999.50", "HUF"}, "1000Ft"},
        {{"1.005", "BHD"}, "BD1.00"},
        {{"9.995", "BHD"}, "BD10.00"},
        {{"4.99", "XYZ"}, "4.99XYZ"},
        {{"0.00", ""}, "Free"},
    };
    for (const auto& [price, text] : cases) EXPECT_EQ(price.ToString(), text);

    // An amount without a currency is reported as an error and written in dollars. The zero amount
    // above has no currency either but is "Free" and reports nothing.
    expectError("Missing curreny code. Price:2.50");
    EXPECT_EQ((InAppPrice{"2.50", ""}).ToString(), "$2.50");
}

TEST_F(Prices, AreTheStoresLocalOnesWhereItHasAny)
{
    // The price of 49.00 SEK is taken over, while 0.01 SEK is passed over and p10 keeps its $9.99.
    // The product's virtualPrice stays in dollars even where a local price exists.
    store().prices = {{"p5", {"49.00", "SEK"}}, {"p10", {"0.01", "SEK"}}};
    logIn();
    EXPECT_EQ(ProductId::priceById(ProductId::superStarterPackId)->ToString(), "49.00kr");
    EXPECT_EQ(ProductId::getInAppProduct("p5")->virtualPrice.ToString(), "$4.99");
    EXPECT_EQ(ProductId::priceById("p10")->ToString(), "$9.99");
}

using StoreClient = PurchaseTest;

TEST_F(StoreClient, TurnsDownASecondStartAndASecondPurchaseWhileTheFirstRuns)
{
    auto& provider = PaymentProvider::Instance();
    // Before the log-in there is nothing to restore from, and the call has to come back with false
    // instead of waiting.
    EXPECT_FALSE(finish(provider.restorePurchases()));
    logIn();

    std::vector<bool> answers;
    // The second call is turned down while the first is still under way, so its false arrives
    // ahead of the first one's true.
    for (int i = 0; i < 2; ++i) provider.init([&](bool success) { answers.push_back(success); });
    step(3);
    EXPECT_THAT(answers, ElementsAre(false, true));

    expectError("Purchase is in pending state p5");
    const auto first = provider.buyProductAsync(provider.getProduct("p5"), "a", {});
    // The refusal is there at once, hence result() without finish(). The payload "a" below shows
    // that the refused purchase "b" hasn't disturbed the one that was running.
    const auto second = provider.buyProductAsync(provider.getProduct("p5"), "b", {}).result();
    EXPECT_FALSE(second.success || second.canBeTroubleshooted);
    EXPECT_EQ(finish(first).storeProduct.payload(), "a");
}

struct Subscriptions : PurchaseTest {
    static constexpr double day = 86'400;

    static SubscriptionsCoreManager& manager() { return SubscriptionsCoreManager::Instance(); }
    static bool isVip() { return manager().getSubscriptionStatus("vip").value().isValid(); }
    static Task<PaymentProvider::PurchaseResult> subscribe()
    {
        return manager().buySubscriptionAsync(manager().getSubscription("subscriptionvip"), "");
    }
    // Restarts and logs in with the clock moved by so many days, backwards if negative. The cast
    // comes after the multiplication, so that 1.5 days become 129,600,000 milliseconds and the
    // half isn't lost.
    void logInLater(double days)
    {
        restart();
        setTime(Clock::toLocal(Clock::utcMilliseconds() + static_cast<int64_t>(days * day * 1000)));
        logIn();
    }
};

TEST_F(Subscriptions, RunForTheirPeriodOverRestartsAndAreChargedOnce)
{
    logIn();
    // Empties the list of calls that the log-in left, so that the next look at it shows what
    // processPendingSubscriptions did.
    store().takeCalls();
    manager().processPendingSubscriptions();
    EXPECT_THAT(store().takeCalls(), IsEmpty()) << "Nobody has subscribed yet";

    store().refuses = PurchaseFailure::Cancelled;
    EXPECT_FALSE(finish(subscribe()).success);
    store().refuses.reset();
    const std::string transaction = finish(subscribe()).transactionId;
    refresh();
    EXPECT_TRUE(isVip());

    later(6 * day);
    restart();
    logIn();
    EXPECT_TRUE(isVip());
    // On the sixth day the subscription still runs, so buying it again returns the first
    // transaction and not a new charge.
    EXPECT_EQ(finish(subscribe()).transactionId, transaction);
    InfoPopUp::createPopUp(scene());
    // The text stops before the seconds, which depend on how long the steps above took.
    waitForText("ID: vip. Valid until 2024-05-22 12:00:");
    screenshot("about");

    // Six and one and a half days make 7.5, just over the period of seven, so the next purchase
    // must be a new one.
    later(1.5 * day);
    logInAgain();
    EXPECT_THAT(manager().getActiveSubscriptions(), IsEmpty());
    EXPECT_NE(finish(subscribe()).transactionId, transaction);
    refresh();
    EXPECT_TRUE(isVip());
}

TEST_F(Subscriptions, RunForTheirPeriodAndNoLongerWhenTheClockWasWrongAtThePurchase)
{
    logIn();
    // The purchase is made with the clock 700 days ahead, and the clock is then put right. An end
    // kept by that wrong clock would lie some 707 days away. Instead VIP must hold on day 6 and be
    // over on day 7.5.
    logInLater(700);
    const std::string transaction = finish(subscribe()).transactionId;
    logInLater(-700);
    EXPECT_TRUE(isVip());
    logInLater(6);
    EXPECT_TRUE(isVip());
    logInLater(1.5);
    EXPECT_FALSE(isVip());
    EXPECT_NE(finish(subscribe()).transactionId, transaction) << "The store sells it again";
    refresh();
    EXPECT_TRUE(isVip());
}

TEST_F(Subscriptions, AreNotSoldAgainAfterAVisitWithAClockThatWasBehind)
{
    logIn();
    const std::string transaction = finish(subscribe()).transactionId;
    // The clock goes back 30 days and then forward 31, which is one day after the purchase and
    // well inside the week. The visit in the past must not have thrown the subscription away.
    logInLater(-30);
    logInLater(31);
    EXPECT_TRUE(isVip());
    EXPECT_EQ(finish(subscribe()).transactionId, transaction);
}

TEST_F(Subscriptions, AreNotProlongedByARepeatedReport)
{
    logIn();
    // The old handler is copied into the lambda before the new one takes its place, so the sale
    // still reaches the game. The answer is false, however, so for the store the sale isn't
    // settled and can be reported again. Eight days later such a repeat must not start a new week.
    store().sold = [report = store().sold](StoreSale sale) {
        forget(report(sale));
        return finishedTask(false);
    };
    finish(subscribe());
    later(8 * day);
    restart();
    logIn();
    refresh();
    EXPECT_FALSE(isVip());
    EXPECT_THAT(StoreLedger::sales(), IsEmpty());
}

TEST_F(Subscriptions, AreRestoredWhenTheRecordLacksThem)
{
    logIn();
    // The store's answer is due long after the kill, so the game never hears of this purchase. The
    // next log-in brings a record without subscriptions, and a restore is what must bring the sale
    // back.
    store().answersAfter = 60;
    forget(subscribe());
    step(5);
    killGame();
    logIn(R"({"coreData": {"subscriptions": []}})");

    store().takeCalls();
    finish(SubscriptionsRoute::restorePurchases());
    EXPECT_THAT(store().takeCalls(), ElementsAre("restore", "confirm subscriptionvip"));
    // The restore locks the routes for its duration. They have to be free again at the end.
    EXPECT_TRUE(waitUntil([] { return !scene()->lockerRoutes->isRouteBlocked.value(); }));
}

TEST_F(Subscriptions, AreRestoredAfterTheLogInThatBeginsMeanwhile)
{
    logIn();
    finish(subscribe());
    store().takeCalls();
    // The restore is still running when the log-in replaces the player with one that has no
    // subscriptions. The confirmation has to come all the same, and "restore" stands in the list
    // just once.
    const auto restoring = SubscriptionsRoute::restorePurchases();
    backend.changePlayer(R"({"coreData": {"subscriptions": []}})");
    logInAgain();
    finish(restoring);
    EXPECT_THAT(store().takeCalls(), ElementsAre("restore", "confirm subscriptionvip"));
}

TEST_F(Subscriptions, DescribeTheirPeriods)
{
    logIn();
    using enum SubscriptionDurationUnit;
    const std::tuple<SubscriptionDurationUnit, int, std::string> cases[] = {
        {Day, 14, "14 days"}, {Week, 1, "1 week"}, {Week, 2, "2 weeks"}, {Month, 3, "3 months"}, {Year, 2, "2 year"}};
    for (const auto& [unit, periods, text] : cases) {
        SubscriptionDuration duration;
        duration.unit = unit;
        duration.periods = periods;
        EXPECT_EQ(duration.displayText(), text);
    }
    // The block is looked for within the text, so other subscriptions may be listed around it. Its
    // duration line gives the same seven days as a unit with its count, in short, and as the
    // display text.
    EXPECT_THAT(manager().getSubscriptionsDebugInfo(),
        HasSubstr("Subscription Info\nID: subscriptionvip\nStoreId: subscriptionvip\nPrice: $6.99\n"
                  "Duration: 7 (Day) | 7d | 7 days\nNO TRIAL\n=========================\n"));
}

}
}
