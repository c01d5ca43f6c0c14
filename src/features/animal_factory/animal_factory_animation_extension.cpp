/*
 * Keeps the view of a factory in step with its rules. An update of the cell first lets the logic
 * extension refill the factory, then refreshes its deliveries, and only then runs the base class's
 * update. The level overlay also serves as a button that leads to the deliveries.
 */
#include "features/animal_factory/animal_factory_animation_extension.h"

#include "board/game/all_feature_assets.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "features/step_wise/step_wise_building_extension.h"
#include "features/work/item_timer.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/overlays/level_overlay_renderer.h"

namespace quarrytide {

void AnimalFactoryAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    tableContentRenderer().registerPointer(
        CellPointerType::AnimalFactoryProducedItem, featureAssets()->animalFactoryFeatureAssets.pointerAFProducedItem);
}

void AnimalFactoryAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The refill comes first so that the steps below see the new number of items. rechargeCell
    // checks by itself whether a batch is due, so it can be called at each update.
    gameRunner()->getLogicExtension(FeatureId::AnimalFactory)->rechargeCell(cell);
    if (const auto deliveries = as<StepWiseBuildingExtension>(stepWiseBuildingExtension))
        deliveries->updateStepWiseBuilding(cell);
    WorkAnimationExtension::onCellUpdated(cell, view);
}

void AnimalFactoryAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    const auto stars = as<LevelOverlayRenderer>(view->getOrCreateOverlay(MergeOverlayType::Level));
    stars->itemWidget->followTaps([self = Ref(this), view] { self->showWhatToDeliver(*view); });
}

void AnimalFactoryAnimationExtension::showWhatToDeliver(const CellContentRenderer& view) const
{
    // The cell is looked up at the time of the tap, so the deliveries get what lies there now and
    // not what lay there when the overlay was set up.
    if (const auto deliveries = as<StepWiseBuildingExtension>(stepWiseBuildingExtension))
        deliveries->onPointerClick(gameRunner()->getCell(view.cellCoordinates));
}

void AnimalFactoryAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    if (!contentOf(cell)) return;
    updateBaseIdleBehaviourInfo(cell).canShowLevelOverlayWidget = true;
    // The flag above is set even when there is no view. Only the redraw needs one.
    if (view) view->updateContentRenderer(cell);
}

void AnimalFactoryAnimationExtension::updatePointer(const Own<MergeCellContent>& factory, CellContentRenderer& view)
{
    // With 3 items and no timer the bubble shows. With 3 items and a running timer, or with none
    // left, it is hidden.
    if (!ItemTimer::runs(*factory) && factory->remainingItems > 0)
        show(CellPointerType::AnimalFactoryProducedItem, view);
    else
        view.hidePointer();
}

}
