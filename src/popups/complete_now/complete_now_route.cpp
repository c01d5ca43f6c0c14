/*
 * Runs the complete-now pop-up for the timers of producers and carries out the player's choice. A
 * route made by plan() may open much later, so it looks up the view and the timer again first. The
 * crystal purchase and the free finish meet in finishTimer(), which ends the timer and recharges
 * the cell. A stop frees the worker instead, and clears the item's tag, timer and remaining items.
 */
#include "popups/complete_now/complete_now_route.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "features/work/item_timer.h"
#include "features/work/speed_up_payment.h"
#include "shell/scenes/game_scene.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

namespace {

Task<> offerToCompleteNow(Ref<MergeGameRunner> runner, Own<MergeCellContent> content, CompleteNowStyles style)
{
    const auto view = runner->getCellContentRenderer(content);
    if (!view || !ItemTimer::runs(*content)) co_return; // The route may have waited long for its turn.

    const CompleteNowParams args{.currentRenderer = view, .mechanics = runner->mergeMechanics, .style = style};
    co_await CompleteNowRoute::startRouteAsync(args, runner, GameScene::activeScene());
    // The view may have gone or the board closed while the pop-up was open, so both are tested
    // again after the wait.
    if (view && runner && runner->isOpen())
        runner->triggerFeatureChangeItemPhase(ItemPhaseType::UpdatePointer, runner->getCell(view->cellCoordinates));
}

}

void CompleteNowRoute::plan(const std::string& id, Ref<MergeGameRunner> gameRunner,
    const Own<MergeCellContent>& content, CompleteNowStyles style)
{
    GameScene::activeScene()->planRouteIfNotScheduled(id, gameRunner->gameRunnerContext,
        [gameRunner, content, style] { return offerToCompleteNow(gameRunner, content, style); });
}

void CompleteNowRoute::startRoute(
    CompleteNowParams args, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, std::function<void()> callback)
{
    forget(startRouteAsync(std::move(args), gameRunner, scene, std::move(callback)));
}

Task<> CompleteNowRoute::startRouteAsync(
    CompleteNowParams args, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, std::function<void()> callback)
{
    // The temporary that holds the route lives until the end of this whole expression, and so
    // outlasts the wait for the pop-up.
    co_await make<CompleteNowRoute>(std::move(args), gameRunner, scene)->showPopUp();
    if (callback) callback();
}

Task<> CompleteNowRoute::speedUp()
{
    const auto content = contentOf(currentItemCell());
    const std::optional<int> price = co_await SpeedUpPayment::agreeOnPrice(gameRunner, content);
    // The player may take a while to agree, so the item's presence is checked once more before any
    // crystals are spent.
    if (!price || !isOffered()) co_return;

    // The agreed price is charged, even if the time left has fallen since.
    SpeedUpPayment::pay(*content->item, *price);
    finishTimer();
    finish();
}

void CompleteNowRoute::finishTimer()
{
    const auto cell = currentItemCell();
    cell->content()->lastItemRespawn = BackendTime::Unknown;
    gameRunner->mergeMechanics->rechargeCell(cell);

    // A step without a worker needs no recharge, and then no move has shown or saved its end.
    gameRunner->triggerFeatureOnCellUpdated(cell);
    gameRunner->mergeMechanics->updateActiveTable();
}

void CompleteNowRoute::cancellation()
{
    using enum SpecialItemType;
    const auto cell = currentItemCell();
    const auto content = contentOf(cell);
    const SpecialItemType type = content->item->specialItemType;
    // Other types, and timers that have run out during the question, are left as they are. The
    // pop-up still ends, because onCancellationClick calls finish() in any case.
    if ((type != Source && type != SourceMine && type != CommunityBuildings) || !ItemTimer::runs(*content)) return;

    gameRunner->getController<IWorkersController>()->releaseWorker(content, 0, gameRunner->currentTableId());
    content->tag = MergeCellContentTag::None;
    content->lastItemRespawn = BackendTime::Unknown;
    content->remainingItems = 0;
    // The content is fully reset by now, so the move and the cell update both report the stopped
    // state.
    gameRunner->mergeMechanics->onMoveMade(MergeMoveResult::createForCell(MoveType::SourceCancel, cell));
    gameRunner->triggerFeatureOnCellUpdated(cell);
}

}
