/*
 * Checks how a board is built from the map, fitted to it, published and saved. A test logs in,
 * with or without a record made by hand, changes a clone of the current table and hands it to
 * setNewTable. It then looks at lastTable, the waiting actions or the player record. The fixture
 * asks for the board and its table anew at each use, because a save replaces the table and a new
 * log-in the board.
 */
#include "backend/records/pending_action.h"
#include "board/controllers/i_orders_controller.h"
#include "board/electors/electors_manager.h"
#include "board/tables/stored_boards.h"
#include "economy/experience/experience_lock_manager.h"
#include "economy/experience/experience_manager.h"
#include "economy/orders/orders_manager.h"
#include "features/population/population_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

struct StoredBoard : StoredBoardTest {
    // The first two are open from the start and empty on the map. The third lies under Fog-Zone-2,
    // where the map puts wood-source-tutorial:0.
    static constexpr MergePoint open{12, -2}, alsoOpen{14, -2}, underFirstFog{14, 0}, lockedChest{-8, 18};

    static MergeTable& table() { return *board().lastTable().value(); }
    static std::string keyAt(MergePoint point)
    {
        const auto shown = table().getCell(point)->content();
        return shown ? keyOf(shown->item) : "none";
    }
    static void saveWith(
        MergePoint point, const std::string& key, PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately)
    {
        // The change goes into a clone, so the published table stays as it was until setNewTable
        // replaces it. The mode decides whether that happens at once or some steps later.
        const auto running = table().clone();
        running->getCell(point)->setContent(content(key));
        board().setNewTable(*running, mode);
    }
    static std::vector<std::string> waitingSaves()
    {
        std::vector<std::string> ids;
        for (const QueuedAction& action : waitingActions())
            if (action.type == "merge.table.table-save")
                ids.push_back(*action.data.getObject("mergeTable").getString("id"));
        return ids;
    }
};

TEST_F(StoredBoard, OfANewPlayerIsTheMapAndReachesTheRecordWithItsFirstSave)
{
    logIn();
    EXPECT_EQ(table().cellsCount(), 540);
    EXPECT_EQ(board("second").lastTable().value()->cellsCount(), 225);
    EXPECT_EQ(keyAt({18, -10}), "mayor-hero:0");
    EXPECT_EQ(table().getCell(lockedChest)->content()->blockingLayers, BlockingLayerType::BlockedVisible);
    // Of the 540 cells 25 are open to a new player; the other 515 are ignored.
    EXPECT_THAT(board().ignoredPoints(), SizeIs(540 - 25));
    EXPECT_THAT(player().mergeData->mergeTables, IsEmpty());

    saveWith(open, "gold-item:1");
    EXPECT_THAT(player().mergeData->mergeTables, SizeIs(1));
    EXPECT_THAT(board().getItemLocations(item("mayor-hero:0")), SizeIs(3));
}

TEST_F(StoredBoard, OfAnOldLogInIsFreed)
{
    logIn();
    saveWith(open, "gold-item:1");
    // A weak pointer watches the table without keeping it alive. The table outlasts one more
    // log-in and is gone after the second, while its contents have passed on to the new board.
    const std::weak_ptr<MergeTable> first = board().lastTable().value().shared();
    deliverActions();

    logInAgain();
    EXPECT_FALSE(first.expired());
    logInAgain();
    EXPECT_TRUE(first.expired());
    EXPECT_EQ(keyAt(open), "gold-item:1");
}

TEST_F(StoredBoard, SurvivesANewLogInAndARestart)
{
    logIn();
    saveWith(open, "gold-item:1");
    const Guid id = table().getCell(open)->content()->id;

    const auto* before = &board();
    logInAgain();
    EXPECT_NE(&board(), before);
    // The same id proves that the content itself was carried over, and not rebuilt from its key.
    EXPECT_EQ(board().getItemFromTable("gold-item:1")->id, id);

    saveWith(alsoOpen, "gold-item:2");
    // The second save hasn't been delivered yet, so it has to survive the restart from the queue.
    restart();
    logIn();
    EXPECT_EQ(keyAt(open), "gold-item:1");
    EXPECT_EQ(keyAt(alsoOpen), "gold-item:2");
}

