/*
 * Builds the table that tells a log-in which managers to set up, when, and what becomes of them at
 * a new log-in. A row made with elsewhere gives only a manager and its rule for the new log-in;
 * the other manager rows add a label and the moment of their set-up, the first log-in or each one.
 * Rows made with step name no manager and carry no such rule: they put a loading task between the
 * managers. The order of the rows matters, since a manager may rely on those above it.
 */
#include "app/game_managers.h"

#include "backend/client/api_v2.h"
#include "backend/config/pricelist_manager.h"
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/electors/electors_manager.h"
#include "board/migrations/migrations_manager.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/energy/energy_manager.h"
#include "economy/experience/experience_lock_manager.h"
#include "economy/experience/experience_manager.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/orders/orders_manager.h"
#include "economy/rewards/balances_manager.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "features/fly_bonus/fly_bonus_manager.h"
#include "features/population/population_manager.h"
#include "features/workers/workers_manager.h"
#include "popups/discoveries/discoveries_manager.h"
#include "services/analytics/analytics_manager.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/manager_loading.h"
#include "shop/build_bundle/build_bundle_manager.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_video/daily_video_manager.h"
#include "shop/market/purchases_history_manager.h"
#include "shop/monetization/ads_info_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/sales/sale_manager.h"
#include "shop/store/subscriptions_core_manager.h"
#include "shop/vip/vip_manager.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "social/friends/friends_manager.h"
#include "social/friends/requests_manager.h"
#include "social/log_in/fb_login_manager.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {

// The steps are passed as functions, so building the list runs none of them:
// PaymentsManager::Instance() in the subscriptions step is reached only when that step makes its
// task. The labels are written by hand and don't follow the class names. MergeApi goes by
// "LocalApi" and PurchasesHistoryManager by "PurchaseHistoryManager", so renaming a class leaves
// its label as it was, and a search for one may miss the other.
std::vector<ManagerRow> gameManagers()
{
    using Row = ManagerRow;
    using enum Row::SetUp;
    // One value shared by the three rows that keep their manager at a new log-in: MergeApi,
    // BuildBundleManager and VipManager.
    constexpr auto survives = AtRelogin::survives();
    // A pointer to the function, not a result, as each row calls it with a number of its own. The
    // numbers don't follow the rows: CrystalsManager has 4 and CoinsManager, the row below it, has
    // 3. They run from 1 to 36 without a gap or a duplicate, so moving a row doesn't mean
    // renumbering it, and a new row needs a number that isn't taken.
    constexpr auto dropped = &AtRelogin::dropped;

    // Each manager stands below all that it uses.
    return {
        Row::elsewhere<Api>(dropped(1)),
        Row::elsewhere<ApiV2>(dropped(2)),
        Row::elsewhere<FriendsManager>(dropped(6)),
        Row::elsewhere<RequestsManager>(dropped(7)),
        Row::elsewhere<AnalyticsManager>(dropped(12)),
        Row::elsewhere<FBLoginManager>(dropped(16)),
        Row::elsewhere<NewAnalyticsManager>(dropped(35)),

        Row::atFirstLogIn<PricelistManager>("PriceListManager", dropped(15)),
        Row::step(
            AtFirstLogIn, [] { return SubscriptionsCoreManager::getLoadingTask(ownOf(PaymentsManager::Instance())); }),
        Row::step(AtFirstLogIn, [] { return LoadingTaskV2::create("ProductId", &ProductId::init); }),

        Row::atEachLogIn<MergeApi>("LocalApi", survives),
        Row::atEachLogIn<ExperienceManager>("ExperienceManager", dropped(20)),
        Row::step(AtEachLogIn, [] { return LoadingTaskV2::create("AbTests", &ManagerLoading::initAbTests); }),
        Row::atEachLogIn<EnergyManager>("EnergyManager", dropped(9)),
        Row::atEachLogIn<MonetizationManager>("MonetizationManager", dropped(17)),
        Row::atEachLogIn<TableEventManager>("TableEventManager", dropped(5)),
        Row::atEachLogIn<CrystalsManager>("CrystalsManager", dropped(4)),
        Row::atEachLogIn<CoinsManager>("CoinsManager", dropped(3)),
        Row::atEachLogIn<PaymentsManager>("PaymentsManager", dropped(10)),
        Row::atEachLogIn<TutorialManager>("TutorialManager", dropped(18)),
        Row::atEachLogIn<SaleManager>("SaleManager", dropped(14)),
        Row::atEachLogIn<MergeTablesManager>("MergeTablesManager", dropped(11)),
        Row::atEachLogIn<BalancesManager>("BalancesManager", dropped(8)),
        Row::atEachLogIn<AdsInfoManager>("AdsInfosManager", dropped(21)),
        Row::atEachLogIn<PurchasesHistoryManager>("PurchaseHistoryManager", dropped(22)),
        Row::atEachLogIn<DailyBonusManager>("DailyBonusManager", dropped(13)),
        Row::atEachLogIn<OrdersManager>("OrdersManager", dropped(23)),
        Row::atEachLogIn<FlyBonusManager>("FlyBonusManager", dropped(26)),
        Row::atEachLogIn<MergeWorldsManager>("MergeWorldsManager", dropped(27)),
        Row::atEachLogIn<WorkersManager>("WorkersManager", dropped(28)),
        Row::atEachLogIn<PopulationManager>("PopulationManager", dropped(29)),
        Row::atEachLogIn<ExperienceLockManager>("ExperienceLockManager", dropped(19)),
        Row::atEachLogIn<ElectorsManager>("ElectorsManager", dropped(30)),
        Row::atEachLogIn<DiscoveriesManager>("DiscoveriesManager", dropped(24)),
        Row::atEachLogIn<DailyVideoManager>("DailyVideoManager", dropped(25)),
        Row::atEachLogIn<BattlePassManager>("BattlePassManager", dropped(31)),
        Row::atEachLogIn<PiggyEventManager>("PiggyEventManager", dropped(33)),
        Row::atEachLogIn<EnergyLotteryManager>("EnergyLotteryManager", dropped(34)),
        Row::atEachLogIn<DailyObjectivesManager>("DailyObjectivesManager", dropped(36)),
        Row::atEachLogIn<BuildBundleManager>("BuildBundleManager", survives),
        Row::atEachLogIn<VipManager>("VipManager", survives),
        Row::atEachLogIn<MigrationsManager>("MigrationsManager", dropped(32)),
        Row::step(AtEachLogIn, &AnalyticsLoading::getAfterManagersLoadedTask),
    };
}

}
