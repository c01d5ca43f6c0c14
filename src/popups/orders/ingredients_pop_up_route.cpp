#include "popups/orders/ingredients_pop_up_route.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "economy/records/orders_recipe.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "popups/orders/ingredients_pop_up.h"
#include "runtime/util/scope_exit.h"

#include <utility>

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
    forget(route->openPopUp(scene));
    return route->hasBought.task();
}

// This coroutine keeps the route alive for as long as the pop-up may call it.
Task<> IngredientsPopUpRoute::openPopUp(Ref<GameScene> scene)
{
    const Ingredients missing = getMissingIngredients();
    co_await PopUp::show<IngredientsPopUp>(scene, [this, missing](Ref<IngredientsPopUp> opened) {
        popUp = opened;
        popUp->init({missing, getIngredientsPrice(missing)});
        popUp->signalOnClose.AddListener(this, &IngredientsPopUpRoute::onClose);
        popUp->onClick.AddListener(this, [this] { forget(buyIngredients()); });
    });
    onClose();
}

IngredientsPopUpRoute::Ingredients IngredientsPopUpRoute::getMissingIngredients() const
{
    Ingredients missing;
    const auto recipe = controller->getCurrentRecipe(currentHero);
    for (const MergeItemQuantity& needed : recipe->ingredients)
        if (const int owned = controller->getIngredientCount(needed.item()); owned < needed.amount)
            missing.emplace_back(needed.mergeItemSerializationId, needed.amount - owned);
    return missing;
}

int IngredientsPopUpRoute::getIngredientsPrice(const Ingredients& ingredients)
{
    float rarity = 0;
    for (const MergeItemQuantity& ingredient : ingredients)
        if (const ItemRef item = ingredient.item(); item && item->hasRarity())
            rarity += item->rarity * static_cast<float>(ingredient.amount);
    return CrystalsManager::getCrystalsPerDollars(MergeItem::rarityToDollars(rarity));
}

bool IngredientsPopUpRoute::canAct() const
{
    return popUp && !popUp->hideStarted() && gameRunner && gameRunner->isOpen();
}

Task<> IngredientsPopUpRoute::buyIngredients()
{
    if (!canAct() || std::exchange(isBuying, true)) co_return;
    const ScopeExit done([this] { isBuying = false; });

    const int price = getIngredientsPrice(getMissingIngredients());
    const PurchaseReferer referer{
        RefererCategory::IngredientsPopUp, "buy-missing-ingredients:" + currentHero->item->serializeId()};
    const bool canPay =
        co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, referer, make<InGameEventInfo>());
    if (!canPay || !canAct()) co_return;

    const TransactionBenefit prize = createBenefitForPurchased();
    CrystalsManager::Instance().subtractCrystals(
        referer.refererId, price, referer.referer, &prize, make<InGameEventInfo>());
    addMissingIngredients();
    popUp->hide();
    hasBought.set(true);
}

TransactionBenefit IngredientsPopUpRoute::createBenefitForPurchased() const
{
    TransactionBenefit benefit;
    for (const MergeItemQuantity& ingredient : getMissingIngredients())
        BonusGiftExtensions::addMergeItem(benefit, ingredient, gameRunner->currentTableId());
    return benefit;
}

void IngredientsPopUpRoute::addMissingIngredients() const
{
    for (const MergeItemQuantity& ingredient : getMissingIngredients())
        controller->addIngredient(
            ingredient.amount, ingredient.item(), RefererCategory::IngredientsPopUp, make<InGameEventInfo>());
}

}
