/*
 * Turns a cell's content into the idle flags kept for its renderer, and gives the features' looks
 * a common way to reach the runner's parts. updateIdleState() has updateBaseIdleBehaviourInfo()
 * write the shared flags into the content's own record, which leaves production to
 * updateProductionFlags(), and then refreshes the renderer. Timers take another route, through
 * subscribeToTimeEnd() back to onCellUpdated(). The accessors dereference the runner unchecked, so
 * initAnimation() must run before them.
 */
#include "board/game/base_animation_extension.h"

#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/i_merge_logic_extension.h"
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_removing_logic.h"
#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

void BaseAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    runner = gameRunner;
    buildingExtension = runner->getLogicExtension(FeatureId::Building);
    stepWiseBuildingExtension = runner->getLogicExtension(FeatureId::StepWiseBuilding);
}

MergeRules& BaseAnimationExtension::mergeRules() const
{
    return runner->mergeRules();
}

MergeAnimationsLogic& BaseAnimationExtension::animationsLogic() const
{
    return *runner->animationsLogic;
}

MergeMechanics& BaseAnimationExtension::mergeMechanics() const
{
    return *runner->mergeMechanics;
}

TableContentRenderer& BaseAnimationExtension::tableContentRenderer() const
{
    return *runner->tableRenderer();
}

Own<AllFeatureAssets> BaseAnimationExtension::featureAssets() const
{
    return runner->renderingApi()->animationAssets().allFeatureAssets;
}

IOrdersController& BaseAnimationExtension::ordersController() const
{
    return *runner->getController<IOrdersController>();
}

MergeRemovingLogic& BaseAnimationExtension::mergeRemovingLogic() const
{
    return *runner->mergeRemovingLogic;
}

IWorkersController& BaseAnimationExtension::workersController() const
{
    return *runner->getController<IWorkersController>();
}

void BaseAnimationExtension::initOverlays(
    Ref<CellContentRenderer> contentRenderer, const Own<MergeCellContent>& content)
{
    if (MergeRules::isProductionType(content->item) && MergeRules::isWorkerItem(content->item))
        contentRenderer->getOrCreateOverlay(MergeOverlayType::Worker);
}

void BaseAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer)
{
    // updateBaseIdleBehaviourInfo() uses the content unchecked, so an empty cell has to stop here.
    if (!contentOf(cell)) return;
    updateBaseIdleBehaviourInfo(cell);
    if (contentRenderer) contentRenderer->updateContentRenderer(cell);
}

void BaseAnimationExtension::subscribeToTimeEnd(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer)
{
    const auto content = contentOf(cell);
    // An end time that is past or exactly now gets no subscription, and onCellUpdated() is not
    // called for it either.
    if (!content || content->lastItemRespawn <= BackendTime::Now()) return;
    const auto view = contentRenderer ? contentRenderer : runner->getCellContentRenderer(content);
    if (!view) return;
    // The callback uses the cell and renderer it is handed at the end rather than the ones known
    // now, and tests the Ref in case this extension is gone by then.
    view->subscribeItemTimeEndEvent(
        content->lastItemRespawn, [self = Ref(this)](Own<MergeCell> cellThen, Ref<CellContentRenderer> viewThen) {
            if (self) self->onCellUpdated(cellThen, viewThen);
        });
}

IdleBehaviourInfo& BaseAnimationExtension::updateBaseIdleBehaviourInfo(const Own<MergeCell>& cell)
{
    const auto content = contentOf(cell);
    IdleBehaviourInfo& idle = content->idleBehaviourInfo;
    idle.isSelected = mergeMechanics().isSelectedCell(content);
    // Selection is already up to date at this point, but the remaining flags are left as they
    // were: a highlighted consumable gets no progress or production update.
    if (isHighlightedConsumable(content)) {
        idle.isMaxLevelConsumable = true;
        return idle;
    }
    idle.isSpecificShineItem =
        content->item->specialShineItemType != SpecialShineItemType::None && !MergeRules::isBlockedContent(content);
    // Progress can show only once the remaining limit has dropped below the full bonus worker
    // time. At exactly the full value it stays hidden.
    idle.canShowRemovingProgress = MergeRules::hasRemovingWidget(content)
        && content->remainingProductionLimit < MergeMechanics::FULL_BONUS_WORKER_SECONDS
        && !MergeRules::isBubbleContent(content);
    idle.canShowWorkingProgress = MergeRules::isSupportedShowWorkingAnimation(content);
    idle.showWorkingProgress = idle.canShowWorkingProgress && MergeRules::canShowWorkingAnimation(content);
    idle.canShowStepWiseOverlayWidget = checkShowStepWiseOverlayWidget(cell);
    updateProductionFlags(cell, idle);
    return idle;
}

