/*
 * Asks the merge rules of the main board about cells built by hand and checks the answers. The
 * fixture logs in and fetches the rules before each test. Its helpers build on one another: an
 * empty cell, a cell with an item, then one with a tag or under fog. Some tests change a single
 * content step by step, so the order of their lines matters.
 */
#include "board/electors/electors_manager.h"
#include "board/tables/stored_boards.h"
#include "popups/discoveries/discoveries_manager.h"

#include <set>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Rules : StoredBoardTest {
    using Cell = Own<MergeCell>;
    using enum BlockingLayerType;
    using Tag = MergeCellContentTag;

    void SetUp() override
    {
        logIn();
        rules = board().mergeRules();
    }

    // The cell is made apart from the table and only borrows a point of it. {12, -2} is free of
    // fog from the start, so whatever blocks the cell comes from the test.
    static Cell emptyCell()
    {
        const auto cell = make<MergeCell>();
        cell->coordinates = {12, -2};
        return cell;
    }
    static Cell cell(const std::string& key, BlockingLayerType layer = None)
    {
        // From here on the name means the variable and hides the function. tagged() calls its
        // variable made because it still needs the function.
        const Cell cell = emptyCell();
        cell->setContent(MergeRules::createBubbleCellContent(item(key), layer));
        return cell;
    }
    static Cell tagged(const std::string& key, Tag tag)
    {
        const Cell made = cell(key);
        made->content()->tag = tag;
        return made;
    }
    // Moves the very cell it is given, since only the handle is copied. {12, 0} lies under fog for
    // a new player, and a cell used again afterwards stays there.
    static Cell fogged(Cell cell)
    {
        cell->coordinates = {12, 0};
        return cell;
    }
    static Own<IElectorsController> electors()
    {
        return ElectorsManager::Instance().getOrCreateElectorsController("main");
    }

    Own<MergeRules> rules;
};

TEST_F(Rules, SayWhatAMergeYields)
{
    const auto sawmill = "chicken-animal-factory:3", superCrown = "tape-item:3";
    // Dragged and target aren't interchangeable: tape-item:3 dragged onto gold-item:2 gives
    // gold-item:3, the other way round gives nothing. A layer alone doesn't forbid a merge either:
    // Bubble and VideoOnlyBubble do, ExtraObject and LockedExtraIsland don't.
    const struct {
        const char* story;
        Cell dragged, target;
        const char* yields;
    } merges[] = {
        {"equal items", cell("gold-item:1"), cell("gold-item:1"), "gold-item:2"},
        {"other levels", cell("gold-item:1"), cell("gold-item:2"), "none"},
        {"no target", cell("gold-item:1"), emptyCell(), "none"},
        {"the top level", cell("wood-chest:2"), cell("wood-chest:2"), "none"},
        {"obstacles", cell("wood-source-tutorial:0"), cell("wood-source-tutorial:0"), "none"},
        {"a dragged crown", cell(superCrown), cell("gold-item:2"), "gold-item:3"},
        {"onto a crown", cell("gold-item:2"), cell(superCrown), "none"},
        {"a crown onto the top level", cell(superCrown), cell("wood-chest:2"), "none"},
        {"a crown in a bubble", cell(superCrown, Bubble), cell("gold-item:2"), "none"},
        {"onto a bubble", cell("gold-item:1"), cell("gold-item:1", VideoOnlyBubble), "none"},
        {"into the fog", cell("gold-item:1"), fogged(cell("gold-item:1")), "none"},
        {"marks that don't block", cell("gold-item:1", ExtraObject), cell("gold-item:1", LockedExtraIsland),
            "gold-item:2"},
        {"an opened chest", tagged("wood-chest:0", Tag::UnlockedChest), cell("wood-chest:0"), "none"},
        {"onto a building site", tagged(sawmill, Tag::ConstructionDone), cell(sawmill), "none"},
        {"finished buildings", tagged(sawmill, Tag::ConstructionDone), tagged(sawmill, Tag::ConstructionDone),
            "chicken-animal-factory:4"},
    };
    for (const auto& [story, dragged, target, yields] : merges)
        EXPECT_EQ(keyOf(rules->getProducedOnMerge(dragged, target, electors())), yields) << story;
    // Ties the rows above that end at wood-chest:2 to the level cap.
    EXPECT_TRUE(rules->getMergeItemInfo(cell("wood-chest:2"), electors()).isMaxLevel);
}

