#include "app/game_managers.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/electors/electors_manager.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/rewards/pricelist_manager.h"
#include "popups/discoveries/discoveries_manager.h"
#include "services/analytics/analytics_manager.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/manager_loading.h"

namespace quarrytide {

std::vector<ManagerRow> gameManagers()
{
    using Row = ManagerRow;
    using enum Row::SetUp;
    constexpr auto survives = AtRelogin::survives();
    constexpr auto dropped = &AtRelogin::dropped;

    // Each manager stands below all that it uses.
    return {
        Row::elsewhere<Api>(dropped(1)),
        Row::elsewhere<ApiV2>(dropped(2)),
        Row::elsewhere<AnalyticsManager>(dropped(12)),
        Row::elsewhere<NewAnalyticsManager>(dropped(35)),

        Row::atFirstLogIn<PricelistManager>("PriceListManager", dropped(15)),

        Row::atEachLogIn<MergeApi>("LocalApi", survives),
        Row::step(AtEachLogIn, [] { return LoadingTaskV2::create("AbTests", &ManagerLoading::initAbTests); }),
        Row::atEachLogIn<TableEventManager>("TableEventManager", dropped(5)),
        Row::atEachLogIn<MergeTablesManager>("MergeTablesManager", dropped(11)),
        Row::atEachLogIn<ElectorsManager>("ElectorsManager", dropped(30)),
        Row::atEachLogIn<DiscoveriesManager>("DiscoveriesManager", dropped(24)),
        Row::step(AtEachLogIn, &AnalyticsLoading::getAfterManagersLoadedTask),
    };
}

}
