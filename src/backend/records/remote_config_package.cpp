/*
 * Reads and writes the settings that the backend can tune: a package holds sections, a section
 * holds lines, and a line holds a value with its type. In JSON, sections and lines are arrays
 * whose records name their own keys; in memory they are maps by that key, and readByKey() and
 * writeValues() convert between the two. Variants of a test bring sections of the same kind, which
 * overrideWith() can lay over others.
 */
#include "backend/records/remote_config_package.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>

namespace quarrytide {

namespace {
// An array of records that each name their own key, as a map. One without a key doesn't count.
template <class T, class Key>
OrderedMap<std::string, T> readByKey(const JSONArray& array, const Key& keyOf)
{
    OrderedMap<std::string, T> map;
    for (T& record : JSONArray::read<T>(array)) {
        // Taken out first, because the record that holds the key is moved away in the next
        // statement.
        const std::string key = keyOf(record);
        if (!key.empty()) map.set(key, std::move(record));
    }
    return map;
}

template <class T>
JSONArray writeValues(const OrderedMap<std::string, T>& map)
{
    JSONArray array;
    for (const auto& [key, record] : map) array.Add(record.toJSON());
    return array;
}
}

void RemoteConfigLine::fields(Fields& f)
{
    f("key", key);
    f("dataType", dataType);
    f("intValue", intValue);
    f("stringValue", stringValue);
}

LocalTime RemoteConfigLine::dateValue() const
{
    // sscanf leaves alone what it can't match, so a text that doesn't begin with a number keeps
    // year 1.
    LocalTime date{.year = 1};
    std::sscanf(stringValue.c_str(), "%d-%d-%dT%d:%d:%d", &date.year, &date.month, &date.day, &date.hour, &date.minute,
        &date.second);
    return date;
}

std::string RemoteConfigLine::text() const
{
    switch (dataType) {
    case RemoteConfigDataType::Integer:
        return fmt::format("{} (int)", intValue);
    case RemoteConfigDataType::String:
        return stringValue + " (string)";
    case RemoteConfigDataType::Float:
        // An intValue of 1500 is shown as "1.5 (float)".
        return fmt::format("{} (float)", floatValue());
    case RemoteConfigDataType::DeviceDate: {
        const LocalTime date = dateValue();
        return fmt::format(
            "{:02}/{:02}/{:04} {:02}:{:02} (DateTime)", date.month, date.day, date.year, date.hour, date.minute);
    }
    default:
        return fmt::format("??? ({})", static_cast<int>(dataType));
    }
}

void RemoteConfigEntry::fromJSON(const JSONObject& json)
{
    // A section without a key gets an empty id, and the package then drops it in readByKey().
    id = json.getString("key").value_or("");
    configLines = readByKey<RemoteConfigLine>(json.getArray("configLines"), [](const auto& line) { return line.key; });
}

JSONObject RemoteConfigEntry::toJSON() const
{
    JSONObject json;
    json.set("key", id);
    json.set("configLines", writeValues(configLines));
    return json;
}

void RemoteConfigEntry::overrideWith(const RemoteConfigEntry& other)
{
    for (const auto& [key, line] : other.configLines) {
        const RemoteConfigLine* base = configLines.get(key);
        // A line that the base lacks is added. An Integer line over a Float one is ignored, since
        // its number would be read on another scale.
        if (!base || base->dataType == line.dataType) configLines.set(key, line);
    }
}

void RemoteAbTestVariant::fields(Fields& f)
{
    f("variantId", variantId);
    f("entries", entries);
}

void RemoteAbTest::fields(Fields& f)
{
    f("audience", audience);
    f("testId", testId);
    f("maxAudience", maxAudience);
    f("variants", variants);
}

const RemoteAbTestVariant* RemoteAbTest::getVariant(const std::string& id) const
{
    const auto variant = std::ranges::find(variants, id, &RemoteAbTestVariant::variantId);
    // The pointer leads into variants and is good only until that list changes.
    return variant == variants.end() ? nullptr : &*variant;
}

void RemoteConfigPackage::fromJSON(const JSONObject& json)
{
    entries = readByKey<RemoteConfigEntry>(json.getArray("entries"), [](const auto& entry) { return entry.id; });
    finishedTests = JSONArray::readString(json.getArray("finishedTests"));
    activeTests = JSONArray::read<RemoteAbTest>(json.getArray("activeTests"));
}

JSONObject RemoteConfigPackage::toJSON() const
{
    JSONObject json;
    json.set("entries", writeValues(entries));
    json.set("finishedTests", JSONArray::toArray(finishedTests));
    json.set("activeTests", JSONArray::toArray(activeTests));
    return json;
}

}
