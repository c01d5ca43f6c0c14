/*
 * Reduces a reward to one item and a caption, looking at merge items first and at unlimited energy
 * only when there are none.
 */
#include "events/battle_pass/screens/battle_pass_reward_look.h"

#include "board/model/items_list.h"
#include "economy/records/transaction_benefit.h"
#include "shell/tools/time_format.h"

#include <fmt/format.h>

namespace quarrytide {

std::optional<BattlePassRewardLook> BattlePassRewardLook::of(const TransactionBenefit& reward)
{
    // The first entry decides alone: an amount of 3 gives x3, later entries aren't shown, and an
    // unknown item gives no look at all.
    if (!reward.mergeItems.empty()) {
        const MergeItemBenefit& first = reward.mergeItems.front();
        if (!first.item()) return {};
        return BattlePassRewardLook{first.item(), fmt::format("x{0}", first.amount)};
    }
    for (const AdditionalBenefit& benefit : reward.additionalBenefits)
        if (benefit.isCorrectType(EntityType::UnlimitedEnergy))
            return BattlePassRewardLook{ItemListBuilder::getItem("infinity-enegry-item", 0),
                TimeFormatMS::format(benefit.amount, TimeFormatType::SingleComponent)};
    return {};
}

}
