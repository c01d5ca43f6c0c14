#include "events/battle_pass/battle_pass_purchase.h"

#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"

namespace quarrytide {

Task<bool> BattlePassPurchase::pay(Ref<BattlePassManager> manager, std::string productSuffix, int price)
{
    if (!manager->isBattlePassActive()) co_return false;
    const auto event = manager->activeBattlePass;
    const BackendTime start = manager->activeStatus()->startTime;
    const std::string productId = event->battlePassId() + productSuffix;
    const auto identity = BattlePassExtensions::getInGameEvent(*event);

    const PurchaseReferer referer{RefererCategory::BattlePass, productId};
    if (!co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, referer, identity)) co_return false;

    const bool isSamePass = manager->isInstanceActive() && manager->isBattlePassActive()
        && manager->activeBattlePass == event && manager->activeStatus()->startTime == start;
    if (isSamePass)
        CrystalsManager::Instance().subtractCrystals(productId, price, RefererCategory::BattlePass, nullptr, identity);
    co_return isSamePass;
}

}
