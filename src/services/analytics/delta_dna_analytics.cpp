#include "services/analytics/delta_dna_analytics.h"

#include "services/analytics/statistics2.h"

namespace quarrytide {

void DeltaDnaAnalytics::init() { }

void DeltaDnaAnalytics::logEvent(
    const std::string& name, StatisticsParameters parameters, const Own<InGameEventInfo>& currentEvent)
{
    if (currentEvent) {
        parameters.setString("live_op", currentEvent->id);
        parameters.setString("live_op_detail", currentEvent->name);
    }
    Statistics2::logEvent(name, &parameters);
}

void DeltaDnaAnalytics::logEvent(const std::string& name)
{
    Statistics2::logEvent(name);
}

}
