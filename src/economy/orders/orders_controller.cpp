/*
 * Keeps the heroes, their drawn recipes and the ingredient stock of one table, and derives from
 * them what can be made and which status to show. A hero's cell content leads by its id to its
 * record, which holds a recipe index and the ingredients rolled for it; the stock is then compared
 * with those ingredients. Changes are written to the shared record first, then signalled where
 * listeners need to know, then queued for the backend. A stock signal also recomputes the overall
 * status. Repairs and the overall status need the hero logic, so they do nothing until
 * setHeroLogic() has supplied it.
 */
#include "economy/orders/orders_controller.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_orders_logic.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/records/record_lists.h"
#include "economy/orders/i_order_recipes.h"
#include "economy/orders/i_orders_manager_api.h"
#include "economy/records/amounts.h"
#include "economy/records/orders_recipe.h"
#include "economy/records/progress_actions.h"
#include "engine/core/log.h"
#include "popups/discoveries/discoveries_manager.h"
#include "runtime/util/u_random.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

namespace {
constexpr auto ingredientKey = &MergeItemQuantity::mergeItemSerializationId;

// Adds to the item's entry, which is appended when there is none.
void addToEntry(Ingredients& list, const std::string& key, int amount)
{
    // With 3 of a key in the list, adding 2 leaves one entry of 5; without the key, a new entry of
    // 2 is appended. Keeping one entry per key matters because the lookups here read a single
    // entry.
    const auto entry = positionOf(list, ingredientKey, key);
    if (entry == list.end())
        list.emplace_back(key, amount);
    else
        entry->amount = addAmount(entry->amount, amount);
}

Own<OrderObject> createOrderObject(const MergeCellContent& content)
{
    // Recipe fields keep their defaults here; for a hero, refreshHeroRecipe() fills them
    // afterwards. The content must have an item, which addOrderObject() has checked.
    const auto record = make<OrderObject>();
    record->objectId = content.id;
    record->orderType = content.item->specialItemType;
    record->factoryType = content.item->factoryType;
    record->heroType = content.item->heroType;
    return record;
}
}

OrdersController::OrdersController(const std::string& tableId, Own<IOrderRecipes> recipes,
    Ref<IElectorsController> electorsController, Ref<IOrdersManagerApi> managerApi)
    : managerApi(managerApi)
    , electorsController(electorsController)
    , recipes(std::move(recipes))
    , playerOrders(make<PlayerOrders>())
{
    // The table id is what ties a saved record to its table. A table without a stored record goes
    // on using this one, so its first save must already carry the id.
    playerOrders->tableId = tableId;
}

void OrdersController::made()
{
    // Code that changes an amount only has to emit ingredientChanged; the overall status follows
    // from this subscription.
    ingredientChanged.subscribe(&MergeApi::ManagersContext(), [this] { updateOrdersStatus(); });
}

void OrdersController::setHeroLogic(const Own<MergeOrdersLogic>& newMergeOrdersLogic)
{
    mergeOrdersLogic = newMergeOrdersLogic;
    // The status couldn't be computed without the logic, so it is brought up to date at once
    // instead of at the next stock change.
    updateOrdersStatus();
}

// ---- The player record --------------------------------------------------------------------------------------------

void OrdersController::onPlayerUpdated(const Own<PlayerOrders>& newPlayerOrders, const Own<Stock>& newIngredients)
{
    playerOrders = newPlayerOrders;
    stock = newIngredients;
    // The record and the stock are taken over even without hero logic. The repairs have to wait,
    // because drawing a recipe needs the merge rules that are reached through it.
    if (!mergeOrdersLogic) return;
    repairHeroes();
    repairStock();
}

void OrdersController::repairHeroes()
{
    for (const Own<OrderObject>& hero : playerOrders->heroes) {
        // One invalid ingredient is enough to redraw the hero's whole recipe. A hero without
        // ingredients passes this test and keeps its record as it is.
        if (std::ranges::none_of(hero->recipeIngredients, MergeOrdersLogic::isNotValidOrderItem)) continue;
        refreshHeroRecipe(*hero, *mergeOrdersLogic->tableController->mergeRules());
        managerApi->updateOrdersInPlayer(playerOrders, PendingActionMode::SaveAndNotifyLater);
    }
}

