/*
 * Plays a board whose first cell holds a producer and checks what it drops, where the items land,
 * what is stored and what becomes of the producer. playWithRoom fills the rest with gold so that
 * the number of free cells decides how far a batch gets, and a listener collects the dropped items
 * in drops. A tap and the removal of an obstacle are separate entries into production, tapProducer
 * and payOutObstacle. The tests compare the live board with the stored table as well, since both
 * have to agree after each item.
 */
#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "kit/board_test.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using testing::SizeIs;

// The producer 'P' stands in the first cell.
class Production : public BoardTest {
public:
    using Prepare = std::function<void(MergeCellContent&)>;
    static constexpr auto noSpace = "Not enough space!";

    static const MergeItem* item(const char* key) { return ItemListBuilder::getItemBySerializationId(key); }
    static MergeProductionLogic& production() { return *runner().mergeProductionLogic; }
    static Own<MergeCell> cellAt(Cell cell) { return runner().table->getCell(cell.point()); }
    static std::string keyAt(Cell cell) { return contentAt(cell) ? contentAt(cell)->item->serializeId() : ""; }
    // Sets both counters before the game starts: how many more rounds the producer has, and how
    // many items are left in the present one.
    static Prepare stock(int limit, int items)
    {
        return [=](MergeCellContent& content) {
            content.remainingProductionLimit = limit;
            content.remainingItems = items;
        };
    }

    // Gold fills the open ground, but for so many cells at its end.
    void playWithRoom(int freeCells, Piece piece)
    {
        // The string holds 25 letters for five rows of five: the producer, then gold, then the
        // free cells. With three free cells that is 1 + 21 + 3.
        std::string cells = "P" + std::string(24 - freeCells, 'x') + std::string(freeCells, '.');
        // Indexes 1, 5 and 6 are the cells to the right, below and diagonally below. A large
        // producer covers them, so they can't hold gold.
        if (item(piece.key.c_str())->multiCell()) cells[1] = cells[5] = cells[6] = '+';
        Grid grid;
        for (size_t row = 0; row < 5; ++row) grid.push_back(cells.substr(5 * row, 5));
        legend['P'] = std::move(piece);
        play(grid);
        // This is the content of the present game. After a restart the tests have to fetch it
        // again with contentAt.
        producer = contentAt({0, 0});
        runner().mergeMechanics->lastMove.subscribe(runner().gameRunnerContext, [this](const MergeMoveResult& move) {
            if (move.moveType == MoveType::productionLogicProduceContent)
                drops.push_back(move.lastContent->item->serializeId());
        });
    }
    void makeRoom(int cells)
    {
        // Clears the cells right after the producer, in reading order. It fits only a producer of
        // one cell, because a large one covers the first of them itself.
        for (int i = 1; i <= cells; ++i) runner().mergeMechanics->destroyItem(cellAt({i % 5, i / 5}));
    }
    // Gives the producer an item type of the test's own, which looks like its present one.
    MergeItem& invent(ProductionMode mode, std::vector<std::pair<int, int>> wheatWeights)
    {
        // A copy of the present item keeps its looks and limits, and only the mode and the yield
        // change. Each weight is a level with its share; level -1 stands for a drop of nothing.
        // The probabilities have to be generated again, after the new groups are set.
        invented = *producer->item;
        invented.productionMode = mode;
        invented.producedItems = MergeProducedItems{.producedGroups = {{"wheat-crops", std::move(wheatWeights)}}};
        invented.producedItems->generateProbabilityPairs(ItemsList::Instance());
        producer->item = &invented;
        return invented;
    }

    static bool tapProducer() { return runner().mergeMechanics->produceItemsOnClick(cellAt({0, 0})); }
    static bool payOutObstacle() { return production().produceOnRemoving(cellAt({0, 0})); }
    // Counts in the stored table, not on the visible board.
    static int storedCount(const char* key)
    {
        return static_cast<int>(runner().tableController->getItemLocations(item(key)).size());
    }

    Own<MergeCellContent> producer;
    std::vector<std::string> drops;
    static inline MergeItem invented; // It outlives the board.
};

