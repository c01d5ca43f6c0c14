/*
 * Fills a prize spot and fits it to a given size. The sprite's parameters are kept in the
 * component, because a change of size has to set the sprite up again.
 */
#include "shop/daily_deals/prize_spot.h"

#include "engine/core/numbers.h"
#include "shell/widgets/candy_label.h"
#include "shop/market/chest_info.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void PrizeSpot::setupItem(
    const SpritesParameters* picture, ItemRef item, const Ref<MergeGameRunner>& runner, const std::string& caption)
{
    // Without a picture the parameters from before stay in use.
    if (picture) parameters = *picture;
    spriteViewer->setupSpriteWithParameters(&parameters);
    quantity->setText(caption);
    ChestInfo::trySetInfoButton(chestInfoButton, item, runner);
}

Vector2 PrizeSpot::dimension() const
{
    return {background->rect().width, background->rect().height};
}

// The other parts are anchored to the background.
void PrizeSpot::adjustSize(Vector2 size)
{
    // The background goes first, since the anchors of the others are updated from it.
    background->setSize(roundToInt(size.x), roundToInt(size.y));
    for (const auto& part : object()->componentsInChildren<Widget>(true)) part->updateAnchors();
    spriteViewer->setupSpriteWithParameters(&parameters);
}

}