TEST_F(StoredBoard, IsPublishedOnceForEachSaveOfWhichOnlyTheNewestWaits)
{
    logIn();
    const auto context = make<ManualSubjectContext>();
    int published = 0;
    board().lastTable().subscribe(context, [&] { ++published; }, true);

    saveWith(open, "gold-item:1");
    board("second").setNewTable(*board("second").lastTable().value(), PendingActionMode::SaveAndNotifyImmediately);
    // Neither the value present at subscription nor the save of the other board is counted.
    EXPECT_EQ(published, 1);

    saveWith(open, "gold-item:2", PendingActionMode::SavePlayerImmediately);
    EXPECT_EQ(keyAt(open), "gold-item:1");
    step(2);
    EXPECT_EQ(keyAt(open), "gold-item:2");
    // The queue got main, second and main again. The newer save of main replaced the older one and
    // went to the end, hence this order. Delivering them publishes nothing more.
    EXPECT_THAT(waitingSaves(), ElementsAre("second", "main"));

    deliverActions();
    EXPECT_EQ(published, 2);
}

TEST_F(StoredBoard, CountsWhatIsNeitherBlockedNorFoggedNorPending)
{
    const auto record = recordWith({{{12, -10}, "gold-item:0"}, {{14, -10}, "gold-item:1"}, {{16, -10}, "gold-item:0"},
        {{18, -10}, "gold-item:0"}, {{12, -6}, "mine-wood:8"}});
    record->table->getCell({18, -10})->content()->blockingLayers = BlockingLayerType::Bubble;
    record->table->pendingContent = {content("tape-item:3")};
    logInWith({record});

    const auto isGold = [](const MergeItem& item) { return item.groupId == "gold-item"; };
    const auto isRight = [](MergePoint point) { return point.x > 12; };
    // The order follows the items, not the points: both cells of level 0 come before the one of
    // level 1. The bubble at {18, -10} is left out.
    EXPECT_THAT(board().getItemLocationsWithMatchingConditions(isGold),
        ElementsAre(MergePoint(12, -10), MergePoint(16, -10), MergePoint(14, -10)));
    // Three gold items and the mine, which counts once although it covers several cells.
    EXPECT_EQ(board().getItemsQuantity([](const MergeItem&) { return true; }), 4);
    EXPECT_THAT(board().getAvailableItemsFromTable(isGold), SizeIs(3));
    EXPECT_EQ(board().getItemsCountWithMatchingConditions("gold-item:0", isRight), 1);
    EXPECT_EQ(board().getCountOfItemsGroupWithMatchingConditions("gold-item", isRight), 2);
    EXPECT_EQ(board().getItemFromTable(SpecialItemType::SourceMine), table().getCell({12, -6})->content());
    EXPECT_FALSE(board().getItemFromTable("tape-item:3"));
}

TEST_F(StoredBoard, OfAnotherMapIsFittedToThisOne)
{
    const auto record = recordWith({{open, "gold-item:1"}, {underFirstFog, "gold-item:2"}, {{200, 0}, "gold-item:3"}});
    record->revisionId = {}; // As when the stored revision can't be read.
    const auto unknown = recordWith({{open, "gold-item:4"}}, "third");
    logInWith({unknown, record});

    EXPECT_EQ(table().cellsCount(), 540);
    EXPECT_EQ(keyAt(open), "gold-item:1");
    // The three items fare differently. The one on open land stays, the one under fog gives way to
    // the map's obstacle and isn't kept, and the one at {200, 0}, where there is no land, goes to
    // lostContent.
    EXPECT_EQ(keyAt(underFirstFog), "wood-source-tutorial:0");
    ASSERT_THAT(table().lostContent, SizeIs(1));
    EXPECT_EQ(keyOf(table().lostContent[0]->item), "gold-item:3");

    saveWith(alsoOpen, "gold-item:0");
    deliverActions();
    // No board is made for an unknown map, but its record stays in place through the save.
    EXPECT_FALSE(MergeTablesManager::Instance().getOrCreateTableController("third"));
    EXPECT_EQ(player().mergeData->mergeTables.at(0)->tableId, "third");
}