void OrdersController::repairStock()
{
    Stock invalid = MergeOrdersLogic::getNonValidateIngredientsAndOrders(*stock);
    if (invalid.empty()) return;
    // The backend reads each amount as the new total, and would keep an entry whose total isn't 0.
    for (MergeItemQuantity& entry : invalid) entry.amount = 0;
    managerApi->updateOrdersInPlayer(
        playerOrders, make<IngredientRemoveAction>(invalid, true), PendingActionMode::SaveAndNotifyLater);
}

void OrdersController::saveOnBackend()
{
    // Callers finish their changes to the record before this call, because the immediate mode
    // publishes the player record and may replace playerOrders and stock before it returns.
    managerApi->updateOrdersInPlayer(playerOrders, PendingActionMode::SaveAndNotifyImmediately);
}

void OrdersController::saveOnBackend(const Own<PendingAction>& ingredientAction)
{
    managerApi->updateOrdersInPlayer(playerOrders, ingredientAction, PendingActionMode::SaveAndNotifyImmediately);
}

// ---- The stock ----------------------------------------------------------------------------------------------------

// Both changes read the total that they save after the listeners have run, because those may change the stock too.
void OrdersController::addIngredient(
    int amount, const MergeItem* item, RefererCategory category, const Own<InGameEventInfo>& currentEvent)
{
    // A null item or an amount below 1 changes nothing, signals nothing and logs no event.
    if (amount <= 0 || !item) return;
    addToEntry(*stock, item->serializeId(), amount);
    ingredientChanged.emit();
    // With 3 in stock and 2 added, the action carries 5, while the analytics event below carries
    // the 2 that were earned.
    saveOnBackend(make<IngredientSaveAction>(Stock{MergeItemQuantity::set(getIngredientCount(item), item)}));
    AnalyticsManager::Instance().logGameEconomyEvent(GameEconomyAnalyticsType::Standalone, GameEconomyType::Earned,
        PaymentCurrency::Orders, amount, category, currentEvent, "");
}

bool OrdersController::useIngredient(int amount, const MergeItem* item)
{
    // This check also rejects a null item and an amount below 1, and it proves that the stock has
    // an entry. The lookup below can therefore be dereferenced without another test.
    if (!hasEnoughIngredient(amount, item)) return false;
    const auto entry = positionOf(*stock, ingredientKey, item->serializeId());
    entry->amount -= amount;
    // An entry that is used up is removed instead of staying at 0. Using 5 of 5 erases it, and
    // getIngredientCount() then reports 0, which is the total that gets saved. The iterator is
    // invalid from here on.
    if (entry->amount < 1) stock->erase(entry);
    ingredientChanged.emit();
    saveOnBackend(make<IngredientRemoveAction>(Stock{MergeItemQuantity::set(getIngredientCount(item), item)}, false));
    return true;
}

int OrdersController::getIngredientCount(const MergeItem* item) const
{
    // A null item and an item without an entry both count as 0, so callers needn't tell them
    // apart.
    if (!item) return 0;
    const auto entry = positionOf(*stock, ingredientKey, item->serializeId());
    return entry == stock->end() ? 0 : entry->amount;
}

bool OrdersController::hasEnoughIngredient(int amount, const MergeItem* item) const
{
    // An amount of 0 or less is never enough, whatever the stock holds. A recipe entry with such
    // an amount therefore counts as missing.
    return amount > 0 && getIngredientCount(item) >= amount;
}

bool OrdersController::isInStock(const MergeItemQuantity& ingredient) const
{
    return hasEnoughIngredient(ingredient.amount, ingredient.item());
}

// ---- Registering --------------------------------------------------------------------------------------------------

void OrdersController::addOrderObject(const Content& content, const MergeRules& mergeRules)
{
    // Content without an item is ignored, and so are items of other special types. The methods
    // called below rely on the item being there.
    if (!content || !content->item) return;
    switch (content->item->specialItemType) {
    case SpecialItemType::Hero:
        return addHero(content, mergeRules);
    case SpecialItemType::Factory:
        return addFactory(content);
    case SpecialItemType::AnimalFactory:
        return addAnimalFactory(content);
    default:
        return;
    }
}

