/*
 * Buys crops by tapping through the market and judges success by the player's coins. The orders of
 * the heroes on the board yield a set of lacking crops. If there are any, and coins and free cells
 * suffice, the hand opens the market and its tab, then scrolls to the row of each crop and taps
 * its button.
 */
#include "kit/scripted_player/shopping.h"

#include "backend/records/player_core_data.h"
#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_orders_logic.h"
#include "economy/records/orders_recipe.h"
#include "kit/board_test.h"
#include "kit/scripted_player/careful_hand.h"
#include "kit/scripted_player/glance.h"
#include "popups/market/market_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shop/market/i_purchase_row_piece.h"

namespace quarrytide {

namespace {
constexpr int coinsForALot = 1000; // No lot costs more.
constexpr int cellsForALot = 15; // The parcel is unpacked only while the board has room to spare.

int64_t coinsOwned()
{
    return PlayTest::player().coreData->coins;
}
}

bool Shopping::buyMissingCrops()
{
    const auto crops = missingCrops();
    // Exactly 1000 coins and 15 free cells are enough; with 999 coins or 14 cells the market stays
    // closed.
    if (crops.empty() || coinsOwned() < coinsForALot || Glance(BoardTest::runner()).freeCells < cellsForALot)
        return false;
    for (const char* button : {"Market/Button", "IngredientsTab"}) {
        if (!hand.tapButton(GameTest::find(button))) return false;
        hand.pause(0.6);
    }
    // Counting visits every crop, whereas a search for the first success would stop after one
    // purchase.
    return std::ranges::count_if(crops, [this](const std::string& crop) { return buy("crops_5_" + crop); }) > 0;
}

std::set<std::string> Shopping::missingCrops()
{
    const auto orders = BoardTest::runner().getController<IOrdersController>();
    std::set<std::string> missing;
    for (const Thing& thing : Glance(BoardTest::runner()).things) {
        if (!thing.is(SpecialItemType::Hero) || !MergeOrdersLogic::orderIsEmpty(thing.content)) continue;
        const auto recipe = orders->getCurrentRecipe(thing.content);
        if (!recipe) continue;
        // An order for 5 with a count of 3 adds its crop. Two heroes who lack the same crop leave
        // one entry.
        for (const MergeItemQuantity& wanted : recipe->ingredients)
            if (orders->getIngredientCount(wanted.item()) < wanted.amount) missing.insert(wanted.item()->serializeId());
    }
    return missing;
}

bool Shopping::buy(const std::string& offerId)
{
    const auto market = GameTest::only<MarketPopUp>();
    const int64_t coinsBefore = coinsOwned();
    // Earlier lots have lowered the coins, so they are checked again: of 1500, a lot for 600
    // leaves 900, and the next crop is refused.
    if (!market || coinsBefore < coinsForALot) return false;
    const auto found =
        std::ranges::find(market->instantiatedOffers, offerId, [](const auto& row) { return row->itemID; });
    if (found == market->instantiatedOffers.end()) return false;

    const auto row = *found;
    market->animateScroll(0.2f, row->iconTransform());
    hand.pause(0.6);
    if (row && hand.tapButton(row->currentButton->object())) hand.pause(3);
    return coinsOwned() < coinsBefore;
}

}
