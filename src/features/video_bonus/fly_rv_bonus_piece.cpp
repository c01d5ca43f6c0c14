/*
 * Fills a card with the picture, the translated name and the amount of its reward, where 3 reads
 * x3; the layout must have set the fields before.
 */
#include "features/video_bonus/fly_rv_bonus_piece.h"

#include "board/model/merge_item.h"
#include "board/model/merge_item_quantity.h"
#include "data/translations/translation.h"
#include "shell/widgets/candy_label.h"
#include "world/board_view/item_viewers.h"

#include <string>

namespace quarrytide {

void FlyRvBonusPiece::init(const MergeItemQuantity& reward)
{
    const MergeItem& item = *reward.item();
    ItemViewers::show(*itemSprite, item);
    nameLabel->setText(Translation::_(item.getGeneralName()));
    countLabel->setText("x" + std::to_string(reward.amount));
}

}
