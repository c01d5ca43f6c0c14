#include "engine/device/analytics.h"

#include <fmt/format.h>

namespace quarrytide {

void Analytics::send(const std::string& service, const std::string& event, const AnalyticsValues& values)
{
    std::string line = service + ": " + event;
    for (const auto& [name, value] : values)
        line += std::visit([&name](const auto& known) { return fmt::format(" {}={}", name, known); }, value);
    note(std::move(line));
}

void Analytics::setCrashReportValue(const std::string& key, const std::string& value)
{
    crashReportValues[key] = value;
}

}
