/*
 * Checks the rules of the passes on the manager itself: the points of a table event, the order of
 * the kinds, the hours of start and end, and the rewards of the stages. A test calls wake first,
 * which logs in and hands the manager the main table; changes to the remote config have to come
 * before it. Passes are then started, either by the manager's own choice or forced to a kind, and
 * the tests read the status and the counters that follow.
 */
#include "events/battle_pass/pass_test.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "economy/experience/experience_manager.h"
#include "events/battle_pass/i_battle_pass_event_factory.h"
#include "kit/reported_events.h"
#include "kit/table_controllers.h"

#include <set>

namespace quarrytide {

namespace {
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// The manager over an empty scene, where no flow steps in.
struct PassRules : PassTest {
    // Logs in a player whose main table has the given level, then starts the feature. The level is
    // asserted in between, because the manager's choices depend on it and a wrong one would make
    // later failures misleading. The doubled braces are how fmt writes a single brace.
    void wake(int playerLevel = 6)
    {
        logIn(fmt::format(
            R"({{"mergeData": {{"experienceInfos": [{{"tableId": "main", "level": {}}}]}}}})", playerLevel));
        ASSERT_EQ(ExperienceManager::Instance().mainExperienceLevel(), playerLevel);
        passes().initFeature(tableOf("main"));
    }

    // Sets the config lines with these keys to 1 and gives the changed config to the backend. It
    // searches the lines of each section; a key that isn't found changes nothing and raises no
    // error, so a misspelt one leaves its kind switched on.
    void switchOff(const std::set<std::string>& keys)
    {
        JSONObject changes;
        changes.set("remoteConfig", StandInSettings::read().remoteConfig);
        const JSONArray sections = changes.getObject("remoteConfig").getArray("entries");
        for (int section = 0; section < sections.Count(); ++section) {
            const JSONArray lines = sections.getObject(section).getArray("configLines");
            for (int line = 0; line < lines.Count(); ++line)
                if (keys.contains(lines.getObject(line).getString("key").value()))
                    lines.getObject(line).set("intValue", 1);
        }
        backend.local().configure(changes);
    }

    // Starts and stops passes one after another and returns their ids in order. The new pass is
    // dereferenced at once, so this needs a player for whom a pass can start.
    static std::vector<std::string> runPasses(int count)
    {
        std::vector<std::string> ids;
        while (std::ssize(ids) < count) {
            ids.push_back(passes().startNewBattlePass()->battlePassId());
            passes().stopActiveBattlePass();
        }
        return ids;
    }

