/*
 * Creates one orders controller per table on demand and keeps it, feeds the controllers from the
 * player record, and turns their save requests into queued backend actions. init() hands this
 * object to the builders and subscribes to player updates, so it has to run before the first
 * controller is created. An update passes each known controller the newest orders record of its
 * table along with the one stock that the tables share.
 */
#include "economy/orders/orders_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/electors/electors_manager.h"
#include "board/tables/table_ids.h"
#include "economy/orders/order_recipes.h"
#include "economy/orders/orders_builder.h"
#include "economy/records/newest_record.h"
#include "economy/records/progress_actions.h"

namespace quarrytide {

namespace {
// A table without a record shares the stock all the same.
void handOrdersTo(IOrdersController& controller, const std::string& tableId, const MergePlayer& player)
{
    if (const auto record = newestRecord(player.ordersInfos, tableId))
        controller.onPlayerUpdated(record, player.ingredients);
    else
        controller.setIngredients(player.ingredients);
}
}

OrdersManager::OrdersManager()
    : orderCreators{{MAIN_TABLE_ID, make<OrdersBuilder>()}, {SECOND_TABLE_ID, make<OrdersBuilder>()}}
    , orderRecipes{{MAIN_TABLE_ID, make<MainOrdersRecipes>()}, {SECOND_TABLE_ID, make<SecondOrdersRecipes>()}}
{
}

void OrdersManager::init()
{
    // A controller receives its save interface when it is built, so the builders must have it by
    // then.
    for (const auto& [tableId, builder] : orderCreators) builder->init(this);
    MergeApi::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) { onPlayerUpdated(player); });
}

void OrdersManager::onPlayerUpdated(const Own<MergePlayer>& player)
{
    if (!player) return;
    // The controllers' listeners may ask for a controller that doesn't exist yet.
    const auto controllers = orderControllers;
    // Walks the copy, because a controller created meanwhile would change the map during the loop.
    // Such a controller takes the current player's record in getOrCreateOrdersController().
    for (const auto& [tableId, controller] : controllers) handOrdersTo(*controller, tableId, *player);
}

Own<IOrdersController> OrdersManager::tryGetOrdersController(const std::string& tableId) const
{
    const auto* controller = orderControllers.get(tableId);
    return controller ? *controller : nullptr;
}

Own<IOrdersController> OrdersManager::getOrCreateOrdersController(
    const std::string& tableId, Ref<IElectorsController> electorsController)
{
    // For a known table the electorsController argument has no effect; the controller keeps the
    // one it was created with.
    if (const auto known = tryGetOrdersController(tableId)) return known;
    if (!electorsController) electorsController = ElectorsManager::Instance().tryGetElectorsController(tableId);
    const auto controller =
        orderCreators.at(tableId)->createOrdersController(tableId, orderRecipes.at(tableId), electorsController);
    // Stored before the player's record is handed over, so that a lookup during that call finds
    // this controller instead of creating a second one.
    orderControllers.set(tableId, controller);
    // The next player update may be far off, and a save before it would overwrite the stored orders.
    if (const auto player = MergeApi::Instance().currentPlayer()) handOrdersTo(*controller, tableId, *player);
    return controller;
}

void OrdersManager::updateOrdersInPlayer(
    const Own<PlayerOrders>& info, const Own<PendingAction>& ingredientAction, PendingActionMode actionMode)
{
    const auto ordersAction = make<OrdersSaveAction>(info);
    // Both actions get the same mode and are added in one call, with the stock change ahead of the
    // orders record, since they describe a single change.
    ingredientAction->mode = ordersAction->mode = actionMode;
    ApiPendingActions::addActions({ingredientAction, ordersAction});
}

void OrdersManager::updateOrdersInPlayer(const Own<PlayerOrders>& info, PendingActionMode actionMode)
{
    ApiPendingActions::addAction(make<OrdersSaveAction>(info), actionMode);
}

}
