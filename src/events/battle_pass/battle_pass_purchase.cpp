/*
 * Charges crystals for a product of the active pass, and gives the payment a check that tells
 * whether that pass is still the same one.
 */
#include "events/battle_pass/battle_pass_purchase.h"

#include "economy/rewards/crystals_payment.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"

namespace quarrytide {

Task<bool> BattlePassPurchase::pay(Ref<BattlePassManager> manager, std::string productSuffix, int price)
{
    if (!manager->isBattlePassActive()) return finishedTask(false);
    const auto event = manager->activeBattlePass;
    // Comparing the start time too catches a later run of the same event, which the pointer alone
    // would take for this one.
    const auto isSamePass = [manager, event, start = manager->activeStatus()->startTime] {
        return manager->isInstanceActive() && manager->isBattlePassActive() && manager->activeBattlePass == event
            && manager->activeStatus()->startTime == start;
    };
    const PurchaseReferer referer{RefererCategory::BattlePass, event->battlePassId() + productSuffix};
    return CrystalsPayment::pay({price, referer, BattlePassExtensions::getInGameEvent(*event)}, isSamePass);
}

}