TEST_F(Rules, GiveBackCopiesOfTheTargetAfterACrownMergeAndStarsAfterHighOnes)
{
    const auto target = content("gold-item:2");
    const auto copy = rules->cloneRemainedItems(content("tape-item:3"), target);
    EXPECT_EQ(keyOf(copy->item), "gold-item:2");
    EXPECT_NE(copy->id, target->id);

    // Level alone doesn't decide: level 4 of this factory gives a star, levels 3 and 6 don't, nor
    // does banknotes-item:4. at(0) throws on an empty list, so a missing star fails the test.
    EXPECT_EQ(keyOf(rules->getExtraItemsOnMerge(item("chicken-animal-factory:4")).at(0)->item), "xp-item:0");
    for (const char* key : {"chicken-animal-factory:3", "chicken-animal-factory:6", "banknotes-item:4"})
        EXPECT_THAT(rules->getExtraItemsOnMerge(item(key)), IsEmpty()) << key;
}

TEST_F(Rules, SayWhatIsBlockedWhatMovesAndWhatFreesANeighbour)
{
    // Blocked and movable are separate answers: a bubble is blocked yet moves, an obstacle isn't
    // blocked yet stays. To lift BlockedVisible, a neighbour must be empty or hold a free, movable
    // item. To lift LockedExtraIsland, a cell outside the fog is enough, whatever it holds.
    const struct {
        const char* story;
        Cell cell;
        bool isBlocked, moves, frees, freesOnAnIsland;
    } cells[] = {
        {"no cell", nullptr, false, false, false, false},
        {"empty", emptyCell(), false, false, true, true},
        {"empty under fog", fogged(emptyCell()), false, false, false, false},
        {"an item", cell("gold-item:0"), false, true, true, true},
        {"under fog", fogged(cell("gold-item:0")), true, false, false, false},
        {"locked", cell("gold-item:0", BlockedVisible), true, false, false, true},
        {"hidden", cell("gold-item:0", BlockedNonVisible), true, false, false, true},
        {"a bubble", cell("gold-item:0", Bubble), true, true, false, true},
        {"an obstacle", cell("wood-source-tutorial:0"), false, false, false, true},
    };
    for (const auto& [story, cell, isBlocked, moves, frees, freesOnAnIsland] : cells) {
        EXPECT_EQ(rules->isBlockedContent(cell), isBlocked) << story;
        EXPECT_EQ(rules->canMoveContent(cell), moves) << story;
        EXPECT_EQ(rules->canUnblockCell(BlockedVisible, cell), frees) << story;
        EXPECT_EQ(rules->canUnblockCell(LockedExtraIsland, cell), freesOnAnIsland) << story;
    }
}

TEST_F(Rules, SeeOneItemInAllItsCells)
{
    // Only base holds content; the other two are empty and lead to it through partOf. A cell
    // compared with itself gives false, so a true answer means two different cells of one item.
    const Cell base = cell("mine-wood:8"), left = emptyCell(), right = emptyCell();
    left->partOf = right->partOf = base;
    EXPECT_TRUE(rules->cellsOfSameItem(base, left));
    EXPECT_TRUE(rules->cellsOfSameItem(right, base));
    EXPECT_TRUE(rules->cellsOfSameItem(left, right));
    EXPECT_FALSE(rules->cellsOfSameItem(base, base));
    EXPECT_FALSE(rules->cellsOfSameItem(left, cell("mine-wood:8")));

    const auto move = MergeMoveResult::createForCell(MoveType::CellClicked, left);
    EXPECT_EQ(move.lastCell, left);
    EXPECT_EQ(move.lastContent, base->content());
    EXPECT_EQ(keyOf(move.lastItem), "mine-wood:8");
}

TEST_F(Rules, LetAFactoryProduceWhenItIsBuiltStockedAndRested)
{
    using Produces = MergeProducedByInteraction;
    const Cell factory = cell("chicken-animal-factory:6");
    MergeCellContent& state = *factory->content();
    EXPECT_EQ(state.remainingItems, 5);
    EXPECT_EQ(rules->canProduceFromContent(factory), Produces::None);

    state.tag = Tag::ConstructionDone;
    EXPECT_EQ(rules->canProduceFromContent(factory), Produces::Click);

    // The stock is still 5, so the pause alone stops the factory, and a pause is no reason to
    // recharge.
    state.lastItemRespawn = BackendTime::Now() + 1000;
    EXPECT_EQ(rules->canProduceFromContent(factory), Produces::None);
    EXPECT_FALSE(rules->canBeRecharged(factory));
    later(1);
    EXPECT_EQ(rules->canProduceFromContent(factory), Produces::Click);

    // With the pause over, the empty stock is what stops production and allows a recharge. The fog
    // check comes last because fogged() moves the factory itself.
    state.remainingItems = 0;
    EXPECT_EQ(rules->canProduceFromContent(factory), Produces::None);
    EXPECT_TRUE(rules->canBeRecharged(factory));
    EXPECT_FALSE(rules->canBeRecharged(fogged(factory)));
}

