/*
 * Takes items off the board, whether a click pays for it, the player deletes them or a task takes
 * them. Cells are cleared here through destroyItem, which animates and lifts the item but reports
 * no move, so the removals follow it with onMoveMade or updateActiveTable. Paid removal takes a
 * worker, energy or both, then hands the cell and the outcome to mergeRemovingLogic. The
 * highlighting methods show which items can be removed.
 */
#include "board/game/merge_mechanics.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_production_logic.h"
#include "board/game/merge_removing_logic.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/i_rendering_api.h"
#include "economy/records/currencies.h"
#include "shell/tools/sound_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

Own<MergeCellContent> MergeMechanics::destroyItem(Own<MergeCell> cell, const Own<MergeCell>& flyTo)
{
    // The content is fetched before the cell is emptied, and returned so that callers can still
    // name what was removed. The cell itself must exist, since its coordinates are read directly.
    const auto content = contentOf(cell);
    animationsLogic().destroyContent(content, cell->coordinates, flyTo);
    removeContent(cell);
    return content;
}

bool MergeMechanics::removeItemOnClick(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    // An item has to be selected before a click removes it, unless canBeRemovedOnClick waives
    // that.
    if (!content || (!isSelectedCell(cell) && !MergeRules::canBeRemovedOnClick(content))) return false;
    if (MergeRules::readyToProduceItemsOnRemove(content))
        return gameRunner->mergeProductionLogic->produceOnRemoving(cell);
    // A respawn time in the future means that the item is still waiting, so nothing is charged.
    if (content->lastItemRespawn > BackendTime::Now()) return false;

    bool isPaid = false;
    switch (content->item->productionMode) {
    case ProductionMode::NeedWorker:
        isPaid = gameRunner->getController<IWorkersController>()->useWorker(*gameRunner, cell);
        break;
    case ProductionMode::EnergyProduction:
        isPaid = useEnergy(cell);
        break;
    case ProductionMode::WorkerAndEnergy:
        // Returns at once because that method calls initItemForRemoving itself; a break would lead
        // to a second call.
        return removeWithWorkerAndEnergy(cell);
    default:
        return false;
    }
    gameRunner->mergeRemovingLogic->initItemForRemoving(isPaid, cell);
    return isPaid;
}

// The worker is asked first, because a worker can be given back and energy can't.
bool MergeMechanics::removeWithWorkerAndEnergy(const Own<MergeCell>& cell)
{
    const auto content = contentOf(cell);
    const auto workers = gameRunner->getController<IWorkersController>();
    if (!workers->useWorker(*gameRunner, cell)) return false;
    const bool isPaid = useEnergy(cell);
    gameRunner->mergeRemovingLogic->initItemForRemoving(isPaid, cell);
    // The content was fetched at the top, so the worker can be released for it whatever has become
    // of the cell.
    if (!isPaid) workers->releaseWorker(content, 0, gameRunner->currentTableId());
    gameRunner->triggerFeatureChangeItemPhase(ItemPhaseType::UpdatePointer, cell);
    return isPaid;
}

bool MergeMechanics::useEnergy(const Own<MergeCell>& cell)
{
    if (!mergeRules().canBeRecharged(cell)) return false;
    const auto content = contentOf(cell);
    // Items that need a worker as well pass here even if isEnergyItem says no. Otherwise
    // removeWithWorkerAndEnergy could not charge for them.
    const bool takesEnergy =
        MergeRules::isEnergyItem(content->item) || content->item->productionMode == ProductionMode::WorkerAndEnergy;
    if (!takesEnergy) return false;
    const auto energy = gameRunner->getController<IEnergyController>();
    return energy->useEnergy(MergeRules::getEnergyToUse(content), tableController().eventInfo());
}

bool MergeMechanics::canRemove(const Own<MergeCell>& cell) const
{
    // An empty or absent cell fails here before the rules are asked.
    return contentOf(cell) && mergeRules().getMergeItemInfo(cell, electorsController()).canRemove;
}

bool MergeMechanics::tryToRemoveItem(MergePoint point)
{
    const auto cell = table().getCell(point);
    if (!canRemove(cell)) return false;
    removeCell(cell, nullptr);
    SoundManager::playEffect(gameRunner->renderingApi()->animationAssets().getSoundByType(SoundType::SoundRemove));
    return true;
}

void MergeMechanics::removeCell(Own<MergeCell> cell, Own<MergeCell> toCell)
{
    const auto content = contentOf(cell);
    if (!content) return;
    // The view is looked up and handed to the features while the item is still in place. Without a
    // view they are not told.
    if (const auto view = gameRunner->getCellContentRenderer(cell->coordinates))
        gameRunner->triggerFeatureOnMergeItemStatusChange(content, RefererCategory::RemoveItemOnBoard, view);
    destroyItem(cell, toCell);
    // The cell has been emptied by now, so the move carries the content separately.
    onMoveMade(MergeMoveResult::createForCell(MoveType::CellDeleteContent, cell, content));
}

void MergeMechanics::deleteActiveCell()
{
    // This is a copy, because the selection is reset below while the move still needs the cell.
    const auto cell = selectedCell;
    if (!contentOf(cell)) return;
    const auto content = destroyItem(cell);
    makeCellSelected(nullptr);
    onMoveMade(MergeMoveResult::createForCell(MoveType::CellDeleteContent, cell, content));
}

void MergeMechanics::onTaskItemsRemoved(const std::vector<TaskDoneParams>& itemsToRemove)
{
    for (const TaskDoneParams& taken : itemsToRemove) {
        const auto cell = table().getCell(taken.coordinates);
        const auto content = contentOf(cell);
        // An item is destroyed only if it is still the one that the task took; the cell may be
        // empty or hold another.
        if (content && content->item->Equals(taken.concreteItem)) destroyItem(cell);
    }
    updateActiveTable();
}

void MergeMechanics::highlightItemsForRemoving(bool highlight)
{
    using enum RemoveMode;
    for (const auto& [point, cell] : table().cells) {
        if (highlight)
            setRemoveMode(cell->content(), canRemove(cell) ? CanRemove : NotRemovable);
        else // A building that is not finished keeps its pale look.
            setRemoveMode(cell->content(), MergeRules::isBuildingNotConstructed(cell) ? NotRemovable : None);
    }
}

void MergeMechanics::setRemoveMode(const Own<MergeCellContent>& content, RemoveMode mode)
{
    // highlightItemsForRemoving passes the content of empty cells too, and those are skipped here.
    if (content) animationsLogic().setElementRemoveMode(content, mode);
}

void MergeMechanics::showRemoving(MergePoint forPoint)
{
    const auto cell = table().getCell(forPoint);
    if (const auto content = contentOf(cell)) animationsLogic().showRemoveSelection(content, canRemove(cell));
}

void MergeMechanics::hideRemoving(MergePoint forPoint)
{
    if (const auto content = contentOf(table().getCell(forPoint))) animationsLogic().deselectTile(content);
}

}
