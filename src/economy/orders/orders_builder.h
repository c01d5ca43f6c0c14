/*
 * Makes the orders controller of a table and passes on the save interface that init() stored, so
 * init() has to run before a controller is created. One class serves both tables, told apart by
 * tableId.
 */
#pragma once

#include "economy/orders/i_orders_table_builder.h"
#include "economy/orders/orders_controller.h"

namespace quarrytide {

// Both tables have the same kind of orders controller.
class OrdersBuilder final : public IOrdersTableBuilder {
public:
    void init(const Ref<IOrdersManagerApi>& managerApi) override { ordersManagerApi = managerApi; }

    Own<IOrdersController> createOrdersController(const std::string& tableId, const Own<IOrderRecipes>& orderRecipes,
        const Ref<IElectorsController>& electorsController) const override
    {
        return make<OrdersController>(tableId, orderRecipes, electorsController, ordersManagerApi);
    }

private:
    Ref<IOrdersManagerApi> ordersManagerApi;
};

}