TEST_F(Production, ATapDropsTheWholeBatchAndMarksItAsUsedUp)
{
    playWithRoom(10, {"wheat-crops:3"});
    const Guid oldId = producer->id;
    EXPECT_TRUE(tapProducer());
    EXPECT_THAT(drops, testing::AllOf(SizeIs(4), Each("wheat-crops:4")));
    EXPECT_THAT(takeMoves(), EndsWith("productionLogicProduceContent CellProduceContent"));
    EXPECT_EQ(storedCount("wheat-crops:4"), 4);
    EXPECT_EQ(producer->remainingItems, 4) << "The field's feature hears of it, and refills it as no timer runs";
    EXPECT_EQ(producer->remainingProductionLimit, 2) << "A field counts harvests, not items";
    EXPECT_NE(producer->id, oldId);
    EXPECT_TRUE(runner().getCellContentRenderer(producer));

    // With no charge left the tap fails, but not for want of room, so the player must not be told
    // that there is no space.
    producer->remainingItems = 0;
    EXPECT_FALSE(tapProducer());
    wait(1);
    EXPECT_FALSE(shows(noSpace));
}

TEST_F(Production, AFullBoardStopsTheBatchAndTheNextTapResumesIt)
{
    playWithRoom(3, {"wheat-crops:3"});
    // Four charges meet three free cells: three items drop, the fourth finds no place, and the tap
    // reports failure.
    EXPECT_FALSE(tapProducer());
    wait(0.5);
    EXPECT_TRUE(shows(noSpace));

    // No move has ended, and still the stored board holds an item for each charge that it has spent.
    killGame();
    playOn();
    EXPECT_EQ(storedCount("wheat-crops:4"), 3);
    // Three stored items and one remaining charge add up to the batch of four, so a restart
    // neither loses nor doubles anything.
    EXPECT_EQ(contentAt({0, 0})->remainingItems, 1);

    makeRoom(1);
    EXPECT_TRUE(tapProducer());
    EXPECT_EQ(keyAt({1, 0}), "wheat-crops:4");
}

TEST_F(Production, AChestPaysItsSetsFromTheLastToTheFirstAndGoes)
{
    playWithRoom(3, {"wood-chest-tutorial:0"});
    // The chest holds six items and there is room for three. It must stay until the rest can be
    // paid out.
    EXPECT_FALSE(tapProducer());
    EXPECT_EQ(contentAt({0, 0}), producer);

    makeRoom(3);
    EXPECT_TRUE(tapProducer());
    const auto wood = "chicken-animal-factory:0";
    // The list spans both taps: three items from the first and three from the second. The second
    // tap goes on where the first stopped instead of starting the sets again.
    EXPECT_THAT(drops, ElementsAre("banknotes-item:0", EndsWith("-crops:0"), wood, wood, wood, wood));
    EXPECT_THAT(takeMoves(), EndsWith("ChestOpened"));
    EXPECT_EQ(keyAt({0, 0}), "");
    EXPECT_EQ(storedCount(wood), 4);
}

TEST_F(Production, AWitheredFieldHoldsItsLastItemBackUntilItHasGone)
{
    // Four items and four free cells: there is room for all of them from the start, so space
    // doesn't explain why the last one waits.
    playWithRoom(4, {"wheat-crops-sub-items:0", stock(4, 4)});
    EXPECT_TRUE(payOutObstacle());
    EXPECT_THAT(drops, ElementsAre("wheat-crops:0", "wheat-crops:0", "wheat-crops:0", "wheat-crops:1"));
    EXPECT_THAT(takeMoves(), EndsWith("CellDeleteContent"));
    EXPECT_EQ(storedCount("wheat-crops:0"), 3);
    EXPECT_EQ(storedCount("wheat-crops:1"), 1);
    EXPECT_EQ(storedCount("wheat-crops-sub-items:0"), 0);
}

TEST_F(Production, ACommunityBuildingStaysWhenItsStockIsGone)
{
    playWithRoom(5, {"community-buildings:0", stock(5, 5)});
    EXPECT_FALSE(tapProducer());
    wait(0.5);
    EXPECT_FALSE(shows(noSpace)) << "It isn't built yet";

    // A finished building with no timer running may produce; both have to be set.
    producer->tag = MergeCellContentTag::ConstructionDone;
    producer->lastItemRespawn = BackendTime::Unknown;
    // This taps a cell that the building merely covers. The click must find its way to the base
    // cell, where the content is.
    EXPECT_TRUE(runner().mergeMechanics->produceItemsOnClick(cellAt({1, 1})));
    EXPECT_THAT(drops, ElementsAre("banknotes-item:1", "gold-item:0", "gold-item:0", "tape-item:0", "bonus-worker:0"));
    EXPECT_EQ(contentAt({0, 0}), producer);
    // Unlike a chest, the same content still stands there with nothing left to give.
    EXPECT_EQ(producer->remainingProductionLimit, 0);
}

