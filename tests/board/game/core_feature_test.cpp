/*
 * Taps the cells of a small drawn board and checks what leaves it and what reaches the player's
 * coins or the stock of crops. A string draws one row, and a cell is given as column and row.
 */
#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "kit/board_test.h"

namespace quarrytide {
namespace {

class TapsOnItems : public BoardTest {
public:
    TapsOnItems()
    {
        legend['w'] = {"wheat-crops:4"};
        legend['$'] = {"banknotes-item:3"};
        legend['C'] = {"wood-chest:0"};
    }

    static int wheatInStock()
    {
        return runner().getController<IOrdersController>()->getIngredientCount(
            ItemListBuilder::getItem("wheat-crops", 4));
    }
};

TEST_F(TapsOnItems, CollectAConsumableAndLeaveAllElse)
{
    play({"$.a.C"});
    const int coins = player().coreData->coins;
    for (const int column : {0, 2, 4}) tapCell({column, 0});
    EXPECT_EQ(board(), Grid{"..a.C"});
    EXPECT_EQ(player().coreData->coins, coins + ItemListBuilder::getItem("banknotes-item", 3)->consumableAmount);
}

TEST_F(TapsOnItems, ADoubleTapOnACropCollectsAllCrops)
{
    // The first tap takes only the tapped crop. The second falls on the same cell, now empty, and
    // sends for the other two, which leave over time, hence the wait.
    play({"w.w.$", "a...w"});
    tapCell({0, 0});
    EXPECT_EQ(wheatInStock(), 1);
    tapCell({0, 0});
    wait(3);
    EXPECT_EQ(board(), (Grid{"....$", "a...."}));
    EXPECT_EQ(wheatInStock(), 3);
}

TEST_F(TapsOnItems, ATapOnAnotherItemForgetsTheCrop)
{
    play({"w.w.$"});
    tapCell({0, 0});
    // The banknotes go at the first of these taps, so the second hits an empty cell that held no
    // crop.
    tapCell({4, 0});
    tapCell({4, 0});
    wait(3);
    EXPECT_EQ(board(), Grid{"..w.."});
}

}
}
