/*
 * Keeps a finished community building's picture in step with its timer. An update first lets the
 * logic extension refill the building and then runs the shared work animation, and updatePointer
 * picks the pointer from the timer and the selection.
 */
#include "features/community/community_building_animation_extension.h"

#include "board/game/all_feature_assets.h"
#include "board/game/i_merge_logic_extension.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "features/work/item_timer.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

void CommunityBuildingAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    tableContentRenderer().registerPointer(
        CellPointerType::CommunityReloading, featureAssets()->communityFeatureAssets.pointerReloading);
}

void CommunityBuildingAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The refill comes before the base class's update, so that the update works with the new state
    // and not with the one before it.
    gameRunner()->getLogicExtension(FeatureId::CommunityBuilding)->rechargeCell(cell);
    WorkAnimationExtension::onCellUpdated(cell, view);
}

void CommunityBuildingAnimationExtension::updatePointer(
    const Own<MergeCellContent>& building, CellContentRenderer& view)
{
    // The timer is asked before the selection, so a waiting bonus shows its pointer whether or not
    // the building is selected.
    if (!ItemTimer::runs(*building))
        show(CellPointerType::ProducedItem, view);
    else if (mergeMechanics().isSelectedCell(building))
        show(CellPointerType::CommunityReloading, view);
    else
        view.hidePointer();
}

}
