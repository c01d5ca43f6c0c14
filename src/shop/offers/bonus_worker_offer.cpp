/*
 * Offers bonus workers at two moments, after a move that used one up and when the workers
 * controller reports a shortage. Both paths end in tryToStart.
 */
#include "shop/offers/bonus_worker_offer.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "data/translations/lazy_translation.h"
#include "shop/sales/sale.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void BonusWorkerOfferSaleRoute::registerOffer(Scene scene, Runner gameRunner)
{
    // Both subscriptions are tied to the scene's context, and the callbacks carry their own copy
    // of the runner handle.
    gameRunner->mergeMechanics->lastMove.subscribe(scene->context, [gameRunner](const MergeMoveResult& move) {
        if (move.moveType == MoveType::BonusWorkerUsedFull) tryToStart(gameRunner);
    });
    gameRunner->getController<IWorkersController>()->onNotEnoughWorkers().subscribe(
        scene->context, [gameRunner] { tryToStart(gameRunner); });
}

void BonusWorkerOfferPopUp::initContents()
{
    setColoredTitle(_("New Bonus Worker"), labelColor);
    showAmount(bonusWorkerAmount, sale->info->getFirstItemAmount());
}

}