// A consumable asks to be collected once merging it gains nothing more.
bool BaseAnimationExtension::isHighlightedConsumable(const Own<MergeCellContent>& content) const
{
    if (!MergeRules::isConsumableItem(content->item) || MergeRules::isBlockedContent(content)) return false;
    const auto group = ItemListBuilder::getGroup(content->item->groupId);
    // In a group whose top level is 5, a level 5 item is highlighted, and a level 4 one only when
    // its record forces it. Without a group just the forced case remains.
    return content->item->forceConsumableHighlight || (group && content->item->level == group->getMaxLevel());
}

void BaseAnimationExtension::updateProductionFlags(const Own<MergeCell>& cell, IdleBehaviourInfo& idle) const
{
    const auto content = contentOf(cell);
    const bool hasItems = MergeRules::hasItemsToRemain(content);
    const bool needsCharge = mergeRules().canBeRecharged(cell) && !hasItems;
    const bool isWorkerItem = MergeRules::isWorkerItem(content->item);
    const bool hasWorker = isWorkerItem && content->tag == MergeCellContentTag::WorkerAssigned;
    // An assigned worker sets both flags, so needsWorker alone doesn't mean that one is missing.
    // Both are rewritten on each pass, unlike canProduce and needsEnergy, which keep their old
    // values for a plain producer that is able to produce.
    idle.needsWorker = idle.assignedWorker = hasWorker;

    if (mergeRules().canProduceFromContent(cell) == MergeProducedByInteraction::None) {
        idle.canProduce = false;
        idle.needsEnergy = needsCharge;
    } else if (MergeRules::isEnergyItem(content->item)) {
        // An energy item that has run out and can be recharged gets both flags. One with items
        // left gets neither.
        idle.needsEnergy = idle.canProduce = needsCharge;
    } else if (hasWorker) {
        idle.canProduce = hasItems;
    } else if (isWorkerItem) {
        // No worker is assigned in this branch, so one is asked for once no items remain.
        // canProduce stays as it was.
        idle.needsWorker = !hasItems;
    }
}

bool BaseAnimationExtension::isPointerAllowed(
    Ref<CellContentRenderer> renderer, const Own<MergeCellContent>& content) const
{
    // The null checks come first because later conditions read through both pointers.
    return renderer && content && !MergeRules::isBlockedContent(content)
        && !mergeRules().isIgnoredPoint(renderer->cellCoordinates)
        && mergeMechanics().isAllowedPointer(content->item->specialItemType);
}

bool BaseAnimationExtension::checkShowStepWiseOverlayWidget(const Own<MergeCell>& cell) const
{
    const auto content = contentOf(cell);
    if (!content || !MergeRules::hasStepWiseBuildingLogic(content->item)) return false;
    // An ignored cell hides the widget, except when it lies in the current fog zone and that zone
    // is ready to open.
    if (mergeRules().isIgnoredCell(cell) && !canShowStepWiseInReadyToUnlocked(cell)) return false;
    return !MergeRules::stepWiseBuildingCompleted(cell);
}

bool BaseAnimationExtension::canShowStepWiseInReadyToUnlocked(const Own<MergeCell>& cell) const
{
    const TableCloudInfo* zone = runner->cloudsLogic->getCurrentCloudInfo();
    // Without a current zone the answer is false, before anything is read from it.
    return zone && zone->containsPoint(cell->coordinates)
        && runner->getController<IExperienceLockController>()->isReadyToBeUnlocked(zone->cloudId);
}

}
