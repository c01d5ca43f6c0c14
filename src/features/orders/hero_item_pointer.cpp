/*
 * Draws the state of a hero's order in the bubble above its head. The order status selects the
 * layout state, and the recipe then supplies the picture: a missing ingredient, an ingredient of
 * an order that can start, or a reward. Separately, pointFrom() swaps the usual bubble for a side
 * frame when the pointer has to stand beside the head.
 */
#include "features/orders/hero_item_pointer.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_rules.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/records/orders_recipe.h"
#include "engine/core/log.h"
#include "shell/widgets/state_layout.h"
#include "world/pointers/part_depth.h"
#include "world/pointers/popping.h"

#include <utility>

namespace quarrytide {

void HeroItemPointer::setDepth(int basicDepth)
{
    ProducedItemPointer::setDepth(basicDepth);
    setPartDepth(sideFrame, basicDepth + 1);
    for (const auto& icon : {attentionIcon, doneIcon, timerIcon}) setPartDepth(icon, basicDepth + 5);
}

void HeroItemPointer::initContent(const Own<MergeCellContent>& content)
{
    ProducedItemPointer::initContent(content);
    updateStatus();
}

void HeroItemPointer::updateStatus()
{
    const auto orders = gameRunner()->getController<IOrdersController>();
    // The status needs the orders controller, and the pictures need the item rendering. Until both
    // exist the bubble is left as it is.
    if (!orders || !MergeTablesManager::Instance().mergeItemsRendering()) return;
    if (!MergeRules::hasOrdersLogic(currentContent)) return;

    const OrderStatus status = orders->getHeroStatus(currentContent);
    // The layout has no state named UnSufficiently, so that status borrows InBlurUnSufficiently.
    // The checks below still use the status as it came.
    stateLayout->setState(status == OrderStatus::UnSufficiently ? OrderStatus::InBlurUnSufficiently : status);

    const auto recipe = orders->getCurrentRecipe(currentContent);
    if (!recipe) return; // A new hero draws its first recipe at the end of the move that made it.
    if (status == OrderStatus::Sufficiently) showReward(*recipe);
    if (status == OrderStatus::UnSufficiently) showIngredient(*recipe);
    if (status == OrderStatus::Clear)
        if (const auto missing = orders->findMissingIngredient(*recipe); missing && missing->item())
            showItem(*missing->item());
}

// ---- Beside the head ------------------------------------------------------------------------------------------------

std::vector<Vector2> HeroItemPointer::placesBeside() const
{
    constexpr Vector2 right{114, -136};
    return {right, {-right.x, right.y}};
}

void HeroItemPointer::pointFrom(Vector2 place)
{
    // Popping again is kept for real changes of place, so repeated calls with the same place do
    // not restart it.
    if (std::exchange(standsAt, place) == place) return;
    const bool isBeside = place != Vector2(), isOnLeft = place.x < 0;
    background->color.a = isBeside ? 0 : 1; // It still takes the presses.
    sideFrame->object()->setActive(isBeside);
    sideFrame->mirroredX = isOnLeft;
    // The frame is wider than its body by the tip, so its middle moves 8 towards the head. On the
    // left, a frame 136 wide around x = 8 spans -60 to 76, which keeps the body of 120 centred and
    // puts the tip on the right.
    sideFrame->object()->move(SIDE_FRAME + Vector2{isOnLeft ? SIDE_TIP / 2 : -SIDE_TIP / 2, 0});
    object()->component<Popping>()->popAgain();
}

// ---- The order ------------------------------------------------------------------------------------------------------

void HeroItemPointer::showIngredient(const OrdersRecipe& recipe)
{
    // back() needs at least one ingredient.
    if (recipe.ingredients.empty()) return;
    const MergeItem& last = *recipe.ingredients.back().item();
    // The last ingredient decides: if it is a crop or a factory product, the rarest of all
    // ingredients is shown, otherwise the last itself. The search can't come back empty here, as
    // the last ingredient has an item.
    const bool isGrown = last.mergeConsumableType == MergeConsumableType::Crops
        || last.mergeConsumableType == MergeConsumableType::FactoryProduct;
    showItem(isGrown ? *findMostExpensiveCrop(recipe.ingredients) : last);
}

const MergeItem* HeroItemPointer::findMostExpensiveCrop(const std::vector<MergeItemQuantity>& ingredients)
{
    const MergeItem* rarest = nullptr;
    // Rarity is compared, not price. The strict comparison keeps the earlier of two equals: with
    // rarities 2, 5 and 5 the second ingredient wins. Ingredients without an item are skipped.
    for (const MergeItemQuantity& ingredient : ingredients)
        if (const MergeItem* item = ingredient.item(); item && (!rarest || item->rarity > rarest->rarity))
            rarest = item;
    return rarest;
}

void HeroItemPointer::showReward(const OrdersRecipe& recipe)
{
    // The first reward with an amount above 0 is shown, so amounts of 0, 3 and 7 give the one with
    // 3. If there is none, the picture stays and the log tells of it.
    for (const ProducedFixedItem& reward : recipe.rewards->fixedItems)
        if (const ItemRef item = ItemListBuilder::getItem(reward.groupId, reward.level);
            item && item->consumableAmount > 0)
            return showItem(*item);
    logError("Hero pointer not found ProducedFixedItem where consumableAmount > 0");
}

}
