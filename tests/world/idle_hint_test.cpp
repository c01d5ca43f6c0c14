/*
 * Plays small boards to check when an idle player is pointed to an item, which item is chosen and
 * what keeps the arrow away. Each row is written in letters that the fixture's legend turns into
 * cell contents, and the answer is read back as a column of the first row. Blocked cells pile up
 * within a test, so the next best choice can be asked for after each block. The last test leaves
 * the board out and feeds a hint builder directly with movable and blocked points.
 */
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/view/i_rendering_api.h"
#include "economy/records/currencies.h"
#include "kit/board_test.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/feedback/merge_hint_logic.h"
#include "world/spare/merge_hint_builder.h"

namespace quarrytide {
namespace {

struct IdleHint : BoardTest {
    IdleHint()
    {
        legend['f'] = {"wheat-crops:3", [](MergeCellContent& field) { field.remainingItems = 2; }};
        legend['s'] = {"wood-source:1"};
        legend['u'] = {"chicken-animal-factory:3"}; // It is still unbuilt.
        // His order is done and one reward is left, so he counts as something to collect from.
        legend['h'] = {"mayor-hero:1", [](MergeCellContent& hero) {
                           hero.remainingProductionLimit = int(MergeCellContentProductionMarkers::OrderCompleted);
                           hero.remainingItems = 1;
                       }};
    }

