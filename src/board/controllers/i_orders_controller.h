#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "board/controllers/order_status.h"
#include "board/model/merge_item_quantity.h"
#include "board/model/merge_item_types.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

class MergeOrdersLogic;
class MergeRules;
struct AnimalFactoryObject;
struct InGameEventInfo;
struct MergeCellContent;
struct OrderObject;
struct OrdersRecipe;
struct PlayerOrders;
enum class RefererCategory;

// The store and rule book behind the orders of one table: which recipe each hero holds, how far each animal factory has
// come, and the stock of ingredients that both tables share. Whether a hero's order is running is kept in the hero's
// content on the board. Asking about a content that was never registered gives none, false or 0.
class IOrdersController : public IControllersFeature {
public:
    using Content = Own<MergeCellContent>;
    using Stock = std::vector<MergeItemQuantity>;

    // Fires when a hero is registered and when the overall status changes.
    virtual Subject<>& onHeroChange() = 0;
    virtual Subject<>& onIngredientChange() = 0;
    // Counts the heroes that this controller has registered; those that came with the player record don't count.
    virtual BehaviorSubject<int>& heroesQuantity() = 0;
    virtual BehaviorSubjectEnum<OrderStatus>& ordersStatus() = 0;

    // Each board hands in its logic when it starts. The controller keeps it after the board has closed.
    virtual void setHeroLogic(const Own<MergeOrdersLogic>& newMergeOrdersLogic) = 0;
    // Adopts the player record's own objects, and repairs orders and stock that name items which are no ingredients.
    virtual void onPlayerUpdated(const Own<PlayerOrders>& newPlayerOrders, const Own<Stock>& newIngredients) = 0;

    // The stock of ingredients
    virtual void addIngredient(
        int amount, const MergeItem* item, RefererCategory category, const Own<InGameEventInfo>& currentEvent) = 0;
    // Changes nothing and answers false when the stock doesn't cover the amount.
    virtual bool useIngredient(int amount, const MergeItem* item) = 0;
    virtual bool hasEnoughIngredient(int amount, const MergeItem* item) const = 0;
    virtual int getIngredientCount(const MergeItem* item) const = 0;
    // The stock itself. Every change moves the changed entry to its end, so don't change it while you walk it.
    virtual const Stock& getIngredients() const = 0;
    virtual const Own<Stock>& ingredients() const = 0;
    virtual void setIngredients(const Own<Stock>& newIngredients) = 0;

    // Registers a hero or a factory, unless it is known already. A new hero draws its first recipe.
    virtual void addOrderObject(const Content& content, const MergeRules& mergeRules) = 0;

    // Heroes and their recipes
    virtual Own<OrderObject> getOrderObject(const Content& content) const = 0;
    // Drops the record of a content id that is no longer on the board. The next save carries that.
    virtual void forgetHero(const Guid& objectId) = 0;
    // Gives the hero a new recipe and saves it.
    virtual void updateHero(const Content& content, const MergeRules& mergeRules) = 0;
    // Gives the hero a new recipe without saving.
    virtual void refreshHeroRecipe(OrderObject& hero, const MergeRules& mergeRules) = 0;
    // The hero's recipe with the ingredients that were rolled for it.
    virtual Own<OrdersRecipe> getCurrentRecipe(const Content& content) const = 0;
    // Whether the stock covers the recipe; without a recipe, whether it covers the hero's current one.
    virtual bool canMakeRecipe(const Content& content, const Own<OrdersRecipe>& recipe) const = 0;
    virtual std::optional<MergeItemQuantity> findMissingIngredient(const OrdersRecipe& recipe) const = 0;
    // Whether the hero has no order running and the stock covers its recipe.
    virtual bool hasEnoughIngredientsForRecipe(const Content& content) const = 0;
    // The same, but only the ingredients of this type that the player has discovered count.
    virtual bool hasEnoughSpecialTypeIngredientsForRecipe(const Content& content, MergeConsumableType type) const = 0;

    // Statuses
    virtual void updateOrdersStatus() = 0;
    // The status of a recipe's row in the hero's pop-up.
    virtual OrderStatus getProductStatus(const Content& content, const Own<OrdersRecipe>& recipe) const = 0;
    virtual OrderStatus getHeroStatus(const Content& content) const = 0;
    // The status of the first hero that the player can do something with, or Clear.
    virtual OrderStatus getOrdersStatus(const std::vector<Content>& orders) const = 0;

    // Animal factories
    virtual Own<AnimalFactoryObject> getAnimalFactoryObject(const Guid& objectId) const = 0;
    // Adds the experience of the item that the factory was charged with.
    virtual void updateFactoryLevel(const Content& factoryContent, const Content& chargeContent) = 0;
    // The progress within the factory's current level, from 0 to 1.
    virtual float getFactoryProgress(const Content& factoryContent) = 0;
    // The factory's content has got a new id, and its record follows.
    virtual void updateAnimalFactory(const Guid& oldId, const Guid& newId) = 0;
    // The items that the factory's experience adds to each batch.
    virtual int getAnimalFactoryProductionBonus(const Content& factoryContent) const = 0;
};

}
