/*
 * Looks at each freshly merged item and tries to start the sale when its group ends in a hero
 * exactly two levels above it. The pop-up switches its layout by whether the sale contains
 * crystals.
 */
#include "shop/offers/hero_boost_offer.h"

#include "board/model/items_list.h"
#include "board/model/merge_item_group.h"
#include "data/translations/lazy_translation.h"
#include "shell/widgets/state_layout.h"
#include "shop/sales/sale.h"

namespace quarrytide {

void HeroBoostOfferRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem& merged) {
        if (checkCondition(merged)) tryToStart(gameRunner);
    });
}

bool HeroBoostOfferRoute::checkCondition(const MergeItem& merged)
{
    const MergeItemGroup* group = ItemListBuilder::getGroup(merged.groupId);
    // In a group whose highest level is 8, a merge into level 6 qualifies, but one into level 5 or
    // 7 doesn't.
    return group && group->items.back()->heroType != HeroType::None
        && group->getMaxLevel() - merged.level == HeroBoostOfferInfo::LEVEL_DIFF;
}

void HeroBoostPopUp::initContents()
{
    setColoredTitle(_("Hero Boost"), labelColor);
    explainChest("special-chest", 1);
    const int crystals = sale->info->getCrystalAmount();
    itemsState->setState(crystals > 0 ? HeroBoostSalePopUpState::ThreeItem : HeroBoostSalePopUpState::TwoItem);
    // Without crystals the layout has two items, so their label is left alone.
    if (crystals > 0) showAmount(crystalAmount, crystals);
    showAmount(chestAmount, sale->info->getFirstItemAmount());
    showAmount(crownAmount, sale->info->getSecondItemAmount());
}

}
