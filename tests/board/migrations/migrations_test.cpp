/*
 * Logs a player in with a stored board of an older migration version and checks what the upgrade
 * to version 4 leaves behind. returnWith composes the stored state, logs in and delivers the
 * resulting actions, after which at and keyAt read the live table. The version a test starts from
 * decides which migrations its board goes through. Where a repeated step would do harm, such as a
 * second charge or a second drop of level, the test logs in again before it looks.
 */
#include "board/migrations/migrations_manager.h"

#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "kit/play_test.h"
#include "kit/stored_board.h"
#include "kit/table_controllers.h"
#include "popups/discoveries/discoveries_manager.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

struct Migrations : PlayTest {
    void returnWith(int version, const std::vector<StoredItem>& board, const std::string& moreMergeData = "")
    {
        // Doubled braces are fmt's way to write a single one. moreMergeData is pasted right before
        // another key, so it has to be empty or end with a comma.
        logIn(fmt::format(
            R"({{"launch": 7, "coreData": {{"migrationVersion": {}}}, "mergeData": {{{} "mergeTables": {}}}}})",
            version, moreMergeData, storedBoard(board)));
        deliverActions(); // From here on the game shows what the backend has.
    }
    static Own<MergeCellContent> at(MergePoint point)
    {
        return tableOf("main")->lastTable().value()->getCell(point)->content();
    }
    // An empty cell gives an empty string, so a missing item fails a comparison instead of
    // throwing.
    static std::string keyAt(MergePoint point) { return at(point) ? at(point)->item->serializeId() : ""; }
    static std::string delivered(int count)
    {
        return fmt::format(
            R"({{"requiredItems": [{{"m": "tape-item:0", "a": 5, "currentAmount": {}}}], "remainingItems": 2}})",
            count);
    }
};

TEST_F(Migrations, ANewPlayerOnlyGetsTheLatestVersion)
{
    logIn(R"({"mergeData": {"mergeTables": )" + storedBoard({{{12, -2}, "builder-hero:3"}}) + "}}");
    // A new player is only told the number. The hero keeps level 3, though a board from version 1
    // would have it lowered to 2.
    EXPECT_THAT(actionsAtLogIn, Contains(R"(merge.workers.save-migration {"migratedToVersion": 4})"));
    EXPECT_EQ(keyAt({12, -2}), "builder-hero:3");
    deliverActions();
    logInAgain();
    EXPECT_THAT(actionsAtLogIn, Not(Contains("merge.workers.save-migration")));
}

TEST_F(Migrations, AnUntouchedBoardIsNotSaved)
{
    returnWith(3, {{{12, -2}, "builder-hero:3"}, {{14, -2}, "population-buildings:0"}});
    // The version still moves from 3 to 4, but a board on which nothing changed must not cause a
    // save.
    EXPECT_THAT(actionsAtLogIn, Not(Contains("merge.table.table-save")));
    EXPECT_EQ(player().coreData->migrationVersion, 4);
    EXPECT_EQ(keyAt({14, -2}), "population-buildings:0");
}

TEST_F(Migrations, ALaterFactoryTakesThePlaceOfASkippedOne)
{
    returnWith(0,
        {{{12, -10}, "cow-animal-factory:3"}, {{18, -2}, "cow-animal-factory:1"},
            {{20, -2}, "cow-animal-factory:0", R"({"blockingLayers": 3})"}});
    // Level 3 becomes level 6 and is marked as done, while the unfinished level 1 below keeps its
    // level.
    EXPECT_EQ(keyAt({12, -10}), "chicken-animal-factory:6") << "It was finished, and stays so";
    EXPECT_EQ(at({12, -10})->tag, MergeCellContentTag::ConstructionDone);
    EXPECT_EQ(keyAt({18, -2}), "chicken-animal-factory:1");
    EXPECT_EQ(keyAt({20, -2}), "cow-animal-factory:0") << "It is in a bubble";
}

