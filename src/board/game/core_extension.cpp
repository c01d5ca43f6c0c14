/*
 * Turns a tap on an item into opening a chest or collecting a consumable, and remembers the place
 * of a tapped crop so that a double tap on empty ground can collect the other crops towards it.
 */
#include "board/game/core_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_item.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

bool CoreExtension::onCellClick(
    const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> contentRenderer)
{
    const auto content = contentOf(cell);
    if (!content) return false;
    // A tap on an empty cell has returned above and keeps the saved crop, which the double tap
    // needs once the crop is gone.
    savedForDoubleClickCell = nullptr;
    savedFromScreenCoordinates = {};
    if (clickType != CellClickType::First && clickType != CellClickType::Second) return true;
    if (mergeMechanics().onChestClick(cell)) return false;

    // Both places are noted before the consume call below, while the cell still has its content
    // and view.
    if (content->item->mergeConsumableType == MergeConsumableType::Crops) {
        savedForDoubleClickCell = cell;
        savedFromScreenCoordinates = gameRunner->userInput->convertMapToScreenCoordinates(contentRenderer->transform());
    }
    return !mergeMechanics().consumeCellContent(cell);
}

void CoreExtension::onCellDoubleEmptyClick()
{
    if (!savedForDoubleClickCell) return;
    const auto crops = mergeMechanics().getCellsAvailableConsumableItemsForTable(MergeConsumableType::Crops);
    forget(
        mergeMechanics().consumeCellsContent(crops, savedForDoubleClickCell->coordinates, savedFromScreenCoordinates));
}

}
