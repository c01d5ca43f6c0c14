/*
 * Works out what a hero's recipe lacks, prices it in crystals, and sells it through the pop-up.
 * startRoute opens the pop-up with the list and its price, and a tap on the button leads to
 * buyIngredients, which pays, adds the ingredients to the stock and ends the route with true. The
 * list isn't stored: each step asks getMissingIngredients, which compares the recipe with the
 * stock of that moment.
 */
#include "popups/orders/ingredients_pop_up_route.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "economy/records/orders_recipe.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/crystals_payment.h"

namespace quarrytide {

IngredientsPopUpRoute::IngredientsPopUpRoute(Own<MergeCellContent> currentHero, Ref<MergeGameRunner> gameRunner)
    : currentHero(currentHero)
    , gameRunner(gameRunner)
    , controller(gameRunner->getController<IOrdersController>())
{
}

Task<bool> IngredientsPopUpRoute::startRoute(
    Own<MergeCellContent> content, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene)
{
    const auto route = make<IngredientsPopUpRoute>(content, gameRunner);
    const Ingredients missing = route->getMissingIngredients();
    return route->openPopUp(scene, IngredientsPopUp::Params{missing, getIngredientsPrice(missing)});
}

void IngredientsPopUpRoute::initButtons()
{
    onTap(popUp->onClick, &IngredientsPopUpRoute::buyIngredients);
}

IngredientsPopUpRoute::Ingredients IngredientsPopUpRoute::getMissingIngredients() const
{
    Ingredients missing;
    const auto recipe = controller->getCurrentRecipe(currentHero);
    // Only the shortfall is listed: with 5 needed and 3 owned, the entry is for 2. An ingredient
    // held in full is left out.
    for (const MergeItemQuantity& needed : recipe->ingredients)
        if (const int owned = controller->getIngredientCount(needed.item()); owned < needed.amount)
            missing.emplace_back(needed.mergeItemSerializationId, needed.amount - owned);
    return missing;
}

int IngredientsPopUpRoute::getIngredientsPrice(const Ingredients& ingredients)
{
    // Rarity is summed over all units before the one conversion to dollars and crystals. An
    // ingredient of rarity 1.5 taken twice adds 3, and one without an item or a rarity adds
    // nothing.
    float rarity = 0;
    for (const MergeItemQuantity& ingredient : ingredients)
        if (const ItemRef item = ingredient.item(); item && item->hasRarity())
            rarity += item->rarity * static_cast<float>(ingredient.amount);
    return CrystalsManager::getCrystalsPerDollars(MergeItem::rarityToDollars(rarity));
}

bool IngredientsPopUpRoute::isOffered() const
{
    // The board is checked as well as the pop-up, because the ingredients go to its controller.
    return isOpen() && gameRunner && gameRunner->isOpen();
}

Task<> IngredientsPopUpRoute::buyIngredients()
{
    // Price and benefit are worked out again at the tap, from the stock as it is then, and not
    // taken from the numbers the pop-up was opened with.
    const CrystalsPayment price{getIngredientsPrice(getMissingIngredients()),
        {RefererCategory::IngredientsPopUp, "buy-missing-ingredients:" + currentHero->item->serializeId()},
        make<InGameEventInfo>(), createBenefitForPurchased()};
    // A payment that doesn't go through ends here, and the stock stays as it was. The route isn't
    // finished by this, so its pop-up isn't closed from here.
    if (!co_await CrystalsPayment::pay(price, stillOffered())) co_return;
    addMissingIngredients();
    finish(true);
}

TransactionBenefit IngredientsPopUpRoute::createBenefitForPurchased() const
{
    TransactionBenefit benefit;
    // The benefit lists the same shortfall that addMissingIngredients later puts in the stock.
    for (const MergeItemQuantity& ingredient : getMissingIngredients())
        BonusGiftExtensions::addMergeItem(benefit, ingredient, gameRunner->currentTableId());
    return benefit;
}

void IngredientsPopUpRoute::addMissingIngredients() const
{
    // The list is built once, before the loop adds anything, so the growing stock can't shorten it
    // on the way.
    for (const MergeItemQuantity& ingredient : getMissingIngredients())
        controller->addIngredient(
            ingredient.amount, ingredient.item(), RefererCategory::IngredientsPopUp, make<InGameEventInfo>());
}

}