    static const MergeItem* item(const char* key) { return ItemListBuilder::getItemBySerializationId(key); }
    static void mergeFive() { TableEventManager::Instance().fireEvent({TableEventType::ContentMerged, 5}); }
};

TEST_F(PassRules, EachKindHasItsOwnPoints)
{
    using enum TableEventType;
    wake();
    // For finished work the value is in milliseconds, and a point takes 5000 of them: 420'000 give
    // 84, 4999 give none. For merges it is the number of merged items, and for chests the item
    // decides as well.
    const struct {
        const char* kind;
        TableEventType type;
        int value;
        const char* item;
        int points;
    } cases[] = {
        {workers, BuildingFinish, 420'000, "", 84},
        {workers, MineReloaded, 4999, "", 0},
        {workers, MineReloaded, 10'000, "", 2},
        {workers, OrdersFinish, 420'000, "", 0},
        {orders, OrdersFinish, 60'000, "", 12},
        {orders, BuildingFinish, 60'000, "", 0},
        {chest, ContentMerged, 3, "wood-chest:2", 5},
        {chest, ContentMerged, 8, "wood-chest:1", 6},
        {chest, ContentMerged, 3, "wheat-crops:2", 0},
        {chest, ContentMerged, 3, "ingredient-chest:1", 0},
        {chest, ChestOpen, 0, "ingredient-chest:0", 0},
        {chest, ChestOpen, 0, "wood-chest:0", 10},
        {chest, ChestOpen, 1, "wood-chest:1", 30},
        {chest, ChestOpen, 2, "wood-chest:2", 100},
        {chest, ChestOpen, 1, "special-chest:1", 50},
        {chest, ChestOpen, 2, "special-chest:2", 0},
        {merge, ContentMerged, 3, "", 1},
        {merge, ContentMerged, 5, "", 2},
        {merge, ContentMerged, 8, "", 3},
        {merge, ContentMerged, 10, "", 4},
        {merge, ChestOpen, 5, "wood-chest:0", 0},
    };
    for (const auto& c : cases)
        EXPECT_EQ(passes().getOrCreateEvent(c.kind)->evaluatePoints({c.type, c.value, item(c.item), {}}), c.points)
            << c.kind << ' ' << enumName(c.type) << ' ' << c.value << ' ' << c.item;
}

TEST_F(PassRules, EveryKindGetsItsTurnAndNoneComesTwiceInARow)
{
    wake();
    const auto events = ReportedEvents::listen();
    const auto ids = runPasses(16);
    EXPECT_EQ(ids.front(), workers);
    // Sixteen passes are four rounds of four, and a round with a repeated kind would leave fewer
    // than four ids in the set.
    for (auto round = ids.begin(); round != ids.end(); round += 4) EXPECT_EQ(std::set(round, round + 4).size(), 4u);
    // The rounds alone would miss a kind that ends one round and begins the next.
    EXPECT_EQ(std::ranges::adjacent_find(ids), ids.end());
    EXPECT_THAT(events->lines, Contains(HasSubstr("live_op_start")));

    deliverActions();
    // Sixteen passes have ended, but the stored list holds just four entries.
    EXPECT_EQ(passes().battlePassInfo()->finishedEvents.size(), 4u);
}

TEST_F(PassRules, KindsThatAreSwitchedOffSitOut)
{
    // This comes before wake, so that the log-in already brings the changed config.
    switchOff({"disableChestBP", "disableMergeBP"});
    wake();
    // With two kinds left a repeat is allowed: the sixth, seventh and eighth pass are the same
    // kind.
    EXPECT_THAT(
        runPasses(9), ElementsAre(workers, orders, workers, workers, orders, workers, workers, workers, orders));

    // A forced start respects the switch too.
    passes().forceStartNewBattlePass(chest);
    EXPECT_FALSE(passes().isBattlePassActive());
}

TEST_F(PassRules, NoPassStartsBelowLevelSix)
{
    wake(5);
    EXPECT_FALSE(passes().startNewBattlePass());
}

TEST_F(PassRules, APassStartsAtTenLocalTimeAndCountsFromNoon)
{
    // In these zone strings the sign is reversed: JST-9 is nine hours ahead of UTC. The times lie
    // before ten, late in the evening and shortly before a change of the clocks.
    const struct {
        const char* zone;
        LocalTime morning;
    } cases[] = {
        {"JST-9", {2024, 5, 17, 8}}, {"PST8PDT,M3.2.0,M11.1.0", {2024, 6, 3, 23}},
        {"CET-1CEST,M3.5.0,M10.5.0/3", {2025, 3, 30, 1}}, // The clocks go forward an hour later.
    };
    for (const auto& [zone, now] : cases) {
        SCOPED_TRACE(zone);
        restart();
        setTimeZone(zone);
        setTime(now);
        wake();
        passes().forceStartNewBattlePass(merge);
        // The start is ten o'clock of the same day, whether that is still to come or long past. In
        // the last case the offset is one hour now but two at ten, so the start is 08:00 in UTC,
        // not 09:00.
        EXPECT_EQ(status().startTime.asDeviceTime(), Clock::toUtc({now.year, now.month, now.day, 10}));
        mergeFive();
        EXPECT_EQ(status().currentProgress, now.hour < 12 ? 0 : 2);

        // A pass ends four days after its start, at ten local time; 61 seconds later it is
        // 10:00:01. In the last case the day is 34, which has to carry over into the next month.
        setTime({now.year, now.month, now.day + 4, 9, 59});
        EXPECT_TRUE(passes().isBattlePassCharged());
        EXPECT_FALSE(passes().isBattlePassEnded());
        later(61);
        EXPECT_TRUE(passes().isBattlePassEnded());
    }
}

TEST_F(PassRules, StagesFollowThePoints)
{
    wake();
    passes().forceStartNewBattlePass(chest);
    // Stages count from 0 to 9, and -1 means that the first isn't reached. Points beyond the last
    // threshold stay at stage 9.
    for (const auto [progress, stage] : {std::pair{119, -1}, {120, 0}, {424, 0}, {3999, 8}, {4000, 9}, {9999, 9}})
        EXPECT_EQ(passes().getStageForProgress(progress), stage) << progress;
    EXPECT_FALSE(passes().activeBattlePass->getRewardInfo(10) || passes().activeBattlePass->getRewardInfo(-1));

    // 425 points reach stages 0 and 1, which makes two free rewards. The royal pass adds the royal
    // ones of the same two stages, so four are ready.
    passes().addProgress(425);
    EXPECT_EQ(passes().readyToTakeRewards.value(), 2);
    passes().setRoyalPassBought();
    EXPECT_EQ(passes().readyToTakeRewards.value(), 4);
    EXPECT_EQ(passes().giveNotClaimedRewards()->mergeItems.size(), 4u);
    // Once handed out, the rewards are gone, and a second call returns nothing.
    EXPECT_FALSE(passes().giveNotClaimedRewards());
    EXPECT_EQ(passes().readyToTakeRewards.value(), 0);
}

TEST_F(PassRules, TheSameKindStartsAfreshOnTheSameDay)
{
    wake();
    passes().forceStartNewBattlePass(merge);
    passes().addProgress(3120);
    deliverActions();
    passes().stopActiveBattlePass();
    // Both passes have the same kind and the same start at ten, so these two can't tell them
    // apart. The 3120 points of the first must not come back with the second.
    passes().forceStartNewBattlePass(merge);
    deliverActions();
    EXPECT_EQ(status().currentProgress, 0);
}

TEST_F(PassRules, NothingIsChargedOrEndedWhileTheTimeIsUnknown)
{
    wake();
    passes().forceStartNewBattlePass(merge);
    // While the loop is paused, both questions are answered with no, rather than from a guessed
    // time.
    FrameLoop::pause(true);
    EXPECT_FALSE(passes().isBattlePassCharged());
    EXPECT_FALSE(passes().isBattlePassEnded());
}
}

}