TEST_F(StoredBoard, ThatIsInTheRecordTwiceKeepsItsSaves)
{
    logInWith({recordWith({{open, "gold-item:1"}}), recordWith({{open, "gold-item:2"}})});
    saveWith(open, "gold-item:3");
    EXPECT_EQ(keyAt(open), "gold-item:3");
}

TEST_F(StoredBoard, LiftsItsFogWithTheLockAndKeepsWhatLayUnderIt)
{
    logIn(R"({"mergeData": {"experienceInfos": [{"tableId": "main", "level": 2}]}})");
    const auto experience = ExperienceManager::Instance().getOrCreateExperienceController("main");
    const auto electors = ElectorsManager::Instance().getOrCreateElectorsController("main");
    const auto population = PopulationManager::Instance().getOrCreatePopulationController("main", &board());
    const auto locks = ExperienceLockManager::Instance().getOrCreateExperienceLockController("main", &board(),
        experience, OrdersManager::Instance().getOrCreateOrdersController("main", electors), population);
    board().initExperienceLockControllerInTable(locks);
    EXPECT_TRUE(board().ignoredPoints().contains(underFirstFog));

    // One inhabitant is what Fog-Zone-2 asks for, and the log-in above provides the level. Without
    // them unlock would refuse and the rest of the test would have no meaning.
    population->increasePopulation(1);
    ASSERT_TRUE(locks->unlock("Fog-Zone-2"));
    EXPECT_FALSE(board().ignoredPoints().contains(underFirstFog));
    EXPECT_EQ(keyAt(underFirstFog), "wood-source-tutorial:0");

    saveWith(underFirstFog, "gold-item:1");
    // The new board has to know that the zone is open. Otherwise the map's obstacle would take the
    // place of the saved item again.
    logInAgain();
    EXPECT_THAT(board().getItemLocations(item("gold-item:1")), ElementsAre(underFirstFog));
}

TEST_F(StoredBoard, GivesUpOnePendingContentAtATime)
{
    const auto record = recordWith({});
    record->table->pendingContent = {content("gold-item:1"), content("gold-item:1"), content("gold-item:1")};
    logInWith({record});

    // The content passed in is newly made, so it is matched by its item and not by its id. One
    // call takes one of the three equal entries, and an item that isn't pending changes nothing.
    board().removePendingContent(content("gold-item:1"));
    EXPECT_THAT(board().pendingContent().value(), SizeIs(2));
    EXPECT_THAT(table().pendingContent, SizeIs(2));

    deliverActions(); // Now the player record holds another copy of the board.
    board().removePendingContent(content("gold-item:1"));
    board().removePendingContent(content("gold-item:2"));
    EXPECT_THAT(board().pendingContent().value(), SizeIs(1));
    EXPECT_THAT(table().pendingContent, SizeIs(1));
}

TEST_F(StoredBoard, PacksRewardsIntoOneParcelWithPlaceholdersResolved)
{
    logIn();
    board().addItemsToObjectDelivery(ElectorsManager::Instance().getOrCreateElectorsController("main"),
        {{"adaptive-chest-item:1", 2}, {"no-such-item:0", 5}, {"gold-item:0", 1}});

    const auto& parcels = player().mergeData->objectsDelivery.at(0)->objectDeliveryInfo;
    ASSERT_THAT(parcels, SizeIs(1));
    // The placeholder becomes wood-chest:1, twice as its count says. The five unknown items are
    // dropped, and the order of the request is kept.
    EXPECT_THAT(parcels[0]->deliveryItems, ElementsAre("wood-chest:1", "wood-chest:1", "gold-item:0"));
}

TEST_F(StoredBoard, TakesASnapshotOrStartsOver)
{
    logIn();
    // A snapshot is fitted like a stored record: its item under fog yields to the map, and only
    // the open one stays. It also queues a save.
    board().applySnapshots(*recordWith({{open, "gold-item:1"}, {underFirstFog, "gold-item:1"}}));
    EXPECT_THAT(board().getItemLocations(item("gold-item:1")), ElementsAre(open));
    EXPECT_EQ(keyAt(underFirstFog), "wood-source-tutorial:0");
    EXPECT_THAT(waitingSaves(), ElementsAre("main"));

    board().resetTable();
    EXPECT_EQ(keyAt(open), "none");
    EXPECT_EQ(keyAt({18, -10}), "mayor-hero:0");
}

}
}