// One case: the obstacle with its counters and the room around it, then the item expected in its
// cell and the name of the last move.
struct Payout {
    const char* name;
    const char* obstacle;
    int phasesLeft, itemsLeft, freeCells;
    const char* standsThereAfterwards;
    const char* move;
};

class Obstacles : public Production, public testing::WithParamInterface<Payout> { };

TEST_P(Obstacles, LeaveTheirLastItemWhereTheyStood)
{
    const Payout& payout = GetParam();
    playWithRoom(payout.freeCells, {payout.obstacle, stock(payout.phasesLeft, payout.itemsLeft)});
    payOutObstacle();
    EXPECT_EQ(keyAt({0, 0}), payout.standsThereAfterwards);
    EXPECT_THAT(takeMoves(), EndsWith(payout.move));
    // One copy in the stored table means that the item in the cell was saved and that it wasn't
    // also dropped beside it.
    EXPECT_EQ(storedCount(payout.standsThereAfterwards), 1);
    // After the animations the cell must have a view, whether the obstacle stayed or something
    // replaced it.
    wait(2);
    EXPECT_TRUE(runner().getCellContentRenderer(contentAt({0, 0})));
}

// The last item needs no free cell, because it takes the obstacle's own. With two items and one
// free cell the first goes to the free cell and the last replaces the source. With no free cell
// the first already fails and the source stays. A mine with a single item left therefore pays out
// even on a full board.
INSTANTIATE_TEST_SUITE_P(Production, Obstacles,
    testing::ValuesIn<Payout>({
        {"AnEarlierPhase", "wood-source:1", 2, 1, 5, "wood-source:1", "CellDeleteContent"},
        {"TheLastPhase", "wood-source:1", 1, 2, 5, "wood-chest:0", "SourceCleared"},
        {"RoomForAllButTheLastItem", "wood-source:1", 1, 2, 1, "wood-chest:0", "SourceCleared"},
        {"NoRoom", "wood-source:1", 1, 2, 0, "wood-source:1", "CellTryProduceContent"},
        {"AMine", "mine-wood:0", 1, 4, 15, "mine-wood:1", "CellDeleteContent"},
        {"AMineOnAFullBoard", "mine-wood:1", 1, 1, 0, "mine-wood:2", "CellDeleteContent"},
        {"ASpentField", "wheat-crops:3", 0, 1, 1, "wheat-crops-sub-items:0", "CellDeleteContent"},
    }),
    [](const auto& info) { return info.param.name; });

TEST_F(Production, ARunningTimerKeepsEvenTheVeryLastItem)
{
    playWithRoom(5, {"wood-source:6", stock(1, 1)});
    // The timer lies in the future, so production must refuse although a charge and free cells are
    // there, and it must leave the counters alone.
    producer->lastItemRespawn = BackendTime::Now() + 1000;
    EXPECT_FALSE(production().produceItemsToNearestCell(cellAt({0, 0})));
    EXPECT_EQ(contentAt({0, 0}), producer);
    EXPECT_EQ(producer->remainingItems, 1);
}

TEST_F(Production, ABlankSpendsACharge)
{
    playWithRoom(0, {"wheat-crops:3"});
    // The only possible result is a blank. It needs no cell, so the batch succeeds on a full board
    // and still uses up its charge.
    invent(ProductionMode::FreeProduction, {{-1, 1}});
    const Guid oldId = producer->id;
    EXPECT_TRUE(tapProducer());
    EXPECT_THAT(drops, IsEmpty());
    EXPECT_NE(producer->id, oldId) << "Only a batch that is used up brings a new id";
}

TEST_F(Production, ThePreferredItemLandsOnce)
{
    playWithRoom(0, {"wheat-crops:3", stock(2, 2)});
    // Level 2 has the weight 0 and can't be drawn, so it can only come from the preference set
    // below.
    invent(ProductionMode::FreeProduction, {{0, 1}, {2, 0}});
    production().setPreferredGeneratedItem(item("wheat-crops:2"));
    // The board is full, so nothing lands. The failed attempt must use up neither the preference
    // nor a charge.
    EXPECT_FALSE(tapProducer());
    makeRoom(3);
    EXPECT_TRUE(tapProducer());
    // One more charge, for the third of the cells made free, shows that the preference is gone
    // after its first use.
    producer->remainingItems = 1;
    EXPECT_TRUE(tapProducer());
    EXPECT_THAT(drops, ElementsAre("wheat-crops:2", "wheat-crops:0", "wheat-crops:0"));
}