void OrdersController::addHero(const Content& content, const MergeRules& mergeRules)
{
    // An id that is already registered keeps its record and recipe, so the same content can be
    // passed in repeatedly.
    if (getOrderObject(content)) return;
    const auto hero = createOrderObject(*content);
    // The recipe is drawn before the hero joins the list, so neither the listeners nor the save
    // see a hero without one.
    refreshHeroRecipe(*hero, mergeRules);
    playerOrders->heroes.push_back(hero);
    registeredHeroes.setValue(registeredHeroes.value() + 1);
    heroChanged.emit();
    saveOnBackend();
}

void OrdersController::addFactory(const Content& content)
{
    // Factories are looked up by object id, and a second registration would otherwise add a
    // duplicate with its own experience.
    if (getFactoryObject(content->id)) return;
    playerOrders->factories.push_back(createOrderObject(*content));
    saveOnBackend();
}

void OrdersController::addAnimalFactory(const Content& content)
{
    if (getAnimalFactoryObject(content->id)) return;
    // Animal factories have a record type and a list of their own, so getFactoryObject() doesn't
    // find them.
    const auto factory = make<AnimalFactoryObject>();
    factory->objectId = content->id;
    playerOrders->animalFactories.push_back(factory);
    saveOnBackend();
}

Own<OrderObject> OrdersController::getOrderObject(const Content& content) const
{
    // Searches the heroes only; a factory's content gives an empty result. A missing hero type is
    // filled in on the shared record even though the method is const, and reaches the backend with
    // a later save.
    if (!content) return {};
    const auto hero = findRecord(playerOrders->heroes, &OrderObject::objectId, content->id);
    if (hero && hero->heroType == HeroType::None) hero->heroType = content->item->heroType; // Old saves have no type.
    return hero;
}

void OrdersController::forgetHero(const Guid& objectId)
{
    // Removes the record from memory without a signal or a save. The removal is sent when
    // something else saves this table's orders.
    std::erase_if(playerOrders->heroes, [&](const Own<OrderObject>& hero) { return hero->objectId == objectId; });
}

// ---- Drawing a recipe ---------------------------------------------------------------------------------------------

void OrdersController::updateHero(const Content& content, const MergeRules& mergeRules)
{
    const auto hero = getOrderObject(content);
    // Content that isn't a registered hero is ignored; this method never registers one.
    if (!hero) return;
    refreshHeroRecipe(*hero, mergeRules);
    saveOnBackend();
}

void OrdersController::refreshHeroRecipe(OrderObject& hero, const MergeRules& mergeRules)
{
    // The index has to be set first, because the ingredients are built from the recipe that
    // hero.recipeId names. Drawing before the assignment also lets the old index be excluded.
    hero.recipeId = getRandomHeroesRecipeIndex(hero);
    hero.recipeIngredients = createHeroRecipeIngredients(mergeRules, hero);
}

int OrdersController::getRandomHeroesRecipeIndex(const OrderObject& hero) const
{
    std::vector<int> candidates = recipes->getAvailableHeroRecipeIndexes(hero.heroType);
    // The current recipe is left out so that a redraw changes it. Candidates 2, 5 and 7 with 5 as
    // the current one leave 2 or 7; if 5 was the only candidate, the result is index 0.
    std::erase(candidates, hero.recipeId);
    return candidates.empty() ? 0 : URandom::getArrayRandomElement(candidates);
}

IOrdersController::Stock OrdersController::createHeroRecipeIngredients(
    const MergeRules& mergeRules, const OrderObject& hero) const
{
    const auto recipe = recipes->getHeroRecipeByIndex(hero.heroType, hero.recipeId);
    Stock rolled;
    // Shared by the entries of this recipe, so that a later placeholder knows which items earlier
    // ones have taken.
    std::vector<const MergeItem*> chosen;
    for (const MergeItemQuantity& entry : recipe->ingredients) {
        const MergeItemQuantity ingredient = resolvePlaceholder(entry, chosen);
        const MergeItem* item = ingredient.item();
        // An entry that names no item, or one the table doesn't accept in orders, is logged and
        // dropped. The hero's list can thus be shorter than the recipe's. Entries that end up with
        // the same item are added up: 2 and 3 become 5. Kept apart, each would be compared with
        // the stock on its own, and a stock of 3 would seem to cover both.
        if (item && mergeRules.isOrderItem(item->mergeConsumableType))
            addToEntry(rolled, ingredient.mergeItemSerializationId, ingredient.amount);
        else
            logError("Recipe invalid try add:" + ingredient.mergeItemSerializationId
                + " / Recipe item: " + entry.mergeItemSerializationId);
    }
    return rolled;
}

