/*
 * Answers the player who has asked for a worker. At the start of work it plays a sound. When
 * nobody is free it moves the camera to the nearest construction in progress, shows a message
 * unless the worker offer takes its place, and vibrates. The functions keep no state: what they
 * need comes from the runner, the passed cell or content, and the shop and scene singletons.
 */
#include "features/workers/worker_feedback.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/view/i_rendering_api.h"
#include "data/translations/translation.h"
#include "runtime/routes/routes_locker.h"
#include "shell/scenes/game_scene.h"
#include "shell/tools/sound_manager.h"
#include "shop/offers/themed_offer.h"
#include "shop/sales/sale_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/iso_input.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {
void glideToNearestConstruction(MergeGameRunner& runner, MergePoint from)
{
    const Own<MergeCell> site =
        runner.mergeMechanics->findNearestFreeCellWithTag(from, MergeCellContentTag::ConstructionInProgress);
    // Without a site, or without user input to move the camera with, the refusal goes on with the
    // remaining feedback.
    if (!site || !site->content() || !runner.userInput) return;
    runner.mergeMechanics->hideSelectedCell(); // The card that asked for a worker would lie across the site's timer.
    runner.triggerFeatureChangeItemPhase(ItemPhaseType::TimerShowCrystal, runner.getCell(site->coordinates));
    const Vector2 point = site->coordinates;
    // The board's y becomes the z of the isometric world: a site at (3, 5) is converted as (3, 0,
    // 5). The glide isn't awaited, so the message and the vibration don't wait for the camera.
    forget(runner.userInput->isoInput->moveCameraToAsync(Isometric::IsoToScreen({point.x, 0, point.y})));
}

// The offer's sale is over as soon as it starts, so it is its pop-up that counts.
bool isWorkerOffered()
{
    const ThemedOffer& offer = ThemedOffer::of(SaleType::BonusWorker);
    const auto scene = GameScene::activeScene();
    return SaleManager::Instance().isSaleActiveById(offer.saleId)
        || (scene && scene->lockerRoutes->isPlanned(offer.routeId));
}
}

// Buildings have a sound of their own for the start of a construction.
void WorkerFeedback::showStartOfWork(MergeGameRunner& runner, const MergeCellContent& content)
{
    const SpecialItemType type = content.item->specialItemType;
    if (type == SpecialItemType::Buildings || type == SpecialItemType::CommunityBuildings) return;
    if (const auto view = runner.renderingApi())
        SoundManager::playEffect(view->animationAssets().getSoundByType(SoundType::SoundObstaclesDestruction));
}

void WorkerFeedback::showRefusal(MergeGameRunner& runner, const Own<MergeCell>& cell)
{
    glideToNearestConstruction(runner, cell->coordinates);
    // The message is left out while the offer's sale is active or its pop-up is planned. The
    // vibration comes in either case.
    if (const auto view = runner.renderingApi(); view && !isWorkerOffered())
        view->showMessage(
            Translation::_("There are no available workers"), runner.getCellContentRendererDepth(cell->content()));
    MergeVibrations::playVibration(MergeVibrationType::NoAvailableWorkers);
}

}
