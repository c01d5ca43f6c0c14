/*
 * Gives typed access to the lines that RemoteConfigManager holds, including what its tests and
 * rollouts have overridden by then. The getters of single values share lineOrMiss, which checks
 * the type and logs a miss, and then choose between the value and the default.
 */
#include "backend/config/remote_config.h"

#include "backend/config/remote_config_manager.h"
#include "engine/core/log.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// A line of the wrong type is logged as missing too, since getLineOfType gives null for both.
const RemoteConfigLine* lineOrMiss(const std::string& id, const std::string& key, RemoteConfigDataType type)
{
    const RemoteConfigLine* line = RemoteConfigManager::Instance().getLineOfType(id, key, type);
    if (!line) logError("[Remote config] Missing " + id + "/" + key);
    return line;
}
}

int32_t RemoteConfig::getInt(const std::string& id, const std::string& key, int32_t defaultValue)
{
    const RemoteConfigLine* line = lineOrMiss(id, key, RemoteConfigDataType::Integer);
    // A 0 counts as not set: with a default of 1, a line of 0 gives 1 and a line of 2 gives 2.
    return line && line->intValue != 0 ? line->intValue : defaultValue;
}

float RemoteConfig::getFloat(const std::string& id, const std::string& key, float defaultValue)
{
    const RemoteConfigLine* line = lineOrMiss(id, key, RemoteConfigDataType::Float);
    return line && line->intValue != 0 ? line->floatValue() : defaultValue;
}

std::string RemoteConfig::getString(const std::string& id, const std::string& key, const std::string& defaultValue)
{
    const RemoteConfigLine* line = lineOrMiss(id, key, RemoteConfigDataType::String);
    return line && !line->stringValue.empty() ? line->stringValue : defaultValue;
}

bool RemoteConfig::getBool(const std::string& id, const std::string& key)
{
    const RemoteConfigLine* line = lineOrMiss(id, key, RemoteConfigDataType::Integer);
    return line && line->intValue > 0;
}

LocalTime RemoteConfig::getTime(const std::string& id, const std::string& key, const LocalTime& defaultValue)
{
    const RemoteConfigLine* line = lineOrMiss(id, key, RemoteConfigDataType::DeviceDate);
    return line && !line->stringValue.empty() ? line->dateValue() : defaultValue;
}

std::vector<int32_t> RemoteConfig::getIntEntryArray(const std::string& id, const std::string& baseKey)
{
    // Asks the manager directly, because the end of the list is no miss to log.
    const RemoteConfigManager& manager = RemoteConfigManager::Instance();
    std::vector<int32_t> values;
    while (true) {
        // The number of values so far is the next index. Lines of 5, 7, 0 and 9 give 5 and 7.
        const std::string key = fmt::format("{}[{}]", baseKey, values.size());
        if (!manager.hasInt(id, key)) return values;
        values.push_back(manager.getLine(id, key)->intValue);
    }
}

std::vector<std::string> RemoteConfig::readStringCommaSeparatedArray(const std::string& id, const std::string& key)
{
    const std::string text = getString(id, key, "");
    std::vector<std::string> parts;
    // Empty parts are kept: "a,,b" gives "a", "" and "b", and "a," gives "a" and "", as start may
    // equal the size once. Spaces stay as they are.
    for (size_t start = 0; !text.empty() && start <= text.size();) {
        const size_t end = std::min(text.find(',', start), text.size());
        parts.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return parts;
}

}
