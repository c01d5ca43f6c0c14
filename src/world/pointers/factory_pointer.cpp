/*
 * Fills a bubble from the first incomplete requirement of the content that the base class has
 * bound: its picture, its count and its name. The base class runs first in both overrides, since
 * the later steps build on the content and the depths that it sets.
 */
#include "world/pointers/factory_pointer.h"

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "shell/widgets/candy_label.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/pointers/part_depth.h"

#include <algorithm>

namespace quarrytide {

const MergeItemRequirement* FactoryPointer::getCurrentItem(const MergeCellContent& content)
{
    // The result points into requiredItems, so it holds only as long as that list is unchanged. An
    // empty list gives null, as does one whose entries are all complete.
    const auto found = std::ranges::find_if_not(content.requiredItems, &MergeItemRequirement::isRequirementComplete);
    return found == content.requiredItems.end() ? nullptr : &*found;
}

void FactoryPointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    // Reads the bound content and not the argument, which may be null. When nothing is left to
    // meet, the old picture, count and title stay.
    const MergeItemRequirement* requirement = getCurrentItem(*currentContent);
    if (!requirement) return;
    setProducedIcon(requirement);
    setQuantity(requirement);
    popUpTitle->setText(Translation::_(requirement->item()->displayName));
}

void FactoryPointer::setProducedIcon(const MergeItemRequirement* requirement)
{
    if (!requirement) return;
    if (const auto* picture =
            MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(*requirement->item()))
        productIcon->setupSpriteWithParameters(*picture);
}

void FactoryPointer::setQuantity(const MergeItemRequirement* requirement)
{
    if (requirement)
        quantity->setText(std::to_string(requirement->currentAmount) + '/' + std::to_string(requirement->amount));
}

void FactoryPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(smallPointerTail, basicDepth + 2);
    setPartDepth(productIcon, basicDepth + 3);
}

}
