/*
 * Asks after each merge whether a hero's recipe needs crops, and if so tries to start the sale.
 * The pop-up fills its amounts from the sale's info.
 */
#include "shop/offers/harvest_season_offer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_orders_logic.h"
#include "shop/sales/sale.h"

namespace quarrytide {

void HarvestSeasonOfferRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem&) {
        if (gameRunner->mergeOrdersLogic->isHeroesRecipeRequireCrops()) tryToStart(gameRunner);
    });
}

void HarvestSeasonPopUp::initContents()
{
    explainChest("ingredient-chest", 2);
    showAmount(energyAmount, sale->info->getEntityTypeAmount(EntityType::Energy));
    showAmount(crystalAmount, sale->info->getCrystalAmount());
    // The first item of the sale stands for the chests explained above.
    showAmount(ingredientAmount, sale->info->getFirstItemAmount());
}

}
