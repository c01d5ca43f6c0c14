/*
 * Feeds JSON configuration packages into RemoteConfigManager and reads them back through the
 * static RemoteConfig getters. The configuration tests go through start, which restarts the game,
 * installs a package, waits for the A/B tests to be set up and returns what the runner heard. What
 * one start stores is found by the next within the same test, so the order of the starts matters.
 * The last test leaves the configuration aside and checks that TrellisAnalytics keeps its counters
 * apart by player id.
 */
#include "backend/config/game_features.h"
#include "backend/config/remote_config.h"
#include "backend/config/remote_config_manager.h"
#include "backend/config/trellis_analytics.h"
#include "data/storage/secured_key_value.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

// The backend tunes the game and tries out variants of it.
struct Configured : GameTest {
    struct Runner : IRemoteAbTestRunner {
        bool isNew = true;
        std::vector<std::string> heard;
        bool isNewPlayer() override { return isNew; }
        void onNewTestStart(const RemoteAbTest& test, const std::string& variantId) override
        {
            heard.push_back("start " + test.testId + ' ' + variantId);
        }
        void onTestContinue(const RemoteAbTest& test, const std::string& variantId) override
        {
            heard.push_back("continue " + test.testId + ' ' + variantId);
        }
    };

    Configured() { beginPlaying(); }
    void beginPlaying()
    {
        // The same prefix and player name are set again after each restart, so a later start reads
        // what an earlier one stored.
        KeyValue::setPrefix("test");
        SecuredKeyValue::init("player");
    }

    // A new start of the game, whose log-in brings this configuration.
    std::vector<std::string> start(const std::string& tests, bool isNewPlayer = true)
    {
        restart();
        beginPlaying();
        // These base values stay the same for each start; only the test section differs. The zeros
        // in "free" and "step[1]" are there for the edge cases in ValuesHaveDefaults.
        const JSONObject json(R"({"entries":[{"key":"shop","configLines":[
            {"key":"price","dataType":1,"intValue":5},{"key":"rate","dataType":3,"intValue":1500},
            {"key":"free","dataType":1,"intValue":0},{"key":"title","dataType":2,"stringValue":"a,,b"},
            {"key":"step[0]","dataType":1,"intValue":5},{"key":"step[1]","dataType":1,"intValue":0},
            {"key":"step[2]","dataType":1,"intValue":7}]}],)"
            + tests + "}");
        // The package has to be in place before initAbTests, which works on the tests it carries.
        config().setRemoteConfig(json.read<RemoteConfigPackage>());
        const auto runner = std::make_shared<Runner>();
        runner->isNew = isNewPlayer;
        const Task<> ready = config().initAbTests(runner);
        // The runner is told of tests while this task runs, so its list is complete only once the
        // task is done.
        EXPECT_TRUE(waitUntil([&] { return ready.done(); }));
        return runner->heard;
    }
    static RemoteConfigManager& config() { return RemoteConfigManager::Instance(); }
    static int price() { return RemoteConfig::getInt("shop", "price", 1); }
};

TEST_F(Configured, ValuesHaveDefaults)
{
    start(R"("activeTests":[])");
    EXPECT_EQ(price(), 5);
    // A value of dataType 3 is written in thousandths: 1500 reads as 1.5.
    EXPECT_EQ(RemoteConfig::getFloat("shop", "rate", 1), 1.5f);
    // An integer of zero gives way to the default, yet the same entry reads as false below without
    // an error.
    EXPECT_EQ(RemoteConfig::getInt("shop", "free", 9), 9);
    EXPECT_FALSE(RemoteConfig::getBool("shop", "free"));
    EXPECT_TRUE(RemoteConfig::getBool("shop", "price"));
    // The array ends at the first zero, so the 7 in step[2] is never reached.
    EXPECT_THAT(RemoteConfig::getIntEntryArray("shop", "step"), testing::ElementsAre(5));
    EXPECT_THAT(RemoteConfig::readStringCommaSeparatedArray("shop", "title"), testing::ElementsAre("a", "", "b"));
    EXPECT_TRUE(log.errors().empty());

    // Each of the next three reads misses and logs one error. A value of another type counts as
    // missing, just like an unknown key.
    expectError("[Remote config] Missing ");
    EXPECT_EQ(RemoteConfig::getInt("shop", "rate", 7), 7); // of another type
    EXPECT_EQ(RemoteConfig::getString("market", "title", "none"), "none");
    EXPECT_EQ(GameFeatures::dailyObjectivesFeature(), 1);
    EXPECT_EQ(log.errors().size(), 3u);
    EXPECT_TRUE(log.has("[Remote config] Missing market/title"));
}

