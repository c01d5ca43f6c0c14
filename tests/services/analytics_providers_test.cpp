/*
 * Reports game events through Statistics2, mostly to one provider at a time, and compares what the
 * provider handed to its SDK with the expected texts. A test registers its provider with begin(),
 * reports events and drains the recorded calls with take(), so an expectation covers only what was
 * sent since the last take(). Launch, level and player come from the context that
 * setPlayerContext() leaves in Statistics2, and a launch of -1 in an expected text means that none
 * was set yet. The last test registers nine providers together and looks for private values in the
 * logs.
 */
#include "data/json/game_settings.h"
#include "data/storage/key_value.h"
#include "engine/device/social_network.h"
#include "engine/files/files.h"
#include "kit/game_test.h"
#include "services/analytics/analytics_log.h"
#include "services/analytics/game_config_analytics.h"
#include "services/bridge/sdk_callbacks.h"

namespace quarrytide {
namespace {

using Calls = std::vector<std::string>;

struct AnalyticsProviders : GameTest {
    // The transaction id has 70 characters, longer than DevToDev is given, so that cutting it
    // shows.
    const RealMoneyPayment payment{"guid", "p5", InAppPrice{"4.90", "EUR"}, "coins", std::string(70, 'x')};
    // The first 60 characters of the transaction id, as DevToDev must get it. Adjust, AppMetrica
    // and Kochava are expected to pass on all 70.
    const std::string cutId = std::string(60, 'x');