    // The column of the first row's item that has the arrow, or -1.
    static int arrowColumn()
    {
        // A renderer that refuses another hint arrow is taken to have one already. Cells without a
        // renderer are passed over, and the leftmost match is returned.
        for (int column = 0; column < 5; ++column)
            if (const auto view = runner().getCellContentRenderer(Cell{column, 0}.point()))
                if (!view->canShowAutoHintArrow()) return column;
        return -1;
    }
    static int hintNow()
    {
        // An arrow left by an earlier call could otherwise be read as the answer of this one.
        runner().mergeHint->destroyArrow();
        runner().mergeHint->showHint();
        return arrowColumn();
    }
    static void blockColumn(int column)
    {
        runner().mechanicsInputHandler->addBlockClickOnCell(Cell{column, 0}.point());
    }
};

TEST_F(IdleHint, ComesHalfAMinuteAfterTheLastMoveAndGoesWithATap)
{
    play({"a.s"});
    wait(20);
    // The drag starts the count anew: 49 seconds into the test there is still no arrow, and it
    // comes between 29 and 31 seconds after the drag.
    dragCell({0, 0}, {0, 1});
    wait(29);
    EXPECT_EQ(arrowColumn(), -1);
    wait(2);
    EXPECT_EQ(arrowColumn(), 2);
    screenshot("arrow");

    tapCell({0, 1});
    EXPECT_EQ(arrowColumn(), -1);
    wait(31);
    EXPECT_EQ(arrowColumn(), 2);
}

TEST_F(IdleHint, CanBeAskedForAtOnce)
{
    play({"a.s"});
    runner().renderingApi()->showHintImmediately();
    wait(0.1);
    EXPECT_EQ(arrowColumn(), 2);
}

TEST_F(IdleHint, AHeroWhoCouldBeginAnOrderIsRecognisedButGetsNoArrow)
{
    legend['m'] = {"mayor-hero:1"};
    play({"mha"});
    const auto couldBegin = [](int column) {
        return runner().mergeHint->canShowExecutionOfOrdersHint(runner().getCell(Cell{column, 0}.point()));
    };
    EXPECT_FALSE(couldBegin(0)) << "The stock is empty";

    runner().getController<IOrdersController>()->addIngredient(
        20, ItemListBuilder::getItem("wheat-crops", 4), RefererCategory::FinishTask, nullptr);
    EXPECT_TRUE(couldBegin(0));
    EXPECT_FALSE(couldBegin(1)) << "His rewards are still to be collected";
    EXPECT_FALSE(couldBegin(2));
    // The hero in column 1 has rewards waiting and would draw the arrow himself. With him blocked,
    // -1 shows that the hero in column 0 gets none.
    blockColumn(1);
    EXPECT_EQ(hintNow(), -1);
}

TEST_F(IdleHint, TheKindDecidesBeforeTheDistance)
{
    play({"sfhua"});
    // The view is at the left end, so distance alone would choose 0, 1, 2, 3. The expected order
    // is the reverse: the unbuilt factory, the hero's reward, the ripe field and last the wood
    // source.
    lookAt({0, 0});
    for (const int column : {3, 2, 1, 0}) {
        EXPECT_EQ(hintNow(), column);
        blockColumn(column);
    }
    EXPECT_EQ(hintNow(), -1);
}

TEST_F(IdleHint, WithinAKindTheNearestWinsAndThenTableOrder)
{
    play({"f...f"});
    // From column 3 the fields are 1 and 3 columns away, so the one in column 4 wins. From column
    // 1 it is the other way round.
    lookAt({3, 2});
    EXPECT_EQ(hintNow(), 4);
    lookAt({1, 2});
    EXPECT_EQ(hintNow(), 0);

    // Both fields are now two columns away. The loop looks up which of them the table lists first,
    // so the test doesn't depend on how the table orders its cells.
    lookAt({2, 2});
    for (const auto& [point, cell] : runner().table->cells) {
        if (point != Cell{0, 0}.point() && point != Cell{4, 0}.point()) continue;
        EXPECT_EQ(hintNow(), Cell::at(point).column);
        break;
    }
}

TEST_F(IdleHint, WorkNeedsAFreeWorkerButPickingUpDoesNot)
{
    play({"suaa"});
    // Once both workers are busy, neither the source nor the unbuilt factory gets an arrow.
    for (const Cell cell : {Cell{2, 0}, Cell{3, 0}})
        ASSERT_TRUE(runner().getController<IWorkersController>()->useWorker(runner(), runner().getCell(cell.point())));
    EXPECT_EQ(hintNow(), -1);
    contentAt({0, 0})->remainingItems = 1;
    EXPECT_EQ(hintNow(), 0);
}

TEST_F(IdleHint, StaysAwayFromTutorialsAndBlockedArrows)
{
    play({"f"});
    TutorialManager::Instance().setActiveTutorial("Workers");
    EXPECT_EQ(hintNow(), -1);
    TutorialManager::Instance().stopActiveTutorial();

    runner().mergeMechanics->isArrowsBlocked.setValue(true);
    EXPECT_EQ(hintNow(), -1);
    runner().mergeMechanics->isArrowsBlocked.setValue(false);
    // This also proves that the field could be hinted at all along, so the two -1 above come from
    // the tutorial and the block.
    EXPECT_EQ(hintNow(), 0);
}

using MergeHints = GameTest;

TEST_F(MergeHints, PairTheNearestItemsOfOneType)
{
    using Hint = MergeHintBuilder::Hint;
    const MergeItem& wheat = *ItemListBuilder::getItemBySerializationId("wheat-crops:0");
    const MergeItem& gold = *ItemListBuilder::getItemBySerializationId("gold-item:0");
    MergeHintBuilder builder;
    builder.addMoveAblePoint({0, 0}, wheat);
    builder.addBlockedPoint({8, 8}, gold);
    builder.addBlockedPoint({8, 10}, gold);
    EXPECT_FALSE(builder.getHint()) << "The wheat has no partner, and no gold can be moved";
    EXPECT_FALSE(builder.getPointWithItem(gold));

    builder.addBlockedPoint({10, 0}, wheat);
    builder.addBlockedPoint({0, 6}, wheat);
    // The partners of the wheat at {0, 0} are 10 and 6 away, and the nearer one is taken. The
    // movable point comes first in a hint.
    EXPECT_EQ(builder.getHint(), (Hint{{0, 0}, {0, 6}}));
    // The new point is only 2 away from {10, 0}, which beats the pair 6 apart.
    builder.addMoveAblePoint({12, 0}, wheat);
    EXPECT_EQ(builder.getHint(), (Hint{{12, 0}, {10, 0}}));

    // Two given points are answered with their own pair even though a nearer one exists, but one
    // of them has to be movable.
    EXPECT_EQ(builder.getHint(MergePoint(0, 0), MergePoint(10, 0)), (Hint{{0, 0}, {10, 0}}));
    EXPECT_FALSE(builder.getHint(MergePoint(0, 6), MergePoint(10, 0)));
    EXPECT_FALSE(builder.getHint({}, {}, "gold-item:0"));
}

}
}
