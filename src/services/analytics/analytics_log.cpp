#include "services/analytics/analytics_log.h"

#include "data/json/game_settings.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/files/files.h"
#include "runtime/util/time_utils.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <filesystem>

namespace quarrytide {

namespace {
constexpr auto names = std::to_array<std::string_view>({"character_name", "friend_name"});
constexpr auto secrets = std::to_array<std::string_view>({"userId", "newUserId", "playerId", "friend_userID", "appId",
    "appSecret", "appToken", "apiKey", "gameID", "SDKKey", "token"});
constexpr uintmax_t fullSize = 4'000'000; // then the next start begins a new file

std::string textOf(const AnalyticsValue& value)
{
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    return std::visit([](const auto& number) { return fmt::to_string(number); }, value);
}

std::string oneLine(std::string text)
{
    std::ranges::replace_if(text, [](unsigned char letter) { return letter < ' '; }, ' ');
    return text;
}
}

void AnalyticsLog::start()
{
    const std::string& folder = Files::persistentFolder();
    if (!folder.empty() && GameSettings::section("analytics").getBool("eventLog"))
        Analytics::replaceWith(make<AnalyticsLog>(folder + "/events.log"));
}

AnalyticsLog::AnalyticsLog(const std::string& path)
{
    std::error_code none;
    const bool full = std::filesystem::file_size(path, none) > fullSize && !none;
    file.open(path, full ? std::ios::trunc : std::ios::app);
    if (!file) logWarning("Can't write " + path);
}

void AnalyticsLog::send(const std::string& service, const std::string& event, const AnalyticsValues& values)
{
    std::string line =
        fmt::format("{}  {}: {}", TimeUtilsMS::getDateAndTimeString(Clock::utcMilliseconds()), service, event);
    for (const auto& [name, value] : values)
        line.append("  ").append(name).append("=").append(shown(name, textOf(value)));
    lines.append(oneLine(std::move(line))).push_back('\n');
    writeSoon();
}

// One move of the player makes a dozen lines, which share a single write.
void AnalyticsLog::writeSoon()
{
    if (std::exchange(isWriteDue, true)) return;
    MainThread::post([self = Ref(this)] {
        if (self) self->write();
    });
}

void AnalyticsLog::write()
{
    isWriteDue = false;
    file << std::exchange(lines, {}) << std::flush;
}

std::string AnalyticsLog::shown(std::string_view key, std::string value)
{
    if (std::ranges::find(names, key) != names.end()) return "***";
    if (std::ranges::find(secrets, key) != secrets.end()) return masked(value);
    return value;
}

std::string AnalyticsLog::shown(const StatisticsParameters* parameters)
{
    StatisticsParameters visible;
    if (parameters)
        for (const auto& [key, value] : parameters->getValues()) {
            const auto* text = std::get_if<std::string>(&value);
            visible.setKey(key, text ? StatisticsParameters::Value(shown(key, *text)) : value);
        }
    return StatisticsParameters::convertToString(parameters ? &visible : nullptr);
}

JSONObject AnalyticsLog::shown(const JSONObject& values)
{
    JSONObject visible;
    for (const auto& [key, value] : values.root()) {
        const auto text = value.getString();
        visible.set(key, text ? JSONType(shown(key, *text)) : value);
    }
    return visible;
}

}
