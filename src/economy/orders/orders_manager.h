#pragma once

#include "economy/orders/i_orders_manager_api.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class IElectorsController;
class IOrderRecipes;
class IOrdersController;
class IOrdersTableBuilder;
struct MergePlayer;

// Owns the orders controller of each table, hands each its part of the player record, and queues their saves.
class OrdersManager : public Manager<OrdersManager>, public IOrdersManagerApi {
public:
    OrdersManager();
    void init() override;

    Own<IOrdersController> tryGetOrdersController(const std::string& tableId) const;
    // Without an electors controller the table's existing one is used. Throws for a table that the game doesn't have.
    Own<IOrdersController> getOrCreateOrdersController(
        const std::string& tableId, Ref<IElectorsController> electorsController = {});

    void updateOrdersInPlayer(const Own<PlayerOrders>& info, const Own<PendingAction>& ingredientAction,
        PendingActionMode actionMode) override;
    void updateOrdersInPlayer(const Own<PlayerOrders>& info, PendingActionMode actionMode) override;

private:
    void onPlayerUpdated(const Own<MergePlayer>& player);

    OrderedMap<std::string, Own<IOrdersController>> orderControllers;
    OrderedMap<std::string, Own<IOrdersTableBuilder>> orderCreators;
    OrderedMap<std::string, Own<IOrderRecipes>> orderRecipes;
};

}