TEST_F(Rules, FollowAnObstacleThroughItsPhases)
{
    const auto tree = content("wood-source-tutorial:1");
    EXPECT_FALSE(tree->lastItemRespawn.isTimeSet());
    EXPECT_EQ(rules->getEnergyToUse(tree), 1);
    EXPECT_FALSE(rules->isLastPhase(tree) || rules->hasRemovingWidget(tree) || rules->canBeRemovedOnClick(tree));
    EXPECT_TRUE(rules->canProduceLastItems(tree));

    // Stands for one production. It raises the energy from 1 to 2 and begins the last phase.
    // canProduceLastItems runs the other way from isLastPhase: true before this step, false after
    // it.
    --tree->remainingProductionLimit;
    EXPECT_EQ(rules->getEnergyToUse(tree), 2);
    EXPECT_TRUE(rules->isLastPhase(tree) && rules->hasRemovingWidget(tree));
    EXPECT_FALSE(rules->canProduceLastItems(tree));

    tree->remainingItems = 2;
    tree->lastItemRespawn = BackendTime::Now() + 5000;
    EXPECT_FALSE(rules->canBeRemovedOnClick(tree));
    later(6);
    EXPECT_TRUE(rules->canBeRemovedOnClick(tree));
}

TEST_F(Rules, StockNewContents)
{
    const auto chest = content("wood-chest-tutorial:2");
    EXPECT_EQ(chest->remainingProductionLimit, 5); // Its sets, of which the last is paid first.
    EXPECT_EQ(chest->remainingItems, 2);

    MergeItem farm;
    farm.specialItemType = SpecialItemType::AnimalFactory;
    farm.dynamicRespawnTimer = {1000, 2000};
    farm.productionItemsInBatch = farm.batchScatter = 2;
    farm.productionStartEmpty = true;
    // productionStartEmpty leaves 0 items in spite of the batch of 2, and the respawn time is the
    // present moment, without the 1000 to 2000 of the timer. Comparing it with Now() needs a clock
    // that stands still in between.
    const auto made = rules->createCellContent(&farm);
    EXPECT_EQ(made->remainingProductionLimit, 99);
    EXPECT_EQ(made->remainingItems, 0);
    EXPECT_EQ(made->lastItemRespawn, BackendTime::Now());

    std::set<int> batches;
    // The scatter's upper end is exclusive: a batch of 2 with a scatter of 2 gives 2 + 0 or 2 + 1.
    // A hundred draws make it all but impossible to miss one.
    for (int i = 0; i < 100; ++i) batches.insert(rules->getItemsInBatch(&farm, true));
    EXPECT_THAT(batches, ElementsAre(2, 3));
}

TEST_F(Rules, PutOnlySmallPlainItemsIntoBubbles)
{
    EXPECT_TRUE(rules->canBeUsedForBubble(item("chicken-animal-factory:3")));
    for (const char* key : {"chicken-animal-factory:4", "wood-chest:0", "gold-item:0", "tape-item:0", "mayor-hero:1",
             "wood-source-tutorial:0"})
        EXPECT_FALSE(rules->canBeUsedForBubble(item(key))) << key;
}

TEST_F(Rules, DiscoverAnItemWhenItIsInPlainSightAndBuilt)
{
    const auto isNew = [&](const Cell& cell) { return rules->isFirstOccurence(cell, cell->content()); };
    EXPECT_TRUE(isNew(cell("gold-item:3")));
    EXPECT_FALSE(isNew(fogged(cell("gold-item:3"))));
    EXPECT_FALSE(isNew(cell("gold-item:3", Bubble)));
    EXPECT_FALSE(isNew(cell("chicken-animal-factory:3")));
    EXPECT_TRUE(isNew(tagged("chicken-animal-factory:3", Tag::ConstructionDone)));

    // Stays at the end: once gold-item:3 is known, the first check of this test would fail.
    DiscoveriesManager::Instance().addKnownItem("gold-item:3");
    EXPECT_FALSE(isNew(cell("gold-item:3")));
}

}
}
