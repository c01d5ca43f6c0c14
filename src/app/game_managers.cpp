#include "app/game_managers.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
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
        Row::atEachLogIn<DiscoveriesManager>("DiscoveriesManager", dropped(24)),
        Row::step(AtEachLogIn, &AnalyticsLoading::getAfterManagersLoadedTask),
    };
}

}
