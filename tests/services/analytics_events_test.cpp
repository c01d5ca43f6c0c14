/*
 * Checks, word for word, which analytics events the game sends and when it holds them back. The
 * fixture registers a Listener that turns each provider call into one line of text, and take()
 * hands over the lines and empties the list, so an expectation covers only what came since the
 * last look. logIn() runs the manager's start routine to its end. Totals such as spent energy are
 * kept in the player's own record, which tests read through statistics(). The last two tests need
 * neither provider nor player.
 */
#include "app/game_hooks.h"
#include "backend/config/pricelist_manager.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/model/items_list.h"
#include "data/storage/secured_key_value.h"
#include "data/time/backend_time_manager.h"
#include "kit/game_test.h"
#include "services/analytics/analytics_manager.h"
#include "services/pushes/push_notifications.h"
#include "services/spare/accumulated_analytics_info.h"
#include "shop/payments/payments_manager.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using Analyst = AnalyticsManager;
using Told = std::vector<std::string>;

// Puts a space before each key=value pair, in the order the dictionary gives them, so comparing
// texts checks the order of parameters as well. An event without parameters is its bare name, and
// an empty value still shows its key, as in "store_sku=".
std::string written(const std::string& name, const StatisticsParameters* parameters)
{
    std::string text = name;
    for (const auto& [key, value] : StatisticsParametersExtension::toStringDictionary(parameters))
        text += ' ' + key + '=' + value;
    return text;
}

// Writes down what providers are told.
struct Listener final : IStatisticsProvider {
    Told told;
    // Square brackets mark calls that are not plain events, so a payment cannot be taken for an
    // event of the same name.
    void logLevelUp(int level) override { told.push_back(fmt::format("[level {}]", level)); }
    void logEvent(const std::string& name, Parameters parameters) override
    {
        told.push_back(written(name, parameters));
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additional) override
    {
        // The category stands in quotes so that an empty one can still be seen.
        told.push_back(
            written(fmt::format("[paid {} {} '{}']", payment.productId, payment.price->fullText(), payment.category),
                additional));
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters additional) override
    {
        told.push_back(written(
            fmt::format("[spent {} {} {} {} {}]", productId, quantity, price, currencyId, category), additional));
    }
};

struct AnalyticsEvents : GameTest {
    Own<Listener> provider = make<Listener>();
    Own<Player> player = make<Player>();

    // Backend time is set before the player is created, because the creation date is taken from
    // it. The player is handed to Api and the provider is added before Statistics2 starts.
    AnalyticsEvents()
    {
        setGameHooks();
        KeyValue::setPrefix("test");
        SecuredKeyValue::init("device");
        BackendTimeManager::start();
        BackendTimeManager::Instance()->setBackendTime(Clock::utcMilliseconds());
        forget(ApiPendingActions::init());
        // The task above was let go, so its end is awaited here.
        EXPECT_TRUE(waitUntil(&ApiPendingActions::isLoaded));
        player->created = BackendTime::Now();
        Api::Instance().setPlayerFromBackend(player);
        Statistics2::addProvider(provider);
        Statistics2::init();
    }

    Analyst& manager() { return Analyst::Instance(); }
    // Looks the record up at each call, so a test does not hold on to one that has been replaced.
    AccumulatedUserInfo& statistics() { return *player->coreData->userInfo; }
    // Reading also empties the list; a second call in a row gives nothing.
    Told take() { return std::exchange(provider->told, {}); }
    // Runs the start routine on a host object until it is over. It returns everything told since
    // the last take(), so events left over from before would be mixed in.
    Told logIn()
    {
        const auto host = SceneObject::create("Host");
        const auto running = Routines::start(host, manager().init());
        EXPECT_TRUE(waitUntil([&] { return !running.running(); }));
        return take();
    }
    // The fraction is kept until after the multiplication: 1.5 days become 129,600,000 ms.
    void ageInDays(double days) { player->created = BackendTime::Now() - static_cast<int64_t>(days * 86'400'000); }
    void addCrystals(int amount)
    {
        manager().logGameEconomyEvent(GameEconomyAnalyticsType::Standalone, GameEconomyType::Earned,
            PaymentCurrency::Crystals, amount, RefererCategory::Market, nullptr, "gift");
    }
    // The type can be changed because earned, purchased and consumed energy are counted
    // differently.
    void spendEnergy(int amount, GameEconomyType type = GameEconomyType::Consumed)
    {
        manager().logGameEconomyEvent(GameEconomyAnalyticsType::Standalone, type, PaymentCurrency::Energy, amount,
            RefererCategory::CreateItemOnBoard, InGameEventInfo::createForTable("main"), "wood", "main");
    }
};

