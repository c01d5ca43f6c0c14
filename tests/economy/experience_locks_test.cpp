/*
 * Checks how map zones are unlocked: by level, population, a hero or other zones, or by a purchase
 * that skips the conditions. Some tests build a controller from a handful of invented zones with
 * lay(), while the island test takes the main map's controller from its manager. Both kinds use
 * the main table's experience and population, so changing either one moves zones between locked
 * and ready. Login comes first in each test, because the controllers passed on work with the
 * player's data.
 */
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/economy_test.h"
#include "economy/experience/experience_lock_controller.h"
#include "economy/experience/experience_lock_manager.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "features/population/population_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct FogLocks : EconomyTest {
    Own<IExperienceLockController> locks;

    static IPopulationController& population()
    {
        return *PopulationManager::Instance().getOrCreatePopulationController("main", {});
    }
    // Builds the controller directly instead of asking the manager, so the zones are just those
    // given. Its group id "test" is what the save action carries. The controller receives plain
    // pointers to experience and population, which have to outlive it.
    void lay(std::vector<ExperienceLockInfo> zones)
    {
        locks = make<ExperienceLockController>("test", std::move(zones));
        locks->init({&experience(), &population(), {}, &MergeApi::ManagersContext()});
    }
    static Own<IExperienceLockController> locksOfTheMainMap()
    {
        const auto table = MergeTablesManager::Instance().getOrCreateTableController("main");
        return ExperienceLockManager::Instance().getOrCreateExperienceLockController(
            "main", table, &experience(), {}, &population());
    }
    static TableCloudInfo zone(const std::string& id)
    {
        TableCloudInfo cloud;
        cloud.cloudId = id;
        return cloud;
    }
};

TEST_F(FogLocks, AZoneOpensWhenAllItsConditionsHoldAndCostsItsPopulation)
{
    logIn();
    // At level 1 without population just "a" is ready. "b" waits for level 2, and "c" for 10
    // population and for both other zones.
    lay({{.lockId = "a"}, {.lockId = "b", .minExperienceLevel = 2},
        {.lockId = "c", .minPopulationCount = 10, .connectedClouds = {"a", "b"}}});
    EXPECT_THAT(locks->readyToBeUnlocked().value(), ElementsAre("a"));
    EXPECT_FALSE(locks->unlock("b"));
    EXPECT_FALSE(locks->unlock("unknown"));

    EXPECT_TRUE(locks->unlock(locks->readyToBeUnlocked().value().front()));
    EXPECT_FALSE(locks->unlock("a"));
    // Population now covers "c", but it stays out of the ready list until "b" is open.
    population().increasePopulation(12);
    gainExperience(10);
    EXPECT_THAT(locks->readyToBeUnlocked().value(), ElementsAre("b"));
    EXPECT_EQ(locks->currentCloud().value(), "b");
    EXPECT_EQ(locks->nextCloud().value(), "c");

    // "c" is the last zone left, so it is the current and the next one at once instead of the next
    // one being empty.
    locks->unlock("b");
    EXPECT_EQ(locks->currentCloud().value(), "c");
    EXPECT_EQ(locks->nextCloud().value(), "c");
    takeChanges();
    // The price is the 10 that the zone asks for, not the 12 the player has. It is taken before
    // the save, which lists all open zones and not just the new one.
    EXPECT_TRUE(locks->unlock("c"));
    EXPECT_THAT(takeChanges(),
        ElementsAre(R"(economics.balances.subtract {"amount": 10, "currency": "population.main"})",
            R"(merge.experience-lock.save {"experienceLock": {"groupId": "test", "unlockedLocks": ["a", "b", "c"]}})"));
    EXPECT_THAT(locks->lockedLocks().value(), IsEmpty());
}

TEST_F(FogLocks, EachZoneIsShownByWhatItStillNeeds)
{
    logIn();
    lay({{.lockId = "near", .minPopulationCount = 1}, {.lockId = "far", .minExperienceLevel = 9},
        {.lockId = "guarded", .connectedHero = ItemListBuilder::getItem("wheat-crops", 0)}, {.lockId = "open"},
        {.lockId = "island", .isExtraIsland = true}});
    locks->unlock("open");
    // The results point to these objects, so they have to live as long as the map returned below.
    const auto near = zone("near"), far = zone("far"), guarded = zone("guarded"), open = zone("open"),
               island = zone("island");
    using Shown = CloudInfoParameters;
    using State = CloudInfoState;
    using enum LockStatus;

    // In the expected values the third field follows the level and the fourth the hero: "far"
    // lacks its level, while "guarded" meets the level but lacks its hero. "open" is passed in too
    // and left out of the result because it is unlocked.
    const auto shown = locks->getCloudParameters(near, &far, {&island}, {&guarded, &open});
    EXPECT_EQ(
        shown.at("near"), (Shown{State::Population, LockedCloudState::None, Hide, Hide, CloudState::Light, &near}));
    EXPECT_EQ(shown.at("far"), (Shown{State::Locks, LockedCloudState::Grey, Locked, Hide, CloudState::Heavy, &far}));
    EXPECT_EQ(shown.at("guarded"),
        (Shown{State::Locks, LockedCloudState::Grey, Unlocked, Locked, CloudState::Heavy, &guarded}));
    EXPECT_EQ(shown.at("island"),
        (Shown{State::UnlockExtraIsland, LockedCloudState::None, Hide, Hide, CloudState::Light, &island}));
    EXPECT_FALSE(shown.contains("open"));

    // One unit was all that "near" needed, so it now offers its button. Passed as the first zone,
    // "guarded" turns from grey to golden.
    population().increasePopulation(1);
    EXPECT_EQ(locks->getCloudParameters(near, nullptr, {}, {}).at("near").cloudInfoState, State::OpenButton);
    EXPECT_EQ(
        locks->getCloudParameters(guarded, nullptr, {}, {}).at("guarded").lockedCloudState, LockedCloudState::Golden);
}

TEST_F(FogLocks, ABoughtIslandOpensWithoutConditionsAndForGood)
{
    logIn();
    locks = locksOfTheMainMap();
    // A copy, because the list it comes from changes when the island opens.
    const std::string island = locks->lockedExtraIslands().value().at(0);
    EXPECT_FALSE(locks->isReadyToBeUnlocked(island));

    TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone,
        TransactionBenefit::extraIslandBenefit(island, "main"), RefererCategory::Offer, nullptr, "",
        GameEconomyType::Earned);
    EXPECT_FALSE(locks->isLocked(island));

    restart();
    logIn();
    // Fetched again after the restart, so the checks read what the login restored.
    locks = locksOfTheMainMap();
    EXPECT_FALSE(locks->isLocked(island));
    EXPECT_EQ(locks->savedUnlockedCount(), 1);
    EXPECT_EQ(locks->currentCloud().value(), "Fog-Zone-2");
}

TEST_F(FogLocks, AZoneOpenedDuringARequestStaysOpen)
{
    logIn();
    lay({{.lockId = "a"}, {.lockId = "b"}, {.lockId = "c"}});
    locks->unlock("a");
    // The answer was prepared for a player with just "a" open, and taking it over must not lock
    // "b" again.
    whileARequestIsUnderWay([this] { locks->unlock("b"); });
    EXPECT_THAT(locks->lockedLocks().value(), ElementsAre("c"));
}

}
}
