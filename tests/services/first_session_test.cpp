/*
 * Checks the numbered milestones of a player's first session. FirstSession passes them to
 * Statistics2, where a small provider writes each one down as text, and takeSteps() returns and
 * empties that list. Progress is stored, so it outlasts restart(), while the provider has to be
 * registered anew by start().
 */
#include "board/model/items_list.h"
#include "data/time/backend_time_manager.h"
#include "kit/game_test.h"
#include "services/analytics/first_session_event.h"
#include "services/analytics/statistics2.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

struct FirstSessionTest : GameTest {
    struct Steps : IStatisticsProvider {
        std::vector<std::string> told;
        void logFirstSessionStep(int id, const std::string& name, int64_t duration) override
        {
            told.push_back(fmt::format("{} {} {}", id, name, duration));
        }
        void logFirstSessionFinish(FirstSessionFinishReason reason, int id, const std::string& title) override
        {
            told.push_back(fmt::format("{} {} {}", enumName(reason), id, title));
        }
    };
    // The test keeps its own handle on the registered provider to read what it was told.
    Own<Steps> provider;

    FirstSessionTest() { start(); }
    // Also called after restart(). It makes a new provider, so the steps of the run before are no
    // longer in the list.
    void start()
    {
        BackendTimeManager::startWithoutBackend();
        provider = make<Steps>();
        Statistics2::addProvider(provider);
        FirstSession::init();
    }
    std::vector<std::string> takeSteps() { return std::exchange(provider->told, {}); }
};

using Told = std::vector<std::string>;

TEST_F(FirstSessionTest, ReportsEachMilestoneOnceAndThoseBeforeItAsSkipped)
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::OpenGame);
    // The duration is in milliseconds and kept to tenths of a second: 12.345 seconds give 12300.
    // The very first step has none before it to measure from and reports -1.
    later(12.345);
    FirstSession::logFirstSessionStep(FirstSessionEvent::MergeMayor);
    EXPECT_EQ(takeSteps(), (Told{"1 OpenGame -1", "2 merge_mayor_tier_1 12300"}));

    // Going from 2 to 5 reports 3 and 4 as skipped. Milestone 5 has no duration either, as the one
    // before it was not really reached.
    FirstSession::logFirstSessionStep(FirstSessionEvent::merge_crops_tier_3);
    EXPECT_EQ(takeSteps(), (Told{"3 SkippedTo_5 -1", "4 SkippedTo_5 -1", "5 merge_crops_tier_3 -1"}));
    // This one lies before 5 and counts as passed, and 5 itself was already told, so both stay
    // silent.
    FirstSession::logFirstSessionStep(FirstSessionEvent::merge_crops_tier_1);
    FirstSession::logFirstSessionStep(FirstSessionEvent::merge_crops_tier_3);
    EXPECT_EQ(takeSteps(), Told());
}

TEST_F(FirstSessionTest, GoesOnAfterARestartAndEndsWithTheLastMilestone)
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::merge_x5);
    restart();
    start();
    // Already covered by the progress from before the restart, so it is silent. The next milestone
    // is 17 and comes without skipped steps, which shows that the stored progress had reached 16.
    FirstSession::logFirstSessionStep(FirstSessionEvent::make_order);
    FirstSession::logFirstSessionStep(FirstSessionEvent::destroy_source_lvl_2);
    EXPECT_EQ(takeSteps(), Told{"17 destroy_source_lvl_2 -1"});

    FirstSession::logFirstSessionStep(FirstSessionEvent::destroy_source_lvl_3);
    const Told steps = takeSteps();
    // 44 skipped steps, the milestone 62 itself and the line for the finish make 46.
    ASSERT_EQ(steps.size(), 46u); // 18 to 61 were skipped
    EXPECT_EQ(steps.back(), "Completed 62 destroy_source_lvl_3");
    EXPECT_TRUE(FirstSession::isFirstSessionFinished());
}

TEST_F(FirstSessionTest, FollowsExperienceAndDiscoveries)
{
    // Runs a report and returns the id of the last step told. Skipped steps are told first, so the
    // last is the milestone itself. Taking two characters works for ids from 10 to 99.
    const auto idAfter = [&](auto report) {
        report();
        const Told steps = takeSteps();
        return steps.empty() ? std::string() : steps.back().substr(0, 2);
    };
    const auto item = [](const char* group, int level) {
        // Captures by copy, because the returned lambda outlives the parameters of this one.
        return [=] { FirstSessionEvent::shouldReportItem(*ItemListBuilder::getItem(group, level)); };
    };
    EXPECT_EQ(idAfter(item("doctor-hero", 2)), "");
    EXPECT_EQ(idAfter(item("doctor-hero", 3)), "34");
    EXPECT_EQ(idAfter(item("strawberry-crops", 1)), "");
    // For this group the first level brings nothing and the highest one counts. It is asked from
    // the group, so the test holds if levels are added.
    const int top = ItemListBuilder::getGroup("strawberry-crops")->getMaxLevel();
    EXPECT_EQ(idAfter(item("strawberry-crops", top)), "39");

    // The checks must go upwards, 34, 39, 51, 57, since a milestone below the highest one reached
    // stays silent.
    const auto experience = [](int amount) { return [=] { FirstSessionEvent::shouldReportExperience(amount); }; };
    EXPECT_EQ(idAfter(experience(762)), "");
    EXPECT_EQ(idAfter(experience(800)), "51");
    EXPECT_EQ(idAfter(experience(1300)), "57");
    EXPECT_EQ(idAfter(experience(900)), ""); // was skipped
    EXPECT_EQ(idAfter(experience(2001)), "");
}

}
}
