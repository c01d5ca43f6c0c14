/*
 * Turns a bundle into pictures with captions for the real-money offers. Entries of energy come
 * first, shown by the last item of their group, and then the merge items, which adaptedToPlayer
 * may replace by what the running game's electors choose.
 */
#include "shop/market/shown_prize.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_item_group.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

namespace {
ItemRef adaptedToPlayer(ItemRef item, const MergeGameRunner& runner)
{
    if (item->electorType == ElectorType::None) return item;
    const auto elector = runner.getController<IElectorsController>()->getElector(item->electorType);
    // Without an elector for its type the placeholder itself is shown.
    return elector ? ItemRef(elector->adaptItem(item)) : item;
}
}

ShownPrize ShownPrize::counted(ItemRef item, int count)
{
    return {item, "x" + std::to_string(count)};
}

ItemRef ShownPrize::topLevelOf(const std::string& groupId)
{
    // The last item stands for the group, so the group must exist and have at least one item.
    return ItemListBuilder::getGroup(groupId)->items.back();
}

std::vector<ShownPrize> ShownPrize::energyAndItemsOf(const TransactionBenefit& bundle, const MergeGameRunner& runner)
{
    std::vector<ShownPrize> prizes;
    for (const AdditionalBenefit& entry : bundle.additionalBenefits) {
        if (entry.isCorrectType(EntityType::Energy)) prizes.push_back(counted(topLevelOf("enegry-item"), entry.amount));
        // A duration is captioned in minutes instead of a count: 90 times minutes(1) reads "90m".
        if (entry.isCorrectType(EntityType::UnlimitedEnergy))
            prizes.push_back(
                {topLevelOf("infinity-enegry-item"), std::to_string(entry.amount / MergeItem::minutes(1)) + "m"});
    }
    for (const MergeItemBenefit& entry : bundle.mergeItems)
        if (const ItemRef item = entry.item()) prizes.push_back(counted(adaptedToPlayer(item, runner), entry.amount));
    return prizes;
}

}