// Lets the table's electors choose an item that wasn't chosen yet. Where no elector answers, the result names no item.
MergeItemQuantity OrdersController::resolvePlaceholder(
    const MergeItemQuantity& entry, std::vector<const MergeItem*>& chosen) const
{
    const MergeItem* placeholder = entry.item();
    // An ordinary ingredient is used as written; only an item with an elector type stands for a
    // choice.
    if (!placeholder || placeholder->electorType == ElectorType::None) return entry;
    const MergeItem* item = electorsController->getAdaptiveItem(placeholder->electorType, chosen);
    if (!item) return {};
    chosen.push_back(item);
    // The elected item always supplies the group, but the level depends on the elector. If the
    // placeholder has level 3 and the elected item level 5, HeroOrdersElector gives level 5 and
    // other electors give level 3.
    const int level = placeholder->electorType == ElectorType::HeroOrdersElector ? item->level : placeholder->level;
    return {MergeItemId{item->groupId, level}.serializeId(), entry.amount};
}

// ---- What the stock covers ----------------------------------------------------------------------------------------

Own<OrdersRecipe> OrdersController::getCurrentRecipe(const Content& content) const
{
    const auto hero = getOrderObject(content);
    if (!hero || hero->orderType != SpecialItemType::Hero) return {};
    // The recipe is copied because the list in recipes is shared; setting the ingredients on the
    // original would change it for other heroes too. The hero's stored ingredients replace the
    // placeholders, so the choice made at the draw stays the same between calls.
    const auto recipe = make<OrdersRecipe>(*recipes->getHeroRecipeByIndex(hero->heroType, hero->recipeId));
    recipe->ingredients = hero->recipeIngredients;
    return recipe;
}

std::optional<MergeItemQuantity> OrdersController::findMissingIngredient(const OrdersRecipe& recipe) const
{
    // Returns the first entry that isn't covered, in recipe order, with the full amount needed and
    // not the shortfall. A recipe without ingredients has nothing missing and counts as covered.
    for (const MergeItemQuantity& ingredient : recipe.ingredients)
        if (!isInStock(ingredient)) return ingredient;
    return std::nullopt;
}

bool OrdersController::canMakeRecipe(const Content& content, const Own<OrdersRecipe>& recipe) const
{
    if (!getOrderObject(content)) return false;
    // An empty recipe stands for the hero's current one. Any other recipe is checked as given, but
    // the content must still belong to a registered hero.
    const auto wanted = recipe ? recipe : getCurrentRecipe(content);
    return wanted && !findMissingIngredient(*wanted);
}

bool OrdersController::hasEnoughIngredientsForRecipe(const Content& content) const
{
    // Stock alone isn't enough: a hero whose order isn't empty can't start another.
    return canMakeRecipe(content, {}) && MergeOrdersLogic::orderIsEmpty(content);
}

bool OrdersController::hasEnoughSpecialTypeIngredientsForRecipe(const Content& content, MergeConsumableType type) const
{
    const auto recipe = getCurrentRecipe(content);
    if (!recipe || !MergeOrdersLogic::orderIsEmpty(content)) return false;
    // Ingredients of another type and items not yet discovered don't count against the result.
    // With 2 of 2 in stock for this type and 0 of 4 for another, the answer is true, and so it is
    // when no ingredient has this type.
    return std::ranges::all_of(recipe->ingredients, [&](const MergeItemQuantity& ingredient) {
        const MergeItem* item = ingredient.item();
        const bool counts = item && item->mergeConsumableType == type
            && DiscoveriesManager::Instance().isKnownItem(item->serializeId());
        return !counts || isInStock(ingredient);
    });
}

