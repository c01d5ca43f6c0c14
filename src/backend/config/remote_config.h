#pragma once

#include "engine/core/clock.h"

#include <string>
#include <vector>

namespace quarrytide {

// Tunable values by section and key. A line that is missing or of another type is logged; then, and for a value of 0 or
// an empty text, the default counts.
struct RemoteConfig {
    static int32_t getInt(const std::string& id, const std::string& key, int32_t defaultValue);
    static float getFloat(const std::string& id, const std::string& key, float defaultValue);
    static std::string getString(const std::string& id, const std::string& key, const std::string& defaultValue);
    static bool getBool(const std::string& id, const std::string& key); // True when the value is above 0.
    static LocalTime getTime(const std::string& id, const std::string& key, const LocalTime& defaultValue);
    // The integers of key[0], key[1] and so on, up to the first that is missing or 0.
    static std::vector<int32_t> getIntEntryArray(const std::string& id, const std::string& baseKey);
    static std::vector<std::string> readStringCommaSeparatedArray(const std::string& id, const std::string& key);
};

}
