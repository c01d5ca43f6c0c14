/*
 * Connects the services to the managers through functions, so that the services needn't include
 * the game's headers. Each function looks up its manager when it is called, not when the hooks are
 * set.
 */
#include "app/game_hooks.h"

#include "board/tables/table_ids.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "services/game_hooks.h"
#include "shop/market/purchases_history_manager.h"
#include "shop/payments/payments_manager.h"

namespace quarrytide {

namespace {
BackendTime energyLotteryTime()
{
    auto& lottery = EnergyLotteryManager::Instance();
    // With the lottery switched off there is no next reclaim to wait for, hence Unknown.
    return lottery.isFeatureEnabled() ? lottery.timeToNextReclaim(MAIN_TABLE_ID) : BackendTime::Unknown;
}
}

void setGameHooks()
{
    *GameHooks::current = {
        .logBenefit =
            [](const auto&... benefit) { TransactionBenefitProcessor::Instance().logBenefitToAnalytics(benefit...); },
        .hasSandboxTransactions = []() -> auto& { return PaymentsManager::Instance().hasSandboxTransactions; },
        .energyLotteryTime = &energyLotteryTime,
        .marketRefreshTime = [] { return PurchasesHistoryManager::Instance().getNextMarketRefreshTime(); },
    };
}

}
