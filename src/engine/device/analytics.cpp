/*
 * Turns events into text lines among the noted calls; send() packs its event and takes the same
 * path as sendPacked().
 */
#include "engine/device/analytics.h"

#include <fmt/format.h>

namespace quarrytide {

void Analytics::send(const std::string& service, std::string event, AnalyticsValues values)
{
    sendPacked(service, [event = Event{std::move(event), std::move(values)}] { return event; });
}

void Analytics::sendPacked(const std::string& service, PackedEvent packed)
{
    const Event event = packed();
    std::string line = service + ": " + event.name;
    // Values follow in their own order, so an event "win" with level 3 for "stats" reads "stats:
    // win level=3".
    for (const auto& [name, value] : event.values)
        line += std::visit([&name](const auto& known) { return fmt::format(" {}={}", name, known); }, value);
    note(std::move(line));
}

void Analytics::setCrashReportValue(const std::string& key, const std::string& value)
{
    crashReportValues[key] = value;
}

}
