/*
 * Runs the main pop-up from opening to closing and handles the purchase of the royal track. While
 * the pop-up is up, deliveries are held back; once it has closed over an open board, they are sent
 * there and the pass's own route may go on. The buttons are set up in the opening callback, when
 * the pop-up first exists.
 */
#include "events/battle_pass/main_battle_pass_pop_up_route.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/battle_pass_purchase.h"
#include "events/battle_pass/battle_pass_route.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"
#include "features/delivery/object_delivery_controller.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"

#include <utility>

namespace quarrytide {

Task<bool> MainBattlePassPopUpRoute::startRoute(
    Own<IBattlePassEvent> battlePassEvent, Ref<MergeGameRunner> gameRunner, MergeBattlePassRoutePlacement placement)
{
    return make<MainBattlePassPopUpRoute>(std::move(battlePassEvent))->run(gameRunner, placement);
}

// The delivery controller is read from bpEvent, as the parameter has already been moved from, so
// bpEvent must stay declared first. The event needs its table by now, and a later change of table
// doesn't reach this route.
MainBattlePassPopUpRoute::MainBattlePassPopUpRoute(Own<IBattlePassEvent> battlePassEvent)
    : bpEvent(std::move(battlePassEvent))
    , deliveryController(bpEvent->tableController()->objectDeliveryController())
{
}

Task<bool> MainBattlePassPopUpRoute::run(Ref<MergeGameRunner> gameRunner, MergeBattlePassRoutePlacement placement)
{
    *routeActive = true;
    const MainBattlePassPopUp::Params inputParams{gameRunner, placement, bpEvent, bpEvent->getPrizesList()};
    const bool hasClosed =
        co_await MainBattlePassPopUp::createPopUp(GameScene::activeScene(), inputParams, [this](auto opened) {
            popUp = opened;
            deliveryController->sendToWaiting = true;
            setupButtons();
        });
    *routeActive = false;
    // Reset before the early return, or deliveries would go on waiting after a pop-up that went
    // down with its scene.
    deliveryController->sendToWaiting = false;

    // Without an open board, the next start of its game brings the waiting items out.
    if (!hasClosed || !gameRunner || !gameRunner->isOpen()) co_return false;
    // The board is checked after the wait, since it can close or vanish while the pop-up is open.
    deliveryController->sendWaitingItemsToTable();
    forget(BattlePassRoute::goOnIfDue()); // Requests are dropped while the pop-up is open.
    co_return true;
}

void MainBattlePassPopUpRoute::setupButtons()
{
    const bool isRoyal = bpEvent->connectedManager()->isRoyalActive();
    popUp->battlePassStyle->setState(isRoyal ? BattlePassStyle::Royal : BattlePassStyle::Free);
    popUp->buyRoyalButton->setCoinsQuantity(ROYAL_TICKET_CRYSTALS);
    // An owner of the royal pass has nothing left to buy.
    if (isRoyal) popUp->buyRoyalButton->setEnabled(false);
    popUp->onBuyRoyal = [self = ownOf(*this)] { return self->onPurchaseClicked(); };
}

Task<> MainBattlePassPopUpRoute::onPurchaseClicked()
{
    const auto manager = bpEvent->connectedManager();
    // Stops a click that arrives once the pass is already royal from being charged.
    if (manager->isRoyalActive()) co_return;
    if (!co_await BattlePassPurchase::pay(manager, "-royal", ROYAL_TICKET_CRYSTALS)) co_return;
    // Recorded straight after the payment and before the pop-up is checked, so that a pop-up that
    // closed meanwhile doesn't cost the player the pass.
    manager->setRoyalPassBought();
    if (!popUp) co_return;
    popUp->refreshInstantiated();
    popUp->battlePassStyle->setState(BattlePassStyle::Royal);
}

}
