/*
 * Shows one item's icon with its chance as a percentage.
 */
#include "popups/contents/item_tab.h"

#include "board/tables/merge_tables_manager.h"
#include "shell/widgets/candy_label.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

#include <cmath>
#include <fmt/format.h>

namespace quarrytide {

// The item must not be null, as it is dereferenced for its sprite. Two decimals are printed even
// when they are zero, so 12.5 reads 12.50%.
void ItemTab::init(const DropChances::ItemProbabilityInfo& info)
{
    itemIcon->setupSpriteWithParameters(
        MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(*info.item));
    // Halves round up, as a player would round them: 3.125 reads 3.13.
    probabilityLabel->setText(fmt::format("{:.2f}%", std::round(info.probability * 100.0) / 100));
}

}
