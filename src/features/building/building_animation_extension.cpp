/*
 * Keeps the look of a construction site in step with its state: the sign while it waits, the card
 * or timer above it, and the handover once it is built. Cell updates first let BuildingExtension
 * check whether the work is over, and then redraw or hand over the view. The site's tag decides
 * which pointer is shown, and taps on a pointer go back to BuildingExtension.
 */
#include "features/building/building_animation_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/all_feature_assets.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/building/build_item_pointer.h"
#include "features/building/building_extension.h"
#include "features/work/item_timer.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/pointers/timer_item_pointer.h"

namespace quarrytide {

void BuildingAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    const BuildingFeatureAssets& templates = featureAssets()->buildingFeatureAssets;
    tableContentRenderer().registerPointer(CellPointerType::Build, templates.pointerBuild);
    tableContentRenderer().registerPointer(CellPointerType::BuildBoth, templates.pointerBuildBoth);
}

void BuildingAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The sign depends on the free workers and on the bonus workers, so a change in either runs
    // the update for this cell again.
    const CellHandler updateSign = std::bind_front(&BuildingAnimationExtension::updateBuildingAttention, this);
    follow(workersController().onWorkersChange(), *view, updateSign);
    follow(BonusWorkerExtension::of(*gameRunner()).onWorkerUsed, *view, updateSign);
    // The signals above tell of later changes alone, so the first state is set here.
    updateBuildingAttention(cell, view);
    WorkAnimationExtension::initCell(cell, view);
}

void BuildingAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    // A finished building leaves early and gets no BuildingInfo overlay.
    if (MergeRules::isBuildingConstructed(content))
        return view->activeCellItemPlayAnimation(MergeItemAnimationType::RemoveModeCanRemove);
    view->activeCellItemPlayAnimation(MergeItemAnimationType::RemoveModeNoRemoval);
    view->getOrCreateOverlay(MergeOverlayType::BuildingInfo);
}

void BuildingAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto site = contentOf(cell);
    // This runs before the view is checked, so the work also completes for a cell that has no
    // view. The content is remembered beforehand because finishing notifies others, who may change
    // the cell; a different content must not be drawn as this site.
    const bool isDone = BuildingExtension::of(*gameRunner()).recalculateBuildingItem(cell, view);
    if (!view || contentOf(cell) != site) return; // A task may have taken the finished building.

    if (isDone) buildDone(cell, view);
    animationsLogic().updateBuildingAlpha(site, view);
    WorkAnimationExtension::onCellUpdated(cell, view);
}

// The features of the finished building take its view over.
void BuildingAnimationExtension::buildDone(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    animationsLogic().playAllIdleAnimations(cell->content());
    // The pointer and the old rendering go before the features are set up again, or the site's
    // parts would mix with those of the finished building.
    view->hidePointer();
    view->clearContentRenderer();
    gameRunner()->triggerFeatureInitCell(cell, view);
}

void BuildingAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto site = contentOf(cell);
    if (!site) return;
    // A site waits while it is neither done, nor timed, nor BlockedVisible. In all other cases the
    // icon is set back to None, so an earlier sign does not linger.
    const bool waitsForWorker = site->tag != MergeCellContentTag::ConstructionDone && !ItemTimer::runs(*site)
        && site->blockingLayers != BlockingLayerType::BlockedVisible;
    updateBaseIdleBehaviourInfo(cell).buildingWidgetIconType =
        waitsForWorker ? BonusWorkerExtension::of(*gameRunner()).signOfWaitingSite() : BuildingWidgetIconType::None;
    // The stored state is updated even without a view.
    if (view) view->updateContentRenderer(cell);
}

void BuildingAnimationExtension::changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType phaseType)
{
    showOrHidePointer(cell, {});
    if (phaseType != ItemPhaseType::TimerShowCrystal) return;
    const auto view = gameRunner()->getCellContentRenderer(cell->content());
    // The active pointer may be of another kind or missing; the cast then gives null and nothing
    // happens.
    if (const auto timer = as<TimerItemPointer>(view->activePointer())) timer->showCrystalButton();
}

void BuildingAnimationExtension::updatePointer(const Own<MergeCellContent>& site, CellContentRenderer& view)
{
    // The build card needs a selected site that has not been started, while the timer shows during
    // the work whether the site is selected or not. Every other case hides the pointer.
    if (site->tag == MergeCellContentTag::None && mergeMechanics().isSelectedCell(site))
        BuildItemPointer::showAbove(view, site->item->constructionDuration,
            [runner = gameRunner()](MergePoint point) { BuildingExtension::of(*runner).onBonusWorkerClick(point); });
    else if (site->tag == MergeCellContentTag::ConstructionInProgress)
        showConstructionTimer(*site, view);
    else
        view.hidePointer();
}

void BuildingAnimationExtension::showConstructionTimer(const MergeCellContent& site, CellContentRenderer& view)
{
    const auto timer = view.createOrGetPointer<TimerItemPointer>(CellPointerType::Timer, false);
    // Updates can come here again while the timer is up. Without this check they would add further
    // handlers, and one tap would ask for several speed-ups. It has to run before showTimer(),
    // while a new pointer is not yet active.
    if (!view.isActivePointer(timer))
        timer->onCrystalButtonClick.subscribe(timer->context(), [runner = gameRunner()](MergePoint point) {
            BuildingExtension::of(*runner).tryCrystalSpeedUpBuilding(point);
        });
    showTimer(view, BuildingExtension::canSpeedUpForRV(ItemTimer::timeLeft(site)));
}

}