    AnalyticsProviders() { KeyValue::setPrefix("test"); }
    static Calls take() { return Analytics::current().takeCalls(); }
    // init() follows the registration, so a test that calls this for several providers runs init()
    // once after each of them.
    static void begin(Own<IStatisticsProvider> provider)
    {
        Statistics2::addProvider(std::move(provider));
        Statistics2::init();
    }
};

TEST_F(AnalyticsProviders, FirebaseAddsLaunchAndLevel)
{
    begin(Statistics2_Firebase::create());
    // The event name is turned into sale_shown, while the parameter name OfferID keeps its
    // capitals. Without a player context the launch is -1 and the level 0.
    StatisticsParameters parameters{{"OfferID", "o1"}};
    Statistics2::logEvent("Sale Shown", &parameters);
    EXPECT_EQ(take(), (Calls{"Firebase: init", "Firebase: logEvent event=sale_shown OfferID=o1 launch=-1 level=0"}));
    EXPECT_EQ(parameters.getValues().size(), 3u); // later providers see them as well

    Statistics2::setPlayerContext({"p1", 2, 0});
    // The second context brings the launch to 3 but no second setUserId: only p1 is announced.
    Statistics2::setPlayerContext({"p2", 3, 0});
    // The new level is remembered as well. The cancelled purchase below carries level=4 although
    // both contexts said 0.
    Statistics2::logLevelUp(4);
    Statistics2::logRealMoneyPaymentCancel(payment, {{"referer", "Offer"}});
    EXPECT_EQ(take(),
        (Calls{"Firebase: setUserId userId=p1", "Firebase: logEvent event=level_up level=4",
            "Firebase: logEvent event=purchase_canceled referer=Offer launch=3 level=4 productId=p5 category=coins"
            " price=4.90EUR"}));
}

TEST_F(AnalyticsProviders, FacebookWaitsForItsNetwork)
{
    begin(Statistics2_Facebook::create());
    // An event that comes before the network is ready is dropped with a log line, not kept for
    // later: "early" is missing from the calls below.
    Statistics2::logEvent("early");
    EXPECT_TRUE(log.has("Trying to send FB events while SDK is not ready"));
    forget(SocialNetwork::current().initialize());
    // The network needs frames to finish initializing, and only then is the provider told that it
    // is ready.
    step(2);
    Statistics2_Facebook::onSdkReady();
    // The activation event carries launch=2 and level=5 from this context, so it cannot go out on
    // onSdkReady() alone.
    Statistics2::setPlayerContext({"p1", 2, 5});

    StatisticsParameters parameters{{"coinsSpent", 30}};
    // A number here becomes valueToSum=30. A text cannot be summed: the event is still sent, but
    // without that value, and the log names the type. In both events the level 4 of the win takes
    // precedence over the 5 of the context.
    parameters.accumulatedValue = 30;
    Statistics2::logLevelWin(4, &parameters);
    parameters.accumulatedValue = "much";
    Statistics2::logLevelWin(4, &parameters);
    EXPECT_TRUE(log.has("Can't sum value of type String"));
    EXPECT_EQ(take(),
        (Calls{"SocialNetwork: fb_mobile_activate_app launch=2 level=5 fb_level=5",
            "SocialNetwork: Level Win level=4 fb_level=4 coinsSpent=30 launch=2 valueToSum=30",
            "SocialNetwork: Level Win level=4 fb_level=4 coinsSpent=30 launch=2"}));

    // One payment makes two calls: the game's own event with the price as valueToSum, and the
    // network's purchase with amount and currency. The price text "4.90" is sent as the number
    // 4.9.
    Statistics2::logRealMoneyPayment(payment, {});
    EXPECT_EQ(take(),
        (Calls{"SocialNetwork: Purchase Finished fb_content_id=p5 fb_currency=EUR fb_content_type=coins category=coins"
               " launch=2 level=5 fb_level=5 valueToSum=4.9",
            "SocialNetwork: Purchase fb_content_id=p5 fb_currency=EUR fb_content_type=coins category=coins launch=2"
            " level=5 fb_level=5 amount=4.9 currency=EUR"}));
}

TEST_F(AnalyticsProviders, DevToDevKnowsWhoPlayedBefore)
{
    // An id left by an earlier run. The SDK must first hear that p0 becomes p1, then be
    // initialized, and then get the data of p1. Repeating the same context adds no call.
    KeyValue::writeString("devtodevId", "p0");
    begin(Statistics2_DevToDev::create({"app", "secret"}));
    Statistics2::setPlayerContext({"p1", 2, 0});
    Statistics2::setPlayerContext({"p1", 2, 0});
    EXPECT_EQ(take(),
        (Calls{"DevToDev: InitialUserData userId=p0 newUserId=p1 level=0",
            "DevToDev: Initialize appId=app appSecret=secret", "DevToDev: InitialUserData userId=p1 level=0"}));
    // The stored id moves on to p1, so the change from p0 is not announced again at the next
    // start.
    EXPECT_EQ(KeyValue::readString("devtodevId"), "p1");

    // The tutorial is framed by marks: -1 goes out ahead of the first step and -2 at its
    // completion.
    Statistics2::logFirstSessionStep(1, "OpenGame", -1);
    Statistics2::logFirstSessionFinish(FirstSessionFinishReason::Completed, 62, "end");
    // A level given with the payment wins over the 0 of the context, hence level=9.
    Statistics2::logRealMoneyPayment(payment, {{"level", 9}});
    EXPECT_EQ(take(),
        (Calls{"DevToDev: Tutorial step=-1",
            "DevToDev: Tutorial event=First Session Step step=1 launch=2 stepId=1 stepName=OpenGame stepDuration=-1",
            "DevToDev: Tutorial step=-2",
            "DevToDev: RealPayment transaction=" + cutId
                + " price=4.90EUR productId=p5 currency=EUR event=Purchase Finished launch=2 level=9 category=coins"}));
}

TEST_F(AnalyticsProviders, DevToDevFollowsAShareOfThePlayers)
{
    // The share of 0.3 puts the border at 30 of 100: a player in segment 29 is followed, one in 31
    // leaves no call. The provider is used directly, without Statistics2.
    for (const auto& [segment, follows] : {std::pair{29, true}, {31, false}}) {
        KeyValue::writeInt("Statistics2.DevToDev.segment", segment);
        const auto provider = Statistics2_DevToDev::create({"app", "secret", 0.3f});
        provider->logAhaMoment();
        EXPECT_EQ(!take().empty(), follows) << segment;
    }
}

TEST_F(AnalyticsProviders, DevToDevAnswersWithThePushToken)
{
    VeltroSdk::init();
    SdkCallbacks::init();
    std::string token;
    // The answer comes later, so the token is still empty right after the call. The callback
    // writes to a local by reference, which is why the test must wait for it before it ends.
    Statistics2_DevToDev::setPushTokenCallback(
        true, [&](bool success, const std::string& received) { token = success ? received : "none"; });
    EXPECT_EQ(token, "");
    EXPECT_TRUE(waitUntil([&] { return !token.empty(); }));
    EXPECT_EQ(token, "local");
    // The token goes to the callback but must not be written to the log.
    EXPECT_FALSE(log.has("Receive push token: local"));
}

TEST_F(AnalyticsProviders, AdjustHearsOnlyOfEventsWithAToken)
{
    begin(Statistics2_Adjust::create(GameConfigAnalytics::adjustConfig()));
    // Drops the calls made at the start, so that the next expectations hold events alone.
    take();
    // Neither name has a token in the configuration, so nothing is sent, whether the event comes
    // through Statistics2 or directly.
    Statistics2::logEvent("d3_retained");
    Statistics2_Adjust::logDirectEvent("energy_140", {});
    EXPECT_EQ(take(), Calls());
    // The configuration maps this name to local6, and the SDK gets the token in place of the name.
    Statistics2_Adjust::logDirectEvent("purchase_failed", {{"SKU", "p5"}});
    Statistics2::logRealMoneyPayment(payment, {});
    EXPECT_EQ(take(),
        (Calls{"Adjust: Event token=local6 SKU=p5",
            "Adjust: RealPayment token=local7 transaction=" + payment.storeTransactionId
                + " price=4.9 productId=p5 currency=EUR"}));
}

TEST_F(AnalyticsProviders, ByteBrewTakesParametersAsOneText)
{
    begin(Statistics2_ByteBrew::create({}));
    take();
    // A flow point gets the launch and an id joined from category and name: "shop" and "open" give
    // shop-open. The plain event "something" gets no launch.
    Statistics2::logFlowPoint("shop", "open");
    // An event without parameters is not passed on at all.
    Statistics2::logEvent("nothing");
    Statistics2::logEvent("something", {{"a", 1}});
    // A first-session step is sent as progression: the name becomes the environment, the id the
    // stage and the duration the value.
    Statistics2::logFirstSessionStep(2, "MergeMayor", 300);
    EXPECT_EQ(take(),
        (Calls{"ByteBrew: FlowPoint parameters=launch=-1;category=shop;name=open;id=shop-open;",
            "ByteBrew: something parameters=a=1;",
            "ByteBrew: Progression type=Started environment=MergeMayor stage=2 value=300"}));
}

TEST_F(AnalyticsProviders, AppMetricaReportsEachPurchaseOnce)
{
    const auto start = [] {
        // The writer adds build=7 to the ordinary events, but the RealPayment call goes out
        // without it.
        begin(Statistics2_AppMetrica::create(
            {.apiKey = "key", .extraDataWriter = [](StatisticsParameters& extra) { extra.setInt("build", 7); }}));
    };
    start();
    // The same transaction is reported twice, yet only one RealPayment and one payment_succeed may
    // come of it.
    for (int i = 0; i < 2; ++i) Statistics2::logRealMoneyPayment(payment, {{"referer", "Offer"}});
    const std::string id = payment.storeTransactionId;
    EXPECT_EQ(take(),
        (Calls{"AppMetrica: Init apiKey=key",
            "AppMetrica: RealPayment event=Purchase transaction=" + id
                + " category=coins price=4.9 productId=p5 currency=EUR",
            "AppMetrica: Event event=payment_succeed referer=Offer inapp_id=p5 currency=EUR price=4.90"
            " price_full=4.90EUR inapp_type=coins transaction="
                + id + " build=7"}));

    restart();
    // The fixture's constructor does not run again after restart(), so the prefix has to be set
    // here for the stored transactions to be found. They keep the payment from being reported a
    // second time in the new run.
    KeyValue::setPrefix("test");
    start();
    take();
    Statistics2::logRealMoneyPayment(payment, {});
    EXPECT_EQ(take(), Calls());
    Statistics2::logFirstSessionStep(2, "MergeMayor", 300);
    EXPECT_EQ(
        take(), Calls{"AppMetrica: Event event=tutorial step_number=2 step=2_MergeMayor step_duration=300 build=7"});
}

TEST_F(AnalyticsProviders, KochavaHearsOnlyOfEventsThatItKnows)
{
    // The list limits plain events only: "unknown" is dropped, while the level win and the payment
    // are sent without being listed.
    begin(Statistics2_Kochava::create({.appToken = "token", .events = {"known"}}));
    Statistics2::logEvent("unknown");
    Statistics2::logEvent("known", {{"a", 1}});
    Statistics2::logLevelWin(3);
    Statistics2::logRealMoneyPayment(payment, {});
    EXPECT_EQ(take(),
        (Calls{"Kochava: Init appToken=token isDebug=false", "Kochava: Event event=known a=1",
            "Kochava: Event event=Level Win level=3",
            "Kochava: RealPayment event=Purchase transaction=" + payment.storeTransactionId
                + " price=4.9 productId=p5 currency=EUR"}));
}

TEST_F(AnalyticsProviders, TheEnginesOwnPadsLevels)
{
    begin(Statistics2_EngineAnalytics::create());
    Statistics2::setPlayerContext({"p1", 2, 0});
    // Levels are filled up to four digits, 123 to 0123, and the later payment carries the level in
    // the same form.
    Statistics2::logLevelUp(123);
    Statistics2::logRealMoneyPayment(payment, {});
    EXPECT_EQ(take(),
        (Calls{"Engine: LevelUp level=0123", "Engine: Payment.Success category=coins productId=p5 level=0123"}));
}

TEST_F(AnalyticsProviders, NoLogShowsWhoThePlayerIs)
{
    // The log starts before any provider exists, so that what they write while starting is checked
    // too.
    AnalyticsLog::start();
    // Without a ready network the Facebook provider would drop its events, and the search for
    // secrets would prove nothing about them.
    forget(SocialNetwork::current().initialize());
    step(2);
    Statistics2_Facebook::onSdkReady();
    // Ids of an earlier player are read at the start and could leak just like the present one.
    KeyValue::writeString("ByteBrewId", "earlier-player");
    KeyValue::writeString("devtodevId", "earlier-player");
    for (const auto& provider : {Statistics2_Log::create(), Statistics2_Facebook::create(),
             Statistics2_DevToDev::create({"private-app", "private-secret"}),
             Statistics2_Adjust::create({.isDebug = true, .appToken = "private-token"}),
             Statistics2_ByteBrew::create({true, "private-game", "private-key"}), Statistics2_EngineAnalytics::create(),
             Statistics2_Firebase::create(), Statistics2_AppMetrica::create({"private-key", true}),
             Statistics2_Kochava::create({true, "private-token", {"change_name"}})})
        begin(provider);
    Statistics2::setPlayerContext({"private-player", 2, 0});
    // The masking goes by parameter: the character's name becomes ***, its type stays readable.
    Statistics2::logEvent("change_name", {{"character_name", "Roberta"}, {"character_type", "player"}});
    Statistics2::logEvent("friend_accepted", {{"friend_userID", "private-friend"}, {"friend_name", "Roberta"}});
    step(2);

    const std::string events = *Files::read(Files::persistentFolder() + "/events.log");
    EXPECT_THAT(events,
        testing::HasSubstr("2024-05-15 12:00:00  Firebase: logEvent  event=change_name"
                           "  character_name=***  character_type=player"));
    // Of a user id only the last four characters are kept, enough to tell players apart:
    // "private-player" ends as "...ayer".
    EXPECT_THAT(events, testing::HasSubstr("Firebase: setUserId  userId=...ayer\n"));
    // The private test values begin with "private-", so one search finds any of them. Both the
    // events file and the game's log are searched.
    for (const char* secret : {"private-", "earlier-player", "Roberta"}) {
        EXPECT_THAT(events, testing::Not(testing::HasSubstr(secret)));
        EXPECT_FALSE(log.has(secret)) << secret;
    }
    EXPECT_TRUE(log.has("logEvent change_name\tcharacter_name=(string)***"));
}

}
}
