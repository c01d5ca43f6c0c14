/*
 * Reports opened notifications and events that may belong to a live event, all by way of
 * Statistics2. init subscribes to opened pushes; logPushOpen drops those already in the shared
 * list of ids and sends the others through logEvent.
 */
#include "services/analytics/delta_dna_analytics.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "engine/core/log.h"
#include "services/analytics/statistics2.h"
#include "services/pushes/push_notifications.h"

#include <algorithm>

namespace quarrytide {

namespace {
PerRun<std::vector<std::string>> reportedPushes; // their ids; a new log-in hears of the last one again

void appendEventInfo(StatisticsParameters& args, const InGameEventInfo& currentEvent)
{
    args.setString("live_op", currentEvent.id);
    args.setString("live_op_detail", currentEvent.name);
}
}

void DeltaDnaAnalytics::init()
{
    PushNotifications::openedFromPush().subscribe(
        &MergeApi::ManagersContext(), [this](const Own<SinglePushInfo>& push) {
            // The notice may come without a push, and then there is nothing to report.
            if (push) logPushOpen(*push);
        });
}

void DeltaDnaAnalytics::logPushOpen(const SinglePushInfo& pushInfo)
{
    const std::string& id = pushInfo.systemId;
    if (std::ranges::find(*reportedPushes, id) != reportedPushes->end()) {
        logInfo("[DeltaDna] Push already reported " + id);
        return;
    }
    // A push without an id is not remembered, so each opening of such a push is reported.
    if (!id.empty()) reportedPushes->push_back(id);

    const std::string& category = pushInfo.pushId.pushCategory;
    StatisticsParameters parameters;
    if (!category.empty()) parameters.setString("notification_id", category);
    // Category "energy" with variant "b" gives "energy.b"; with an empty category it is ".b", and
    // notification_id is left out above.
    parameters.setString("notification_name", category + '.' + pushInfo.text.variantId);
    logEvent("notification_open", std::move(parameters));
}

void DeltaDnaAnalytics::logEvent(
    const std::string& name, StatisticsParameters parameters, const Own<InGameEventInfo>& currentEvent)
{
    // The parameters are this call's own copy, so the live event's fields don't reach the caller's
    // set.
    if (currentEvent) appendEventInfo(parameters, *currentEvent);
    Statistics2::logEvent(name, &parameters);
}

void DeltaDnaAnalytics::logEvent(const std::string& name)
{
    Statistics2::logEvent(name);
}

}