TEST_F(Migrations, TheBuildersChainDropsByOneLevelOnce)
{
    returnWith(1, {{{12, -2}, "builder-hero:0"}, {{14, -2}, "builder-hero:3"}, {{16, -2}, "builder-hero:6"}},
        R"("discoveriesInfoStorage": {"knownMergeItems": ["builder-hero:2", "builder-hero:3"]},)");
    // If the drop were repeated, the hero from level 3 would now be at level 1.
    logInAgain();
    // There is no level below 0, so this hero turns into banknotes.
    EXPECT_EQ(keyAt({12, -2}), "banknotes-item:0");
    EXPECT_EQ(keyAt({14, -2}), "builder-hero:2");
    EXPECT_EQ(at({14, -2})->id.toString(), contentIdAt({14, -2}));
    EXPECT_EQ(keyAt({16, -2}), "builder-hero:5") << "The finished hero stays one";
    EXPECT_THAT(DiscoveriesManager::Instance().getKnownItems(), ElementsAre("builder-hero:2"));
}

TEST_F(Migrations, OldFactoriesAreFinishedOrRefunded)
{
    returnWith(1,
        {{{12, -10}, "bakery-factory:7", delivered(2)}, {{12, -4}, "bakery-factory:7", delivered(3)},
            {{18, -4}, "bakery-animal-factory:6"}},
        R"("ordersInfos": [{"tableId": "main", "factories": [{"factoryLevel": 2, "factoryExperience": 70}]}],)");
    // Two of five deliveries are too few: the factory goes, and two items wait for delivery in its
    // place. With three of five, the one at (12, -4) counts as finished and its open deliveries
    // are cleared.
    EXPECT_EQ(keyAt({12, -10}), "");
    EXPECT_THAT(player().mergeData->objectsDelivery.at(0)->objectDeliveryInfo.at(0)->waitingItems,
        ElementsAre("bakery-animal-factory:5", "bakery-animal-factory:5"));

    EXPECT_EQ(keyAt({12, -4}), "bakery-animal-factory:6");
    EXPECT_EQ(at({12, -4})->tag, MergeCellContentTag::ConstructionDone);
    EXPECT_TRUE(at({12, -4})->requiredItems.empty());
    EXPECT_EQ(at({12, -4})->remainingItems, 0);
    EXPECT_EQ(keyAt({18, -4}), "") << "One bakery is enough";

    const PlayerOrders& orders = *player().mergeData->ordersInfos.at(0);
    EXPECT_EQ(orders.factories.size(), 1u);
    // The experience of the old factory moves over to the animal factories' record.
    EXPECT_EQ(orders.animalFactories.at(0)->factoryExperience, 70);
}

TEST_F(Migrations, OpenZonesArePaidForAsFarAsThePopulationGoes)
{
    // With 10 the zones take 1 + 2 and leave 7. With 2 they cost more than there is, and the
    // balance stops at 0 instead of going below. A second charge would turn the 7 into 4.
    for (const auto [population, left] : {std::pair(10, 7), std::pair(2, 0)}) {
        restart();
        logIn(fmt::format(R"({{"launch": 7, "coreData": {{"migrationVersion": 2,
            "balances": {{"list": [{{"currency": "population.main", "amount": {}}}]}}}},
            "mergeData": {{"experienceLocks": [{{"groupId": "main", "unlockedLocks": ["Fog-Zone-2", "Fog-Zone-4"]}}],
            "mergeTables": {}}}}})",
            population, storedBoard({{{14, -2}, "population-buildings:1"}})));
        deliverActions();
        logInAgain(); // It doesn't charge a second time.
        EXPECT_EQ(player().coreData->balances->getBalance("population.main"), left); // The zones cost 1 and 2.
        // The population building leaves the board in both cases, whether or not the balance
        // covered the zones.
        EXPECT_EQ(keyAt({14, -2}), "");
    }
}

}
}
