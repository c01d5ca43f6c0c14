/*
 * Builds the loading task that hands the log-in's api to TrellisAnalytics when it runs.
 */
#include "services/ads/trellis_loading.h"

namespace quarrytide {

Own<ILoadingTaskV2> TrellisLoading::getLoadingTask(Own<ITrellisGameApi> api)
{
    return LoadingTaskV2::create("TrellisLoading",
        {LoadingTaskV2::create("TrellisAnalytics", [api] { return TrellisAnalytics::Instance().init(api); })});
}

}
