/*
 * Chooses what is drawn on and above a mine from its timer, its remaining items and whether it is
 * selected. When a cell updates, the rules in MineExtension may first move the mine to its next
 * phase, and the shared work animation then refreshes the view. updateIdleState() prepares the
 * sign and the stars, and updatePointer() picks one pointer or hides it. A reload mine takes the
 * building branch in both, so the two must agree on hasMineLevelLogicReload().
 */
#include "features/mines/mine_animation_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/all_feature_assets.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_move_result.h"
#include "board/rules/merge_rules.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/building/build_item_pointer.h"
#include "features/mines/mine_extension.h"
#include "features/work/item_timer.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/overlays/level_overlay_renderer.h"

namespace quarrytide {

void MineAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    // The pointers that show() asks for by type are registered here. The two building pointers are
    // included because a reload mine offers its step like a construction site.
    TableContentRenderer& views = tableContentRenderer();
    const auto assets = featureAssets();
    views.registerPointer(CellPointerType::MineRemoving, assets->mineFeatureAssets.pointerRemoving);
    views.registerPointer(CellPointerType::MineRemovingReady, assets->mineFeatureAssets.pointerProducedItem);
    views.registerPointer(CellPointerType::Build, assets->buildingFeatureAssets.pointerBuild);
    views.registerPointer(CellPointerType::BuildBoth, assets->buildingFeatureAssets.pointerBuildBoth);
}

void MineAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // A reload mine may show that it waits for a worker, so its view also follows changes among
    // the workers. Other mines have no such sign and skip this.
    if (MergeRules::hasMineLevelLogicReload(cell->content()))
        follow(workersController().onWorkersChange(), *view,
            std::bind_front(&MineAnimationExtension::updateBuildingAttention, this));
    WorkAnimationExtension::initCell(cell, view);
}

void MineAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    const auto stars = view->getOrCreateOverlay<LevelOverlayRenderer>(MergeOverlayType::Level);
    // The stars are hidden on a reload mine, in step with canShowLevelOverlayWidget in
    // updateIdleState().
    stars->itemWidget->setActive(!MergeRules::hasMineLevelLogicReload(content));
    view->getOrCreateOverlay(MergeOverlayType::BuildingInfo);
}

void MineAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The recharge comes first, because it can fill the drop and change the phase. The base update
    // then works on the new state instead of the finished step.
    gameRunner()->getLogicExtension(FeatureId::SourceMine)->rechargeCell(cell);
    WorkAnimationExtension::onCellUpdated(cell, view);
}

void MineAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto mine = contentOf(cell);
    if (!mine) return;
    const bool isReload = MergeRules::hasMineLevelLogicReload(mine);
    // A reload mine waits for a worker when it is not blocked, no timer is left and nothing lies
    // ready. With 2 items remaining, for example, it has a drop to give and gets no sign.
    const bool waitsForWorker = isReload && mine->blockingLayers != BlockingLayerType::BlockedVisible
        && ItemTimer::isOver(*mine) && mine->remainingItems == 0;

    // The base fills in the shared values first, and the two below are then overridden in place
    // through the reference.
    IdleBehaviourInfo& idle = updateBaseIdleBehaviourInfo(cell);
    idle.canShowLevelOverlayWidget = !isReload;
    idle.buildingWidgetIconType =
        waitsForWorker ? BonusWorkerExtension::of(*gameRunner()).signOfWaitingSite() : BuildingWidgetIconType::None;
    // The idle info is kept up to date even without a view, and only the redraw is left out.
    if (view) view->updateContentRenderer(cell);
}

void MineAnimationExtension::updatePointer(const Own<MergeCellContent>& mine, CellContentRenderer& view)
{
    // The cases are tried in order. A spent mine offers its next step only while selected, a
    // running timer shows with or without selection, and a finished step with items left offers
    // the drop once its animation has ended. A spent mine that is not selected falls through to
    // the last case and shows nothing.
    const bool isOver = ItemTimer::isOver(*mine);
    const bool isAsked = isOver && mine->remainingItems == 0 && mine->idleBehaviourInfo.isSelected;
    if (isAsked && MergeRules::hasMineLevelLogicReload(mine))
        offerReload(mine, view);
    else if (isAsked)
        show(CellPointerType::MineRemoving, view);
    else if (ItemTimer::runs(*mine))
        showTimer(view);
    else if (isOver && mine->remainingItems > 0 && !mine->isOnAnimation.value())
        offerDrop(view);
    else
        view.hidePointer();
}

void MineAnimationExtension::offerDrop(CellContentRenderer& view)
{
    show(CellPointerType::MineRemovingReady, view);
    gameRunner()->refreshTutorials(MergeMoveResult(MoveType::MineRecharged));
}

void MineAnimationExtension::offerReload(const Own<MergeCellContent>& mine, CellContentRenderer& view)
{
    // The callback holds the runner and looks the cell up by its point at the moment of the press,
    // so it does not depend on this view or on the content seen now.
    BuildItemPointer::showAbove(view, MineExtension::getBuildingTime(mine), [runner = gameRunner()](MergePoint point) {
        runner->getLogicExtension<MineExtension>(FeatureId::SourceMine)->onBonusWorkerClick(runner->getCell(point));
    });
}

}