TEST_F(Production, ADowngradingProducerFallsByOneLevel)
{
    playWithRoom(1, {"wheat-crops:3", stock(2, 1)});
    // One charge is left in the round and a further round remains, so it is the mode that replaces
    // the producer, not the end of its stock.
    invent(ProductionMode::DowngradeProduction, {{0, 1}});
    EXPECT_TRUE(tapProducer());
    EXPECT_EQ(keyAt({0, 0}), "wheat-crops:2");
}

TEST_F(Production, AnAnimalFactoryKeepsItsRecordUnderItsNewId)
{
    // The factory must count as built and have no timer running before it can be tapped.
    playWithRoom(5, {"chicken-animal-factory:6", [](MergeCellContent& content) {
                         stock(1, 2)(content);
                         content.tag = MergeCellContentTag::ConstructionDone;
                         content.lastItemRespawn = BackendTime::Unknown;
                     }});
    const auto orders = runner().getController<IOrdersController>();
    const Guid oldId = producer->id;
    ASSERT_TRUE(orders->getAnimalFactoryObject(oldId));
    EXPECT_TRUE(tapProducer());
    // The finished batch gives the producer a new id. The record of the orders is found by id, so
    // it has to move along, or the factory would lose it.
    EXPECT_FALSE(orders->getAnimalFactoryObject(oldId));
    EXPECT_TRUE(orders->getAnimalFactoryObject(producer->id));
}

TEST_F(Production, TheForecastIsTheRarestItemOfTheNextBatch)
{
    playWithRoom(5, {"wood-source:6", stock(1, 1)});
    // With one item left in the last round, the forecast is the chest that the source leaves
    // behind.
    EXPECT_EQ(production().getProductionItem(producer, producer->item), item("wood-chest:0"));
    // Level 1 has one part in five. Among 200 draws about 40 are expected, and the chance of none
    // is 0.8 to the power of 200, so the forecast is practically certain.
    producer->remainingItems = 200;
    invent(ProductionMode::FreeProduction, {{0, 4}, {1, 1}});
    EXPECT_EQ(production().getProductionItem(producer, producer->item), item("wheat-crops:1"));
    // Gold produces nothing, and the answer is null rather than an error.
    EXPECT_EQ(production().getProductionItem(contentAt({1, 0}), item("gold-item:0")), nullptr);
}

TEST_F(Production, ItemsLandBesideAnEqualOrElseARelativeOrElseInTheMiddleOfTheScreen)
{
    legend['w'] = {"wheat-crops:4"};
    play({
        "b.xx.",
        "xxxxx",
        "xx.xx",
        "xxxxx",
        "wxx.a",
    });
    const auto landing = [](const char* key, bool useInfinityDistance) {
        return production().findMostSuitableCell(item(key), useInfinityDistance)->coordinates;
    };
    const auto nearestToMiddle = [] {
        const MergePoint middle = runner().userInput->getDragCoordinatesByCamPoint().dragPoint;
        return runner().mergeMechanics->findNearestFreeCell(middle, {})->coordinates;
    };
    lookAt({2, 2});
    // An equal wheat lies in the last corner, and the free cell beside it wins over the one in the
    // middle of the screen.
    EXPECT_EQ(landing("wheat-crops:0", false), Cell(3, 4).point());
    // No equal item is on the board, so the new one goes next to its relative 'b' in the first
    // corner.
    EXPECT_EQ(landing("wheat-crops:2", false), Cell(1, 0).point());
    EXPECT_EQ(landing("tape-item:0", false), nearestToMiddle());
    EXPECT_EQ(landing("wheat-crops:4", false), nearestToMiddle()) << "A consumable of the top level merges no more";

    lookAt({-14, 0});
    // Makes sure that the two possible answers differ from this viewpoint; otherwise the checks
    // below would prove nothing.
    ASSERT_NE(nearestToMiddle(), Cell(3, 4).point());
    // The equal wheat is now too far from the view, and the item lands near the middle instead.
    // Only the flag for unlimited distance brings it back to the wheat.
    EXPECT_EQ(landing("wheat-crops:0", false), nearestToMiddle());
    EXPECT_EQ(landing("wheat-crops:0", true), Cell(3, 4).point());
}

}
}
