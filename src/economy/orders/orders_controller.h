/*
 * Declares the controller that runs the orders of one table: heroes with their recipes, the
 * ingredient stock, statuses, and the experience of factories. After construction, made() connects
 * stock changes to the overall status, and the player record then arrives through
 * onPlayerUpdated() or, for a table without a record, setIngredients(). setHeroLogic() comes once
 * a board has started and enables repairs and the overall status. Callers mostly pass cell
 * content, whose id selects the matching record. The factory methods are defined in a separate
 * source file but work on the same playerOrders.
 */
#pragma once

#include "board/controllers/i_orders_controller.h"

namespace quarrytide {

class IElectorsController;
class IOrderRecipes;
class IOrdersManagerApi;
struct PendingAction;

// Works on the very record and stock that the player record holds, so a change shows there at once; the queued actions
// repeat it for the backend. A save publishes the player record again, and onPlayerUpdated() runs inside it.
class OrdersController final : public IOrdersController {
public:
    // The highest level of a factory of the retired kind. Animal factories have no highest level.
    static constexpr int MAX_FACTORY_LEVEL = 4;
    // The share of an animal factory's level that earns one more item in each batch.
    static constexpr float ANIMAL_FACTORY_BONUS_FRACTION = 0.5f;

    // The controller starts with an empty record and an empty stock, so it can answer questions
    // before any player data has come in.
    OrdersController(const std::string& tableId, Own<IOrderRecipes> recipes,
        Ref<IElectorsController> electorsController, Ref<IOrdersManagerApi> managerApi);
    void made() override;

    Subject<>& onHeroChange() override { return heroChanged; }
    Subject<>& onIngredientChange() override { return ingredientChanged; }
    BehaviorSubject<int>& heroesQuantity() override { return registeredHeroes; }
    BehaviorSubjectEnum<OrderStatus>& ordersStatus() override { return overallStatus; }

    void setHeroLogic(const Own<MergeOrdersLogic>& newMergeOrdersLogic) override;
    void onPlayerUpdated(const Own<PlayerOrders>& newPlayerOrders, const Own<Stock>& newIngredients) override;

    void addIngredient(
        int amount, const MergeItem* item, RefererCategory category, const Own<InGameEventInfo>& currentEvent) override;
    bool useIngredient(int amount, const MergeItem* item) override;
    bool hasEnoughIngredient(int amount, const MergeItem* item) const override;
    int getIngredientCount(const MergeItem* item) const override;
    // The reference is to the current stock object; a player update can replace that object, so
    // don't keep it across a save.
    const Stock& getIngredients() const override { return *stock; }
    const Own<Stock>& ingredients() const override { return stock; }
    // Swaps the stock without emitting onIngredientChange() and without a repair.
    void setIngredients(const Own<Stock>& newIngredients) override { stock = newIngredients; }

    void addOrderObject(const Content& content, const MergeRules& mergeRules) override;

    Own<OrderObject> getOrderObject(const Content& content) const override;
    void forgetHero(const Guid& objectId) override;
    void updateHero(const Content& content, const MergeRules& mergeRules) override;
    // Changes only the given record; the caller has to save it.
    void refreshHeroRecipe(OrderObject& hero, const MergeRules& mergeRules) override;
    Own<OrdersRecipe> getCurrentRecipe(const Content& content) const override;
    bool canMakeRecipe(const Content& content, const Own<OrdersRecipe>& recipe) const override;
    // Empty when the stock covers each entry taken by itself.
    std::optional<MergeItemQuantity> findMissingIngredient(const OrdersRecipe& recipe) const override;
    bool hasEnoughIngredientsForRecipe(const Content& content) const override;
    bool hasEnoughSpecialTypeIngredientsForRecipe(const Content& content, MergeConsumableType type) const override;

    void updateOrdersStatus() override;
    OrderStatus getProductStatus(const Content& content, const Own<OrdersRecipe>& recipe) const override;
    // The statuses share one enum but not one meaning: Clear says "can't be made" here and "can be
    // made" in getProductStatus().
    OrderStatus getHeroStatus(const Content& content) const override;
    OrderStatus getOrdersStatus(const std::vector<Content>& orders) const override;

    Own<AnimalFactoryObject> getAnimalFactoryObject(const Guid& objectId) const override;
    void updateFactoryLevel(const Content& factoryContent, const Content& chargeContent) override;
    // Not const, because it also brings an animal factory's stored level in line with its
    // experience.
    float getFactoryProgress(const Content& factoryContent) override;
    // Moves the record to a new object id, so that its experience and level are kept.
    void updateAnimalFactory(const Guid& oldId, const Guid& newId) override;
    int getAnimalFactoryProductionBonus(const Content& factoryContent) const override;

private:
    void saveOnBackend();
    // Queues the stock action together with the orders record, for changes that touch the
    // ingredients.
    void saveOnBackend(const Own<PendingAction>& ingredientAction);
    void repairHeroes();
    void repairStock();

    bool isInStock(const MergeItemQuantity& ingredient) const;

    void addHero(const Content& content, const MergeRules& mergeRules);
    void addFactory(const Content& content);
    void addAnimalFactory(const Content& content);

    int getRandomHeroesRecipeIndex(const OrderObject& hero) const;
    Stock createHeroRecipeIngredients(const MergeRules& mergeRules, const OrderObject& hero) const;
    // Adds its pick to chosen, so the same vector has to be passed for the entries of one recipe.
    MergeItemQuantity resolvePlaceholder(const MergeItemQuantity& entry, std::vector<const MergeItem*>& chosen) const;

    Stock getRequiredItemsForHeroes() const;
    bool isHeroRequiresFactoryProduct(const OrdersRecipe& recipe) const;

    Own<OrderObject> getFactoryObject(const Guid& objectId) const;

    Ref<IOrdersManagerApi> managerApi;
    Ref<IElectorsController> electorsController;
    Own<IOrderRecipes> recipes;
    Own<MergeOrdersLogic> mergeOrdersLogic; // There is none until a board of this table has started.
    // Never null after construction; each lookup of a hero or factory goes through it without a
    // test.
    Own<PlayerOrders> playerOrders;
    // Shared with the player record once that is handed over, and then with the controllers of
    // other tables, so a change made for one table shows in the others.
    Own<Stock> stock = make<Stock>();

    Subject<> heroChanged;
    Subject<> ingredientChanged;
    // Raised by addHero(); within this class, loading a record or forgetting a hero leaves it
    // alone.
    BehaviorSubject<int> registeredHeroes{0};
    BehaviorSubjectEnum<OrderStatus> overallStatus{OrderStatus::Clear};
};

}