// ---- Statuses -----------------------------------------------------------------------------------------------------

OrderStatus OrdersController::getHeroStatus(const Content& content) const
{
    // The order's own state comes before the stock, so a running, completed or recharging hero
    // never shows whether the next recipe could be made.
    if (MergeOrdersLogic::orderInProgress(content)) return OrderStatus::InProgress;
    if (MergeOrdersLogic::orderCompleted(content)) return OrderStatus::Sufficiently;
    if (MergeOrdersLogic::orderIsRecharging(content)) return OrderStatus::Reloading;
    // Against what the names suggest, UnSufficiently means here that the stock covers the recipe,
    // and Clear that it doesn't.
    return canMakeRecipe(content, {}) ? OrderStatus::UnSufficiently : OrderStatus::Clear;
}

OrderStatus OrdersController::getOrdersStatus(const std::vector<Content>& orders) const
{
    // The first hero that is completed or could start decides, so the order of the list matters;
    // later heroes aren't looked at.
    for (const Content& content : orders) {
        if (MergeOrdersLogic::orderCompleted(content)) return OrderStatus::Sufficiently;
        if (hasEnoughIngredientsForRecipe(content)) return OrderStatus::UnSufficiently;
    }
    return OrderStatus::Clear;
}

void OrdersController::updateOrdersStatus()
{
    // Without hero logic the status keeps its value. Otherwise heroChanged is emitted only if
    // setValue() returns true.
    if (mergeOrdersLogic && overallStatus.setValue(getOrdersStatus(mergeOrdersLogic->getHeroes()))) heroChanged.emit();
}

OrderStatus OrdersController::getProductStatus(const Content& content, const Own<OrdersRecipe>& recipe) const
{
    const bool isRunning = MergeOrdersLogic::orderInProgress(content);
    // The state of the running or completed order belongs to the hero's current recipe alone;
    // other recipes skip it and are judged by the stock.
    if (recipe->equals(getCurrentRecipe(content))) {
        if (MergeOrdersLogic::orderCompleted(content)) return OrderStatus::Sufficiently;
        if (isRunning) return OrderStatus::InProgress;
    }
    const bool canMake = canMakeRecipe(content, recipe);
    // A recipe that pays something a waiting hero lacks gets its own pair of statuses, and a
    // running order doesn't blur it.
    if (isHeroRequiresFactoryProduct(*recipe))
        return canMake ? OrderStatus::UnSufficiently : OrderStatus::InBlurUnSufficiently;
    // Clear means here that the recipe can be made now, unlike in getHeroStatus(), where it means
    // that ingredients are missing.
    return canMake && !isRunning ? OrderStatus::Clear : OrderStatus::InBlur;
}

// What the heroes who wait for their order still lack.
IOrdersController::Stock OrdersController::getRequiredItemsForHeroes() const
{
    Stock lacking;
    if (!mergeOrdersLogic) return lacking;
    for (const Content& hero : mergeOrdersLogic->getHeroes()) {
        const auto recipe = getCurrentRecipe(hero);
        if (!recipe || !MergeOrdersLogic::orderIsEmpty(hero)) continue;
        // Each hero is compared with the whole stock, as if no other hero drew on it. An entry
        // keeps the full amount: needing 5 with 3 in stock adds 5, not 2. The same item can appear
        // once for each hero.
        for (const MergeItemQuantity& ingredient : recipe->ingredients)
            if (!isInStock(ingredient)) lacking.push_back(ingredient);
    }
    return lacking;
}

// Whether the recipe pays an item that a waiting hero lacks.
bool OrdersController::isHeroRequiresFactoryProduct(const OrdersRecipe& recipe) const
{
    // Gathered once before the loop, since it walks the recipes of the waiting heroes.
    const Stock lacking = getRequiredItemsForHeroes();
    // Only the item matters, by group and level; the amounts that are paid and lacked aren't
    // compared.
    return std::ranges::any_of(recipe.rewards->fixedItems, [&](const ProducedFixedItem& reward) {
        return positionOf(lacking, ingredientKey, MergeItemId{reward.groupId, reward.level}.serializeId())
            != lacking.end();
    });
}

}