TEST_F(AnalyticsEvents, HaveTheirNamesAndParametersInOrder)
{
    const MergeItem& wood = *ItemListBuilder::getItem("wood-chest", 2);
    const FriendDetails friendInfo{"f1", "Ann", 3};
    const auto event = make<InGameEventInfo>(InGameEventInfo{"e1", "Spring"});
    RewardedVideoAnalyticsParameters video;
    video.referrer.referrer = "SkipTime";
    video.extra.currentEvent = event;
    InterstitialVideoAnalyticsParameters interstitial;
    interstitial.referrer.referrer = "AdPurchase";
    statistics().lastLevelUp = BackendTime::Now();
    // Puts 90 s between the last level and now, which logLevelUp reports as
    // completion_duration=90.
    later(90);

    // One report and the exact events it must cause; an empty list means that it sends nothing.
    struct Case {
        std::function<void(Analyst&)> report;
        Told events;
    };
    // The values show how parameters are derived. Reaching level 4 reports finished_level=3, since
    // that is the level left behind. A tutorial begun 12,999 ms ago lasted 12 whole seconds. Stage
    // 3 of "bp1" with the flag set becomes bp1.royal.3. "send-energy" is told as a sent currency,
    // while "friend-request" sends nothing.
    const Case cases[] = {
        {[&](Analyst& a) { a.logTutorialStart("t1", 0); },
            {"ftue_flow ftue_name=t1 ftue_version=1 ftue_step=1 ftue_step_name=Start ftue_complete_flag=0"
             " ftue_duration=0"}},
        {[&](Analyst& a) { a.logTutorialFinish("t1", 5, BackendTime::Now() - 12'999); },
            {"ftue_flow ftue_name=t1 ftue_version=1 ftue_step=2 ftue_step_name=Finish ftue_complete_flag=1"
             " ftue_duration=12"}},
        {[&](Analyst& a) { a.logLevelUp(4, "main"); },
            {"Level Up newLevel=4", "level_complete completion_duration=90 finished_level=3 table_id=main"}},
        {[&](Analyst& a) { a.logInGameEventStart(event); }, {"live_op_start live_op=e1 live_op_detail=Spring"}},
        {[&](Analyst& a) { a.logBattlePassStage(make<InGameEventInfo>(InGameEventInfo{"bp1", "bp1"}), 3, true); },
            {"tasks_complete task_name=bp1.royal.3 task_internal_id=bp1.royal.3 task_items_required=merge"
             " task_type=bp1.royal task_order=3 task_completed_cnt=3 live_op=bp1 live_op_detail=bp1"}},
        {[&](Analyst& a) { a.logOfferState("o1", "p5:x", Analyst::OfferState::Conversion, OfferReferrer::SalePopUp); },
            {"Sale Purchase OfferID=o1 SKU=p5:x Status=purch Placement=SalePopUp"}},
        {[&](Analyst& a) { a.logOfferState("o1", "p5", Analyst::OfferState::ShowOffer, OfferReferrer::SalePopUp); },
            {"Sale Shown OfferID=o1 SKU=p5 Status=show Placement=SalePopUp"}},
        {[&](Analyst& a) { a.logSalePurchase("s1", "p5"); }, {"SalePurchase saleId=s1 purchaseId=p5"}},
        {[&](Analyst& a) { a.logBubbleAction(Analyst::BubbleAction::DropedOut, wood, BubbleUnlockType::RvOnly); },
            {"Bubble Action item=wood-chest:2 action=DropedOut type=RvOnly"}},
        {[&](Analyst& a) { a.logExtraObjectAction(Analyst::ExtraObjectAction::BuyOutClick, wood); },
            {"ExtraObject Action item=wood-chest:2 action=BuyOutClick"}},
        {[&](Analyst& a) { a.logFlyRvBonusAction(Analyst::FlyRvAction::Appear, {{"a:1", 2}, {"b:0", 7}}); },
            {"FlyRvObject Action amount=7 item=b:0 action=Appear"}},
        {[&](Analyst& a) { a.logExtraIslandAction(Analyst::ExtraIslandAction::BuyOutCanceled, "c1"); },
            {"ExtraIsland Action cloudId=c1 action=BuyOutCanceled"}},
        {[&](Analyst& a) { a.logNameChange("Bo"); }, {"change_name character_name=Bo character_type=player"}},
        {[&](Analyst& a) { a.logFriendRequestSend(friendInfo, "send-energy"); },
            {"friend_send_currency friend_userID=f1 friend_name=Ann friend_total=3 ask_currency_type=energy"
             " ask_currency_amt=1"}},
        {[&](Analyst& a) { a.logFriendRequestSend(friendInfo, "friend-request"); }, {}},
        {[&](Analyst& a) { a.logFriendAccepted(friendInfo); },
            {"friend_accepted friend_userID=f1 friend_name=Ann friend_total=3"}},
        {[&](Analyst& a) { a.logSocialInvite("menu"); },
            {"social_invite social_location_invited=menu social_service_used=native"}},
        {[&](Analyst& a) {
             // Both enumerator names go out as they are spelled, so renaming one would change the
             // event.
             a.logInviteFriendsAction(Analyst::InviteReferrer::Lives_Popup, Analyst::InviteType::Invite_Clicked);
         },
            {"Invite Friends Action referrer=Lives_Popup inviteType=Invite_Clicked"}},
        {[&](Analyst& a) { a.logSocialEvent(SocialAnalyticsEvents::VisitFriendFarm); },
            {"Social Event name=VisitFriendFarm"}},
        {[&](Analyst& a) { a.logRateGameAction(Analyst::RateType::Rate_Promt_Opened); },
            {"Rate Game Action rateType=Rate_Promt_Opened"}},
        {[&](Analyst& a) { a.logRewardedVideo(VideoAdAnalyticsEvent::Start, video); },
            {"Rewarded Video Start referrer=SkipTime",
                "rewarded_video rv_placement=SkipTime is_ad_view_fail=0 resource_quantity=0 live_op=e1"
                " live_op_detail=Spring"}},
        {[&](Analyst& a) { a.logRewardedVideo(VideoAdAnalyticsEvent::ImpressionInfo, video); }, {}},
        {[&](Analyst& a) { a.logInterstitialVideo(VideoAdAnalyticsEvent::Finish, interstitial); },
            {"interstitial_video is_ad_view_fail=0 placement=AdPurchase"}},
        {[&](Analyst& a) { a.logInterstitialVideo(VideoAdAnalyticsEvent::Start, interstitial); }, {}},
        {[&](Analyst& a) { a.logOpenGameStore(RefererCategory::Market, event); },
            {"store_view store_type=store store_prior_location=Market store_sku= live_op=e1 live_op_detail=Spring"}},
        {[&](Analyst& a) { a.logInventorySlotPurchase(5, 40, nullptr); },
            {"Inventory Upgrade newSlotsCount=5", "inventory_slot slot_cnt=5 slot_cost=40"}},
        {[&](Analyst& a) { a.logOpenScene("map"); }, {"Open Scene scene=map"}},
        {[&](Analyst& a) { a.logGrowUpEvent(Analyst::GrowUp::SecondPrice); }, {"Grow Up Event subaction=SecondPrice"}},
        {[&](Analyst& a) { a.logUserSegment("RVCap", "high"); }, {"user_segment segment_type=RVCap segment_id=high"}},
        {[&](Analyst& a) { a.logDailyBonusSpin(SpinCurrency::Free, 3); }, {}}, // before the log-in
        {[&](Analyst& a) { a.logSkipDialog("Hello!", "Mayor"); }, {}},
    };
    for (const Case& one : cases) {
        // The log-in never happens in this test, so these events must be ready without it, and
        // those marked as needing it must stay silent.
        one.report(manager());
        // Emptying the list after each case keeps a stray event from being blamed on the next one.
        EXPECT_EQ(take(), one.events);
    }
}

TEST_F(AnalyticsEvents, PassOnLevelsOnlyUpwards)
{
    // This report must leave no trace. If 5 were remembered, neither 3 nor 4 below would pass.
    Statistics2::logLevelUp(5); // nobody is known yet
    Statistics2::setPlayerContext({"p1", 2, 0});
    // Only a level above the last one passed on gets through: 3 goes, the second 3 and the 2 are
    // dropped, and 4 goes.
    for (const int level : {3, 3, 2, 4}) Statistics2::logLevelUp(level);
    EXPECT_EQ(take(), (Told{"[level 3]", "[level 4]"}));
}

TEST_F(AnalyticsEvents, BeginASessionWithItsDateAndTheDaysSinceTheFirst)
{
    // Eight days are past both the third and the seventh, so one log-in reports both marks.
    ageInDays(8);
    const Told first = logIn();
    // dayId counts the days since the Unix epoch and belongs to the date beside it; both rest on
    // the day at which the test clock stands.
    EXPECT_EQ(first,
        (Told{"d3_retained", "d7_retained", "Activity Date dayId=19858 date=2024-05-15 analyticsVersion=2",
            "game_open_balance"}));
    // The first log-in also sets the start from which the first level is timed.
    EXPECT_TRUE(statistics().lastLevelUp.isTimeSet());
    Analyst::relogin();
    // Two events instead of four: the two retention marks are not sent again.
    EXPECT_EQ(logIn().size(), 2u);
}

// It is kept for good, and a log-in without a time is followed by another one.
TEST_F(AnalyticsEvents, CountTheFirstLevelFromATimeThatIsKnown)
{
    BackendTimeManager::Instance()->markTimeAsInvalid();
    logIn();
    // Without a valid time the start stays open. A wrong one stored here would spoil the duration
    // of the first level.
    EXPECT_FALSE(statistics().lastLevelUp.isTimeSet());
    BackendTimeManager::Instance()->setBackendTime(Clock::utcMilliseconds());
    Analyst::relogin();
    logIn();
    EXPECT_TRUE(statistics().lastLevelUp.isTimeSet());
}

TEST_F(AnalyticsEvents, NameTheNotificationThatOpenedTheGameOnce)
{
    // Set before the log-in, which looks for the notification that opened the game.
    PushNotifications::openedFromPush().setValue(
        make<SinglePushInfo>(SinglePushInfo{{"v2", "", ""}, {"energy-full"}, 0, "17"}));
    // The name joins the notification's id and its version, "energy-full" and "v2". The event
    // comes before the usual ones.
    EXPECT_EQ(logIn().front(), "notification_open notification_id=energy-full notification_name=energy-full.v2");
    Analyst::relogin();
    // The notification is still set, but its number, 17, has been reported, so only the two usual
    // events remain.
    EXPECT_EQ(logIn().size(), 2u);
    EXPECT_TRUE(log.has("[DeltaDna] Push already reported 17"));
}

TEST_F(AnalyticsEvents, CountWhatThePlayerEarnsAndSpends)
{
    // Energy spent before the log-in is neither told nor counted: the total at the end does not
    // contain it.
    spendEnergy(100);
    EXPECT_EQ(take(), Told()); // before the log-in
    logIn();
    spendEnergy(100, GameEconomyType::Earned);
    spendEnergy(100);
    spendEnergy(40, GameEconomyType::Purchased);
    // Earned energy does not add to the sum, purchased energy does: 100 + 40 = 140.
    EXPECT_EQ(take().back(), "energy_140");
    spendEnergy(1);
    // At 141 there is no further mark, only the economy event. The resource and the live_op both
    // carry the table's name, "main".
    EXPECT_EQ(take(),
        Told{"game_economy resource_name=main.energy resource_quantity=1 source_type=consumed"
             " source_context=CreateItemOnBoard source_context_detail=wood live_op=table-main live_op_detail="});
    EXPECT_EQ(statistics().energySpent, 141);

    // One purchase is told in three ways: as a payment to the provider, as use of crystals, and as
    // an economy event.
    manager().logInnerCurrencyUsage(
        "bundle", nullptr, 120, PaymentCurrency::Crystals, {RefererCategory::Market, "m1"}, nullptr);
    EXPECT_EQ(take(),
        (Told{"[spent bundle 1 120 Crystals Market] referer=Market refererId=m1",
            "Crystals Usage referer=Market refererId=m1 crystals=120 productId=bundle",
            "game_economy resource_name=crystals resource_quantity=120 source_type=consumed source_context=Market"
            " source_context_detail=bundle"}));
    // Crystals have a total of their own, apart from the energy above.
    EXPECT_EQ(statistics().crystalsSpent, 120);
}

TEST_F(AnalyticsEvents, CountSpinsDialogsAndVideosOfTheDay)
{
    manager().saveUser(); // as when a video ends while a new log-in is still on its way
    // The fatal check ends the test here, since the rest relies on this record.
    ASSERT_TRUE(player->coreData->userInfo);
    logIn();
    manager().logDailyBonusSpin(SpinCurrency::Video, 3);
    EXPECT_EQ(take(), Told{"daily_bonus_spin spin_reward=3 spin_type=video daily_bonus_spin_cnt=1"});

    manager().logSkipDialog("Hello!", "Mayor");
    EXPECT_EQ(take(), Told{"dialogue_skip skip_text=Hello! skip_character=Mayor skip_cnt=1"});

    RewardedVideoAnalyticsParameters video;
    video.referrer.referrer = "DailyVideo";
    // Runs with totals of 4 and 5, on either side of the milestone.
    for (video.totalWatchedVideos = 4; video.totalWatchedVideos <= 5; ++video.totalWatchedVideos)
        manager().logRewardedVideo(VideoAdAnalyticsEvent::Finish, video);
    // Only the fifth video adds "watch_rewarded_5", and it comes between the two ordinary events.
    EXPECT_EQ(take(),
        (Told{"Rewarded Video Finish referrer=DailyVideo", "rewarded_video_complete rv_placement=DailyVideo",
            "Rewarded Video Finish referrer=DailyVideo", "watch_rewarded_5",
            "rewarded_video_complete rv_placement=DailyVideo"}));
    // Counts the two finishes reported today, not the total of 5 given in the parameters.
    EXPECT_EQ(manager().getTodayWatchedRewardedVideos(), 2);
    later(86'400);
    // The count falls to 0 with the new day, without another log-in.
    EXPECT_EQ(manager().getTodayWatchedRewardedVideos(), 0);
}

TEST_F(AnalyticsEvents, StopForGoodAfterAnImpossibleGrant)
{
    logIn();
    // The largest grant that is still believed; one crystal more, below, stops reporting.
    addCrystals(50'000);
    EXPECT_EQ(take().size(), 1u);
    addCrystals(50'001);
    // The grant that goes too far is not reported itself.
    EXPECT_EQ(take(), Told());
    Analyst::relogin();
    // A new log-in does not lift the stop, and even its usual events stay away.
    EXPECT_EQ(logIn(), Told());
    EXPECT_TRUE(Statistics2::doNotReport());
}

TEST_F(AnalyticsEvents, StopAfterTestPurchases)
{
    // Started before the purchase appears, so that it can hear of the player's update.
    PaymentsManager::Instance().init();
    logIn();
    // Shows that the log-in alone does not stop reporting, so the later change must come from the
    // purchase.
    EXPECT_FALSE(Statistics2::doNotReport());
    PaymentBriefInfo payment;
    payment.sandbox = true;
    player->coreData->transactions.push_back(payment);
    Api::Instance().notifyPlayerUpdated();
    // The update takes effect a little later, not within the call.
    wait(0.1);
    EXPECT_TRUE(Statistics2::doNotReport());
}

TEST_F(AnalyticsEvents, PointOutFirstAndBigPurchases)
{
    FullPriceList prices;
    // Dollar prices decide what counts as big, and the category of p5 is what the payment line
    // shows as 'coins'.
    prices.fromJSON(JSONObject(R"({"payments": [{"productId": "p5", "dollarPrice": 5, "benefit": {"category": "coins"}},
        {"productId": "p9", "dollarPrice": 9}, {"productId": "p10", "dollarPrice": 10}]})"));
    PricelistManager::Instance().setNewPriceList(prices);
    ageInDays(1.5);

    // Each purchase starts from a history of its own. Only earlier payments go into it; the one
    // being bought is passed to the manager and not added to the list.
    const auto buy = [&](const std::string& id, std::vector<int> earlierPrices) {
        player->coreData->transactions.clear();
        for (const int price : earlierPrices) {
            PaymentBriefInfo one;
            one.dollarPrice = price;
            player->coreData->transactions.push_back(one);
        }
        PaymentBriefInfo payment;
        payment.gameProductId = id;
        payment.storeProductId = "store." + id;
        manager().logRealMoneyPayment(
            payment, {id, InAppPrice{"4.90", "EUR"}, "t1"}, RefererCategory::Offer, "o1", nullptr);
        return take();
    };
    // With no history the index is 0 and the purchase is the first. The amount shown is the
    // store's own price and currency, not the dollar price. An age of a day and a half is told as
    // 2 days.
    EXPECT_EQ(buy("p5", {}),
        (Told{"[paid p5 4.90EUR 'coins'] referer=Offer refererId=o1 purchaseIndex=0 daysSinceInstall=2 fullId=p5",
            "First Purchase purchaseId=p5"}));
    // Neither the first nor big: 9 dollars, and 14 in total.
    EXPECT_EQ(buy("p9", {5}).size(), 1u);
    // 10 dollars is big, and the earlier 5 and 9 were not.
    EXPECT_EQ(buy("p10", {5, 9}).back(), "First Big Purchase purchaseId=p10");
    // Just as big, but an earlier payment of 10 has already been the first.
    EXPECT_EQ(buy("p10", {10}).size(), 1u);
    // The total counts too: 50 + 45 + 5 reaches 100 with this purchase.
    EXPECT_EQ(buy("p5", {50, 45}).back(), "Total Big Purchase purchaseId=p5");
    // The total was 100 before this purchase, so the mark is not passed a second time.
    EXPECT_EQ(buy("p5", {50, 50}).size(), 1u);
}

TEST(NewAnalyticsManagerTest, TellsHowMuchEnergyCameAndWentSinceTheLastTime)
{
    NewAnalyticsManager manager;
    manager.addEnergy(30);
    manager.addEnergy(5);
    manager.useEnergy(12);
    OrderedMap<std::string, int> data;
    manager.appendAdditionalData(data, {.energy = 60, .maxEnergy = 100, .workers = 2, .zones = 4});
    // The two additions are summed, 30 + 5, and the use of 12 is kept apart instead of being taken
    // off.
    EXPECT_EQ(data.at("energy_earned_since_last_event"), 35);
    EXPECT_EQ(data.at("energy_spent_since_last_event"), 12);
    // Appending uses the sums up. This call writes into the same map, and the earned energy of 35
    // is replaced by 0.
    manager.appendAdditionalData(data, {});
    EXPECT_EQ(data.at("energy_earned_since_last_event"), 0);
}

TEST(AccumulatedAnalyticsInfoTest, BeginsAnewWithEachLevel)
{
    AccumulatedAnalyticsInfo info(2);
    info.logLevelLose(2);
    info.logCoinsUsage(2, 20);
    info.logCoinsUsage(2, 10);
    StatisticsParameters parameters;
    info.appendLevelStatistics(2, parameters);
    // 20 + 10 coins and one loss. The text begins with a space because the name is empty.
    EXPECT_EQ(written("", &parameters), " loses=1 levelBoosters=0 startingBoosters=0 coinsSpent=30");
    // The first entry for level 3 drops what was gathered for level 2: coins stand at 50, not 80,
    // and losses at 0.
    info.logCoinsUsage(3, 50);
    EXPECT_EQ(info.toJSON().ToString(),
        R"({"level":3,"loses":0,"levelBoosters":0,"startingBoosters":0,"videoMoves2":0,"coins":50,"transactions":0})");
    // Level 2 had one loss, but its figures are gone once level 3 has begun.
    EXPECT_EQ(info.getLoses(2), 0);
}

}
}