TEST_F(Configured, APlayerKeepsTheVariantOfATest)
{
    // The last brace closes the test object that the lambda below opens.
    const std::string variants = R"("variants":[{"variantId":"dear","entries":[{"key":"shop","configLines":[
        {"key":"price","dataType":1,"intValue":50},{"key":"rate","dataType":2,"stringValue":"high"}]}]}]})";
    const auto test = [&](const char* id, int audience, int percent) {
        return R"({"testId":")" + std::string(id) + R"(","audience":)" + std::to_string(audience) + R"(,"maxAudience":)"
            + std::to_string(percent) + ',' + variants;
    };
    const std::string prices = test("prices", 1, 100);
    // Nobody joins here: "prices" has audience 1 and this player isn't new, while "off" has a
    // maxAudience of 0.
    EXPECT_THAT(start(R"("activeTests":[)" + prices + ',' + test("off", 2, 0) + ']', false), testing::IsEmpty());
    EXPECT_EQ(price(), 5);

    // Joining reports a start and, within the same log-in, a continue as well.
    EXPECT_THAT(
        start(R"("activeTests":[)" + prices + ']'), testing::ElementsAre("start prices dear", "continue prices dear"));
    EXPECT_EQ(price(), 50);
    EXPECT_EQ(RemoteConfig::getFloat("shop", "rate", 1), 1.5f); // a text takes no number's place
    // Once joined, the player keeps the variant although they are no longer new.
    EXPECT_THAT(start(R"("activeTests":[)" + prices + ']', false), testing::ElementsAre("continue prices dear"));
    EXPECT_EQ(price(), 50);

    start(R"("finishedTests":["prices"],"activeTests":[])");
    EXPECT_THAT(config().getActiveTests(), testing::IsEmpty());
    EXPECT_EQ(price(), 5);
}

TEST_F(Configured, ARolloutReachesEachPlayerAtANumberOfTheirOwn)
{
    const auto rollOut = [&](int percent) {
        start(R"("activeTests":[{"testId":"new-shop","audience":3,"maxAudience":)" + std::to_string(percent)
            + R"(,"variants":[{"variantId":"all","entries":[{"key":"shop","configLines":[
                {"key":"price","dataType":1,"intValue":50}]}]}]}]})");
        return config().getStagedRollouts().at(0).rolloutSegment;
    };
    const int number = rollOut(100);
    EXPECT_EQ(price(), 50);
    // The limit is inclusive. With a number of 40, a rollout of 39 leaves the player out and one
    // of 40 takes them in, while the number itself stays the same over restarts.
    EXPECT_EQ(rollOut(number - 1), number);
    EXPECT_EQ(price(), 5);
    EXPECT_EQ(rollOut(number), number);
    EXPECT_EQ(price(), 50);
}

TEST_F(Configured, CountersBelongToOnePlayer)
{
    struct Game : ITrellisGameApi {
        std::string player;
        Ref<IGameScene> activeScene() const override { return {}; }
        Ref<ISubjectContext> context() const override { return {}; }
        std::string playerId() const override { return player; }
    };
    // Initialises the analytics for the given player and returns that player's "videos", which is
    // 0 if it was never set.
    const auto play = [&](const char* player) {
        const auto game = make<Game>();
        game->player = player;
        const Task<> ready = TrellisAnalytics::Instance().init(game);
        EXPECT_TRUE(waitUntil([&] { return ready.done(); }));
        return TrellisAnalytics::Instance().getIntDataKey("videos");
    };
    EXPECT_EQ(play("anna"), 0);
    TrellisAnalytics::Instance().setDataKey("videos", 3);
    TrellisAnalytics::Instance().setDataKey("days", 1);
    step(2);
    EXPECT_EQ(play("ben"), 0);
    EXPECT_EQ(play("anna"), 3);
    // This reads the counters of whoever was initialised last, here anna again.
    EXPECT_EQ(TrellisAnalytics::Instance().getIntDataKey("days"), 1);
}

}
}
