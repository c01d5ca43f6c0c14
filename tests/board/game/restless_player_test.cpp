/*
 * Plays a random but repeatable game, and after each round of gestures compares the live table
 * with its views, the last saved table and the coin counter. The test lays out a board, fires
 * gestures with only short steps between them, then waits once before it checks. The random
 * choices come from one sequence, so adding, removing or reordering a draw changes the games that
 * the seeds stand for.
 */
#include "board/game/merge_input_handler.h"
#include "board/game/scripted_board_test.h"
#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/random.h"
#include "engine/ui/sprite.h"
#include "kit/world_test.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"
#include "world/overlays/selected_tile_widget.h"

namespace quarrytide {
namespace {

// Taps and drags at random, and waits for no animation. Each seed plays the same game every time.
class RestlessPlayer : public ScriptedBoardTest, public testing::WithParamInterface<int> {
public:
    // These letters serve twice: the test's grid is drawn with them, and bringAnItem looks up its
    // items in the same legend.
    RestlessPlayer()
    {
        level = 20;
        legend['w'] = {"wheat-crops:4"};
        legend['$'] = {"banknotes-item:1"};
        legend['o'] = {"wood-source:6"};
    }

    void makeAGesture()
    {
        const Vector2 spot = overSomeCell();
        // The spot is drawn before the case is known, so bringAnItem uses up those draws too. The
        // default takes the numbers that no case names, which makes a plain drag the most frequent
        // gesture.
        switch (dice.next(0, 10)) {
        case 0:
            return tap(spot);
        case 1:
            tap(spot);
            wait(0.1);
            return tap(spot);
        case 2:
        case 3:
            return bringAnItem();
        case 4:
            dragAround(spot);
            // A negative x lies off the screen, so this drag is let go outside the view.
            moveTo(Vector2{-5, 500});
            return letGo();
        default:
            dragAround(spot);
            return letGo();
        }
    }

    static void expectEachItemAtRestOnItsCell()
    {
        size_t items = 0;
        for (const auto& [point, cell] : runner().table->cells) {
            // A large item is counted once, at its base cell. The cells marked as part of it are
            // skipped.
            if (!cell->content() || cell->partOf) continue;
            ++items;
            SCOPED_TRACE(cell->content()->item->serializeId() + " on " + point.ToString());
            const auto view = runner().getCellContentRenderer(cell->content());
            ASSERT_TRUE(view);
            EXPECT_EQ(view->cellCoordinates, point);
            EXPECT_EQ(view->currentPositionPoint(), point);
            EXPECT_NEAR(view->object()->localScale().x, CellContentRenderer::baseScale(), 1e-4);
            EXPECT_NEAR(Vector2(view->widgetRoot->object()->localPosition()).length(), 0, 0.01);
            EXPECT_FALSE(cell->content()->isOnAnimation.value());
            EXPECT_EQ(
                runner().tableController->lastTable().value()->getCell(point)->content()->id, cell->content()->id);
        }
        // A view left behind by a removed item, or a second view of one item, makes these numbers
        // differ.
        EXPECT_EQ(scene()->object()->componentsInChildren<CellContentRenderer>(true).size(), items);
        for (const auto& frame : scene()->object()->componentsInChildren<SelectedTileWidget>())
            EXPECT_FALSE(frame->sprite->object()->active()) << "The frame under an item was left on";
    }

    RandomSequence dice{static_cast<uint32_t>(GetParam())};

private:
    // The fog around the open ground is among the cells.
    Vector2 overSomeCell()
    {
        // Braces evaluate their values from left to right, so a seed gives the same cell with each
        // compiler. Function arguments would not promise that.
        const Vector2 point = Cell{dice.next(0, 6), dice.next(0, 5)}.point();
        return runner().userInput->cam()->worldToScreen(Isometric::IsoToScreen({point.x, 0, point.y}));
    }
    void dragAround(Vector2 from)
    {
        press(from);
        for (int stops = dice.next(1, 4); stops > 0; --stops) {
            moveTo(overSomeCell(), 2);
            step(dice.next(0, 6));
        }
    }
    void bringAnItem()
    {
        // Repeated letters are weights: "a" and "w" each come up twice as often as "$" or "T".
        const auto item = ItemListBuilder::getItemBySerializationId(legend.at("aaww$T"[dice.next(0, 6)]).key);
        mechanics().produceFlyBonusItems({30, 0}, item, MoveType::FlyBonusProduceItems);
    }
};

TEST_P(RestlessPlayer, LeavesViewsCountersAndTheSaveInStepWithTheBoard)
{
    playScripted({"aaw$$", "aww.$", "L+wbb", "++aab", "o.aaw"});
    for (int round = 0; round < 6 && !HasFailure(); ++round) {
        for (int gesture = 0; gesture < 20; ++gesture) {
            // overSomeCell goes through the camera as it stands, so the view is put back before
            // each gesture.
            lookAt({2, 2});
            makeAGesture();
            step(dice.next(0, 8));
        }
        // The gestures leave animations unfinished, and the checks hold only for a board at rest.
        wait(5);
        expectEachItemAtRestOnItsCell();
        EXPECT_EQ(WorldTest::counter("Coins"), std::to_string(player().coreData->coins));
        EXPECT_FALSE(runner().inputHandler->isDragActive.value() || mechanics().isDoubleClickCollectInProcess);
    }
}

// Range leaves out its end, so the seeds are 1, 2 and 3.
INSTANTIATE_TEST_SUITE_P(Board, RestlessPlayer, testing::Range(1, 4));

}
}
