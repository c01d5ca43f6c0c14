/*
 * Fills one block of the chance list with a title and a tab for each item, then sizes its frame.
 */
#include "popups/contents/group_tab.h"

#include "engine/ui/grid.h"
#include "popups/contents/item_tab.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

void GroupTab::init(const DropChances::Group& group, const Template& itemTabPrefab, int width)
{
    groupNameLabel->setText(group.title());
    for (const DropChances::ItemProbabilityInfo& info : group.items) addChild(itemTabPrefab, info);
    // The tabs must all be in the grid before it places them.
    groupGrid->reposition();
    // The height comes from the template's own background, so it does not depend on the group
    // having items.
    const int cellHeight = itemTabPrefab.component<ItemTab>()->background->height;
    anchorWidget->setSize(width, blockHeight(static_cast<int>(group.items.size()), groupGrid->columns, cellHeight));
}

void GroupTab::addChild(const Template& itemTabPrefab, const DropChances::ItemProbabilityInfo& info)
{
    itemTabPrefab.instantiate<ItemTab>(groupGrid->object())->init(info);
}

int GroupTab::blockHeight(int entries, int maxPerLine, int cellHeight)
{
    const int extraLines = maxPerLine > 0 && entries > maxPerLine ? entries / maxPerLine : 0;
    return cellHeight + LABEL_OFFSET + extraLines * (cellHeight + EXTRA_SPACING);
}

}
