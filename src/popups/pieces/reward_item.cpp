/*
 * Shows a reward as either a merge item or a ready-made picture, and switches the count label on
 * when a count is set.
 */
#include "popups/pieces/reward_item.h"

#include "shell/widgets/candy_label.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

void RewardItem::init(const MergeItem& item)
{
    ItemViewers::show(*spriteViewer, item);
}

void RewardItem::init(Own<Picture> newSprite)
{
    sprite->picture = std::move(newSprite);
}

void RewardItem::setQuantity(int64_t count)
{
    quantityLabel->object()->setActive(true);
    quantityLabel->setText(std::to_string(count));
}

}
