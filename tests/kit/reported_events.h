/*
 * Turns each event and flow point that reaches it into a line of text, in the order of arrival.
 */
#pragma once

#include "services/analytics/statistics2.h"

namespace quarrytide {

// Writes down the analytics events and flow points from now on, as "name key=value key=value".
struct ReportedEvents final : IStatisticsProvider {
    std::vector<std::string> lines;

    static Own<ReportedEvents> listen()
    {
        // The same object is registered and returned, so the test can read the lines while the
        // game goes on adding to them.
        const auto events = make<ReportedEvents>();
        Statistics2::addProvider(events);
        return events;
    }

    void logEvent(const std::string& name, Parameters parameters) override
    {
        std::string& line = lines.emplace_back(name);
        for (const auto& [key, value] : StatisticsParametersExtension::toStringDictionary(parameters))
            line += ' ' + key + '=' + value;
    }
    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        lines.push_back(category + ' ' + name);
    }
};

}
