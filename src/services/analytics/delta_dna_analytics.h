#pragma once

#include "runtime/app/manager.h"
#include "services/analytics/in_game_event_info.h"
#include "services/analytics/statistics_parameters.h"

namespace quarrytide {

struct SinglePushInfo;

// Sends events that may belong to a live event, and the notifications that opened the game.
class DeltaDnaAnalytics : public Manager<DeltaDnaAnalytics> {
public:
    void init() override; // after each authentication

    // With a live event, its id and name join the parameters. Providers see a copy of them.
    void logEvent(
        const std::string& name, StatisticsParameters parameters, const Own<InGameEventInfo>& currentEvent = nullptr);
    void logEvent(const std::string& name); // without parameters

private:
    void logPushOpen(const SinglePushInfo& pushInfo);
};

}
