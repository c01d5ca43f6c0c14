/*
 * Compares the steps that gameManagers() yields with a written order, and checks that no two
 * dropped managers share a place at a relogin.
 */
#include "app/game_managers.h"
#include "kit/game_test.h"

#include <set>

namespace quarrytide {
namespace {

// Later managers rely on earlier ones, so a new row has exactly one right place.
const std::vector<std::string> setUpOrder = {"PriceListManager", "SubscriptionsCoreManager", "ProductId", "LocalApi",
    "ExperienceManager", "AbTests", "EnergyManager", "MonetizationManager", "TableEventManager", "CrystalsManager",
    "CoinsManager", "PaymentsManager", "TutorialManager", "SaleManager", "MergeTablesManager", "BalancesManager",
    "AdsInfosManager", "PurchaseHistoryManager", "DailyBonusManager", "OrdersManager", "FlyBonusManager",
    "MergeWorldsManager", "WorkersManager", "PopulationManager", "ExperienceLockManager", "ElectorsManager",
    "DiscoveriesManager", "DailyVideoManager", "BattlePassManager", "PiggyEventManager", "EnergyLotteryManager",
    "DailyObjectivesManager", "BuildBundleManager", "VipManager", "MigrationsManager", "AfterManagersLoaded"};

using GameManagers = GameTest;

TEST_F(GameManagers, AreSetUpInOrderAndDroppedEachAtAPlaceOfItsOwn)
{
    auto next = setUpOrder.begin();
    std::set<int> places;
    for (const ManagerRow& row : gameManagers()) {
        // Comes before the rows set up elsewhere are skipped, since those can be dropped at a
        // relogin too.
        if (row.atRelogin.isDropped()) EXPECT_TRUE(places.insert(row.atRelogin.place).second) << row.atRelogin.place;
        if (row.setUp == ManagerRow::SetUp::Elsewhere) continue;
        const std::string id = row.makeStep()->taskId();
        // The search goes on behind the last match, so an id that is repeated, unknown or too
        // early ends at setUpOrder.end(). Names that no row yields are passed over: A, C fits the
        // list A, B, C.
        next = std::find(next, setUpOrder.end(), id);
        ASSERT_NE(next++, setUpOrder.end()) << id << " is out of order";
    }
}

}
}
