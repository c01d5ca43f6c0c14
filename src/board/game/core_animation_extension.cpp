/*
 * Registers the shared pointer templates and overlay factories with the table's view, then gives
 * each new cell view its item overlay and its idle state. initAnimation() has to run before any
 * cell is set up, since initOverlays() asks for an overlay type that is registered there. Later
 * changes of an item come in through onCellUpdated(), which refreshes the idle state and leaves
 * the overlays alone.
 */
#include "board/game/core_animation_extension.h"

#include "board/game/all_feature_assets.h"
#include "board/model/merge_cell.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/simple_items_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/overlays/building_info_overlay_renderer.h"
#include "world/overlays/level_overlay_renderer.h"
#include "world/overlays/selected_tile_renderer.h"
#include "world/overlays/step_wise_overlay_renderer.h"
#include "world/overlays/worker_overlay_renderer.h"

namespace quarrytide {

namespace {

// Each instantiation is a plain function whose address can be registered as a factory, with the
// result already typed as the common interface.
template <class Renderer>
Own<IMergeItemRenderer> makeCoreOverlay()
{
    return make<Renderer>();
}

}

void CoreAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    // The base goes first, because tableContentRenderer() and featureAssets() below can be used
    // only from its initAnimation() on.
    BaseAnimationExtension::initAnimation(gameRunner);
    TableContentRenderer& views = tableContentRenderer();

    const CoreFeatureAssets& templates = featureAssets()->coreFeatureAssets;
    views.registerPointer(CellPointerType::Remove, templates.pointerToRemove);
    views.registerPointer(CellPointerType::Timer, templates.pointerTimer);
    views.registerPointer(CellPointerType::ProducedItem, templates.pointerProducedItem);

    views.registerOverlayRenderer(MergeOverlayType::CellItem, &makeCoreOverlay<SimpleItemsRenderer>);
    views.registerOverlayRenderer(MergeOverlayType::SelectedTile, &makeCoreOverlay<SelectedTileRenderer>);
    views.registerOverlayRenderer(MergeOverlayType::Worker, &makeCoreOverlay<WorkerOverlayRenderer>);
    views.registerOverlayRenderer(MergeOverlayType::Level, &makeCoreOverlay<LevelOverlayRenderer>);
    views.registerOverlayRenderer(MergeOverlayType::StepWise, &makeCoreOverlay<StepWiseOverlayRenderer>);
    views.registerOverlayRenderer(MergeOverlayType::BuildingInfo, &makeCoreOverlay<BuildingInfoOverlayRenderer>);
}

void CoreAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer)
{
    // The overlays come before the update, so the idle state is applied to a view that already has
    // its CellItem overlay.
    initOverlays(contentRenderer, cell->content());
    onCellUpdated(cell, contentRenderer);
}

void CoreAnimationExtension::initOverlays(
    Ref<CellContentRenderer> contentRenderer, const Own<MergeCellContent>& content)
{
    BaseAnimationExtension::initOverlays(contentRenderer, content);
    contentRenderer->getOrCreateOverlay(MergeOverlayType::CellItem);
}

void CoreAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer)
{
    updateIdleState(cell, contentRenderer);
}

}
