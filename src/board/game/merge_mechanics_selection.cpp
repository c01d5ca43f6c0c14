/*
 * Tracks the selected cell, the item types whose pointers are allowed, and the arrows that are
 * shown and hidden together. hideSelectedCell() ends a selection with a cell update and a reported
 * move, while unselectActiveCell() drops it without either. The methods that change the pointer
 * list emit onPointersAllowed once the list is in its new state.
 */
#include "board/game/merge_mechanics.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/view/i_rendering_api.h"
#include "engine/core/enum_name.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {

template <class T>
void eraseFirst(std::vector<T>& list, const T& element)
{
    // Only the first match goes, so a type that was allowed twice must be removed twice. An
    // element that is not in the list changes nothing.
    if (const auto found = std::ranges::find(list, element); found != list.end()) list.erase(found);
}

}

void MergeMechanics::makeCellSelected(Own<MergeCell> cell)
{
    if (cell != selectedCell) {
        hideSelectedCell();
        selectedCell = cell;
        if (cell) animationsLogic().setCellSelectionPoint(cell);
    }
    // While the time is valid, choosing a cell without content ends in hideSelectedCell() here, so
    // the selection does not stay on it.
    updateActiveCellInfo();
}

void MergeMechanics::hideSelectedCell()
{
    if (!BackendTime::isTimeValid()) return;
    animationsLogic().hideSelectedCell();
    if (!selectedCell) return;
    // The exchange clears selectedCell before the features are told, so they already find nothing
    // selected.
    gameRunner->triggerFeatureOnCellUpdated(std::exchange(selectedCell, nullptr));
    onMoveMade(MergeMoveResult(MoveType::CellDeselected));
}

void MergeMechanics::unselectActiveCell()
{
    selectedCell = nullptr;
    animationsLogic().removeCellSelection();
}

void MergeMechanics::updateActiveCellInfo()
{
    if (contentOf(selectedCell))
        gameRunner->triggerFeatureOnCellUpdated(selectedCell);
    else
        hideSelectedCell();
}

bool MergeMechanics::isSelectedCell(const Own<MergeCell>& cell) const
{
    return isSelectedCell(contentOf(cell));
}

bool MergeMechanics::isSelectedCell(const Own<MergeCellContent>& content) const
{
    // Ids of contents are compared, not cells, so two empty cells never match.
    const auto selected = contentOf(selectedCell);
    return selected && content && selected->id == content->id;
}

void MergeMechanics::onDragStart()
{
    hideSelectedCell();
    gameRunner->renderingApi()->onMoveStart();
}

bool MergeMechanics::isAllowedPointer(SpecialItemType allowedItemType) const
{
    return std::ranges::find(pointersAllowedFor, allowedItemType) != pointersAllowedFor.end();
}

void MergeMechanics::addAllowedPointer(SpecialItemType allowedItemType)
{
    pointersAllowedFor.push_back(allowedItemType);
    onPointersAllowed.emit();
}

void MergeMechanics::removeAllowedPointer(SpecialItemType allowedItemType)
{
    eraseFirst(pointersAllowedFor, allowedItemType);
    onPointersAllowed.emit();
}

void MergeMechanics::clearAllowedPointer()
{
    pointersAllowedFor.clear();
    ++_pointerListResets;
    onPointersAllowed.emit();
}

void MergeMechanics::unblockAllPointers()
{
    pointersAllowedFor = enumValues<SpecialItemType>();
    ++_pointerListResets;
    onPointersAllowed.emit();
    updateActiveTable();
}

void MergeMechanics::setPopUpsState(bool visible)
{
    if (visible)
        unblockAllPointers();
    else
        clearAllowedPointer();
    updateActiveTable();
}

void MergeMechanics::addcellsWithActiveArrow(Ref<ISubjectContext> context, Ref<Component> arrow)
{
    addArrow(&MergeMechanics::cellsWithActiveArrow, context, arrow);
}

void MergeMechanics::addOtherActiveArrow(Ref<ISubjectContext> context, Ref<Component> arrow)
{
    addArrow(&MergeMechanics::otherActiveArrow, context, arrow);
}

void MergeMechanics::addArrow(Arrows MergeMechanics::* list, Ref<ISubjectContext> context, Ref<Component> arrow)
{
    (this->*list).push_back(arrow);
    // The entry leaves its list when the context's lifetime ends. The self pointer is tested
    // because this object may be gone by then.
    lifetime(context).registerSubscription([self = Ref(this), list, arrow] {
        if (self) eraseFirst((*self).*list, arrow);
    });
}

// The flag comes last, so that an item's arrow that has handed over to a pointer's button hides again.
void MergeMechanics::changeArrowsState(bool active)
{
    // The braces copy both lists, so an arrow that leaves its list during setActive() does not
    // upset the loop.
    for (const Arrows& arrows : {otherActiveArrow, cellsWithActiveArrow})
        for (const auto& arrow : arrows)
            if (arrow) arrow->object()->setActive(active);
    isArrowsBlocked.setValue(!active);
}

}
