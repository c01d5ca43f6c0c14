/*
 * Stateless helpers that turn flags, times and map keys into text for labels and dropdowns.
 */
#pragma once

#include "data/time/backend_time.h"
#include "engine/core/clock.h"
#include "shell/tools/time_format.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

namespace quarrytide {

// How the console's pages print values.
struct PageTexts {
    static std::string of(bool value) { return value ? "True" : "False"; }
    static std::string of(const LocalTime& time)
    {
        // Month first and padded with zeros: 5 March 2024, 7:04:09 becomes "03/05/2024 07:04:09".
        return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", time.month, time.day, time.year, time.hour,
            time.minute, time.second);
    }
    static std::string timeUntil(BackendTime end) // A past end shows as no time.
    {
        // An end already past gives a negative difference, such as -5000, which max raises to 0.
        // The type is spelled out because the plain 0 is an int.
        return TimeFormatMS::formatTime(std::max<int64_t>(0, end.timeSince(BackendTime::Now())));
    }

    template <class Map>
    static std::vector<std::string> keysOf(const Map& map)
    {
        std::vector<std::string> keys;
        // Keeps the map's own order, so a std::map gives sorted keys.
        for (const auto& [key, value] : map) keys.push_back(key);
        return keys;
    }
};

}
