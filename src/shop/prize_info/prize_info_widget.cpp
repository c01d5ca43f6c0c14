/*
 * Turns a reward into a row of icons and sizes the panel to fit. Both ways of filling store the
 * runner, add one icon per shown prize and finish by laying out the row. Placing and pointing
 * depend on that result, so they come after the filling.
 */
#include "shop/prize_info/prize_info_widget.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "catalogue/item_groups.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"
#include "engine/ui/table.h"
#include "shop/prize_info/prize_info_widget_item.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

// ---- Filling ------------------------------------------------------------------------------------------------------

void PrizeInfoWidget::setBackgroundSprite(Own<Picture> sprite)
{
    backgroundSprite->picture = std::move(sprite);
    // The background takes the depth only here. A later setDepth() doesn't reach it.
    backgroundSprite->depth = depth;
}

void PrizeInfoWidget::initPrizeInfoWidget(Ref<MergeGameRunner> runner, const std::vector<MergeItemQuantity>& prizeList)
{
    gameRunner = runner;
    for (const MergeItemQuantity& prize : prizeList) addItem(prize);
    setPrizeViewState();
}

void PrizeInfoWidget::initPrizeInfoWidget(Ref<MergeGameRunner> runner, const TransactionBenefit& benefit)
{
    gameRunner = runner;
    // Energy can come from the benefit's own field and from this amount. Both share one icon: 20
    // and 5 show as x25.
    const int tableEnergy = static_cast<int>(CurrencyPrizeLogic::getAmount(PaymentCurrency::Energy, benefit));
    if (benefit.coins > 0) addCurrency(PaymentCurrency::Coins, benefit.coins);
    if (benefit.crystals > 0) addCurrency(PaymentCurrency::Crystals, benefit.crystals);
    if (benefit.energy > 0 || tableEnergy > 0) addCurrency(PaymentCurrency::Energy, benefit.energy + tableEnergy);
    for (const MergeItemQuantity& prize : benefit.mergeItems) addItem(prize);
    setPrizeViewState();
}

// Keeps the first drop of each group, in table order: drops of groups A, A, B give the first A and
// the B. An item without drops yields a pointer to the argument itself, so the argument must
// outlive the result.
std::vector<const MergeItem*> PrizeInfoWidget::getUniqueItemsProducedInChest(const MergeItem& item)
{
    if (!item.producedItems) return {&item};
    std::vector<const MergeItem*> firstOfEachGroup;
    for (const MergeItem* produced : item.producedItems->getProducedItems())
        if (std::ranges::find(firstOfEachGroup, produced->groupId, &MergeItem::groupId) == firstOfEachGroup.end())
            firstOfEachGroup.push_back(produced);
    return firstOfEachGroup;
}

PrizeInfoWidgetItem& PrizeInfoWidget::addIcon()
{
    const auto icon = prizeIcons.emplace_back(prizeInfoWidgetItem.instantiate<PrizeInfoWidgetItem>(itemList->object()));
    icon->showShineAnimation(showShineAnimation);
    return *icon;
}

void PrizeInfoWidget::addCurrency(PaymentCurrency currency, int amount)
{
    addIcon().initItemSprite(gameRunner->worldIconStorage->getUiElementStorage(currency)->sprite, depth, amount);
}

void PrizeInfoWidget::addItem(const MergeItemQuantity& prize)
{
    const std::vector<const MergeItem*> items = getUniqueItemsProducedInChest(*prize.item());
    // An empty drop list adds no icon, so the row can be shorter than the prize list.
    if (items.empty()) return;
    const MergeItem& shown = *items.front();
    // The check is on the shown item, so a chest whose first drop is level 1 gold also appears as
    // crystals. The amount is still that of the prize, not of its drops.
    if (shown.groupId == GoldItem::ID && shown.level == 1) return addCurrency(PaymentCurrency::Crystals, prize.amount);
    const auto art = MergeTablesManager::Instance().mergeItemsRendering();
    addIcon().initItemSpriteViewer(art->getSpriteParametersForItem(shown), depth, prize.amount);
}

void PrizeInfoWidget::setPrizeViewState()
{
    const int count = static_cast<int>(prizeIcons.size());
    // Three icons at the default slot of 140 make the background 420 wide.
    backgroundSprite->width = itemSize * count;
    itemList->columns = count;
    if (count == 1) itemList->padding.x = 50;
    itemList->reposition();
}

// ---- Placing, flying and hiding -----------------------------------------------------------------------------------

Vector3 PrizeInfoWidget::getInfoWidgetOffset(float parentPosition) const
{
    const size_t count = prizeIcons.size();
    // One icon and three icons have their own shift, and every other count takes 270. With a
    // button at 200 and three icons, the result is 70 across and 100 up.
    const float toTheLeft = count == 1 ? 20 : count == 3 ? 130 : 270;
    return infoWidgetOffset + Vector2{parentPosition - toTheLeft, 0};
}

void PrizeInfoWidget::pointAt(const SceneObject& target)
{
    tip->depth = depth + 1;
    // Only x follows the target, while y stays as laid out. The position is converted once, so
    // moving the panel afterwards takes the tip away from the target.
    tip->object()->move({object()->toLocal(target.worldPosition()).x, tip->object()->localPosition().y});
    tip->object()->setActive(true);
}

Task<> PrizeInfoWidget::showFlyAnimation(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage)
{
    if (!prizesViewer) return finishedTask();
    return prizesViewer->showFlyAnimationAndHide(benefit, worldIconStorage, DestinationPositions::LeftButton);
}

void PrizeInfoWidget::hide()
{
    if (object()) object()->destroy();
}

}
