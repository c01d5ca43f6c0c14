/*
 * Shows a bonus worker's remaining time in two ways: as a bar on his cell and as a card while he
 * is selected. initAnimation registers both with the table's renderer, and the other methods then
 * switch them for single cells. The bar depends on the time he has used, the card on the selection
 * alone.
 */
#include "features/bonus_worker/bonus_worker_animation_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/all_feature_assets.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/overlays/bonus_worker_overlay_renderer.h"

namespace quarrytide {

void BonusWorkerAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    TableContentRenderer& views = tableContentRenderer();
    views.registerPointer(
        CellPointerType::BonusWorker, featureAssets()->bonusWorkerFeatureAssets.pointerBonusWorkerInfo);
    // This is registered as a factory function. initOverlays later asks for the overlay by the
    // same type and expects a BonusWorkerOverlayRenderer.
    views.registerOverlayRenderer(MergeOverlayType::BonusWorker, [] { return make<BonusWorkerOverlayRenderer>(); });
}

void BonusWorkerAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    workersController().onWorkersChange().emit(); // Sites that wait for a worker may now ask for him.
    WorkAnimationExtension::initCell(cell, view);
}

void BonusWorkerAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    const auto bar = view->getOrCreateOverlay<BonusWorkerOverlayRenderer>(MergeOverlayType::BonusWorker);
    // A worker in a bubble isn't paid for yet, so his bar is given the state false from the start.
    if (MergeRules::isBubbleContent(content)) bar->changeState(false, content);
}

void BonusWorkerAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto worker = contentOf(cell);
    if (!worker) return;
    // The comparison is strict: a worker with his full time shows no bar, and one second less is
    // enough to show it.
    updateBaseIdleBehaviourInfo(cell).canShowBonusWorkerDuration =
        worker->remainingProductionLimit < MergeMechanics::FULL_BONUS_WORKER_SECONDS;
    if (view) view->updateContentRenderer(cell);
}

void BonusWorkerAnimationExtension::updatePointer(const Own<MergeCellContent>& worker, CellContentRenderer& view)
{
    // The remaining time plays no part here, so a fresh worker gets his card too when he is
    // selected.
    if (worker->idleBehaviourInfo.isSelected)
        show(CellPointerType::BonusWorker, view);
    else
        view.hidePointer();
}

}
