/*
 * Drives the orders button on the board: whether it is locked, which attention icon it shows, and
 * what a tap does. At game start each of the two worlds sets its own condition for unlocking, a
 * finished tutorial in the main one and a hero on the board in the second. After that the
 * controller's overall status feeds the icon. A tap opens the orders route, or shows a toast while
 * the button is locked.
 */
#include "economy/orders/orders_quantity_auto_update.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/rules/merge_rules.h"
#include "board/tables/table_ids.h"
#include "data/translations/translation.h"
#include "popups/orders/orders_route.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/lockable_button.h"
#include "world/feedback/animated_icon.h"

#include <algorithm>

namespace quarrytide {

void OrdersQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    refresh();
    // The lock is settled before the status subscription below, because updateOrderStatus() reads
    // it to choose the icon.
    if (runner->currentTableId() == MAIN_TABLE_ID) onGameStartMainWorld();
    if (runner->currentTableId() == SECOND_TABLE_ID) onGameStartSecondWorld();
    runner->getController<IOrdersController>()->ordersStatus().subscribe(
        context, [this](OrderStatus status) { updateOrderStatus(status); });
}

void OrdersQuantityAutoUpdate::updateOrderStatus(OrderStatus status) const
{
    using enum AnimatedIconState;
    // Sufficiently stands for a completed order and UnSufficiently for one that can be started, so
    // they map to Done and Ready. Other statuses show no icon.
    const auto state = status == OrderStatus::Sufficiently ? Done
        : status == OrderStatus::UnSufficiently            ? Ready
                                                           : None;
    // A locked button never calls for attention, even if an order is completed.
    animatedIcon->callForAttention(lockableButton->isLocked ? None : state);
}

// ---- The lock -----------------------------------------------------------------------------------------------------

void OrdersQuantityAutoUpdate::onGameStartMainWorld()
{
    lockableButton->lockContent();
    TutorialManager::Instance().TutorialOrders->onFinished.subscribe(context, [this] { refreshStatusMainWorld(); });
    // The tutorial may have been finished in an earlier session, in which case onFinished can't be
    // relied on to unlock the button.
    refreshStatusMainWorld();
}

void OrdersQuantityAutoUpdate::refreshStatusMainWorld()
{
    // Only ever unlocks; nothing here locks the button again after the game has started.
    if (lockableButton->isLocked && TutorialManager::Instance().TutorialOrders->isFinished())
        lockableButton->unlockContent();
}

void OrdersQuantityAutoUpdate::onGameStartSecondWorld()
{
    lockableButton->lockContent();
    // A merge can put the hero on the board, so the condition is tested again after moves.
    gameRunner->mergeMechanics->lastMove.subscribe(context, [this] { refreshStatusSecondWorld(); }, true);
    refreshStatusSecondWorld();
}

void OrdersQuantityAutoUpdate::refreshStatusSecondWorld()
{
    // The lock is tested first, so the board is no longer searched once the button is open.
    if (lockableButton->isLocked && isHeroOnMap()) lockableButton->unlockContent();
}

// The lower levels of the group are the pieces that the hero is merged from.
bool OrdersQuantityAutoUpdate::isHeroOnMap() const
{
    if (!gameRunner || !gameRunner->mergeMechanics) return false;
    // Finding the group isn't enough: a cell counts only if its content has orders logic, which
    // tells the finished hero from its pieces.
    return std::ranges::any_of(gameRunner->mergeMechanics->getCellsOccupiedByGroup("hawaiian-hero"),
        [](const Own<MergeCell>& cell) { return MergeRules::hasOrdersLogic(cell->content()); });
}

void OrdersQuantityAutoUpdate::activateButton()
{
    UIButtonAutoUpdate::activateButton();
    // Unlocks without testing the tutorial or the hero, whichever world is running.
    lockableButton->unlockContent();
}

// ---- The tap ------------------------------------------------------------------------------------------------------

void OrdersQuantityAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    if (lockableButton->isLocked)
        onLockedContentClick(*scene);
    else
        onOpenedContentClick(scene);
}

void OrdersQuantityAutoUpdate::onLockedContentClick(GameScene& scene) const
{
    scene.showToast(Translation::_("Keep playing to unlock!"));
}

void OrdersQuantityAutoUpdate::onOpenedContentClick(Ref<GameScene> scene) const
{
    // The scene is captured by value, so the route function doesn't depend on this method's
    // parameter still existing.
    scene->planRouteIfNotScheduled("OrdersQuantityAutoUpdate_onClick", context,
        [scene] { return OrdersRoute::startRouteAsync(nullptr, scene, make<InGameEventInfo>()); });
}

}
