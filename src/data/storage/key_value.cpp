/*
 * Stores small values in Preferences under prefixed names and keeps a comma-separated index of the
 * keys written. A write sets its value first and then calls storeKey, which extends the index only
 * for a new key. setPrefix loads the index through init, so it has to come before the first write.
 */
#include "data/storage/key_value.h"

#include "data/time/time_utils.h"
#include "engine/files/preferences.h"
#include "runtime/app/each_second.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

namespace quarrytide {

namespace {
// savedKeys mirrors the stored index, so that a write can tell a new key from a known one without
// reading Preferences.
struct KeyValueState {
    std::string _prefix;
    std::vector<std::string> savedKeys;
    bool initDone = false;
};
PerRun<KeyValueState> keyValues;
}

std::string KeyValue::prefixed(const std::string& key)
{
    return keyValues->_prefix + key;
}

void KeyValue::setPrefix(const std::string& prefix)
{
    // The prefix has to be in place before init, because the index itself is read under it. Prefix
    // "p" and key "a" give "p.a".
    keyValues->_prefix = prefix + '.';
    init();
}

void KeyValue::init()
{
    // Later calls stop here, so the index is loaded and the pause listener added just once.
    if (std::exchange(keyValues->initDone, true)) return;
    keyValues->savedKeys = getAllKeys();
    EachSecond::Instance().signalOnPause.AddListener([] { flush(); });
}

bool KeyValue::flush()
{
    return Preferences::flush();
}

std::string KeyValue::readString(const std::string& key, std::string absent)
{
    return Preferences::text(prefixed(key), std::move(absent));
}

void KeyValue::writeString(const std::string& key, std::string value)
{
    Preferences::set(prefixed(key), std::move(value));
    storeKey(key);
}

int32_t KeyValue::readInt(const std::string& key, int32_t absent)
{
    return Preferences::integer(prefixed(key), absent);
}

void KeyValue::writeInt(const std::string& key, int32_t value)
{
    Preferences::set(prefixed(key), value);
    storeKey(key);
}

float KeyValue::readFloat(const std::string& key, float absent)
{
    return Preferences::number(prefixed(key), absent);
}

void KeyValue::writeFloat(const std::string& key, float value)
{
    Preferences::set(prefixed(key), value);
    storeKey(key);
}

int64_t KeyValue::readLong(const std::string& key, int64_t absent)
{
    // The whole text has to be a number in range: "12" gives 12, while "12x", an empty text or an
    // overflow gives absent.
    const std::string text = readString(key);
    int64_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : absent;
}

void KeyValue::writeLong(const std::string& key, int64_t value)
{
    writeString(key, std::to_string(value));
}

Vector3 KeyValue::readVector3(const std::string& key, Vector3 absent)
{
    // Each part has its own key, so a missing one falls back alone.
    return {readFloat(key + "_x", absent.x), readFloat(key + "_y", absent.y), readFloat(key + "_z", absent.z)};
}

void KeyValue::writeVector3(const std::string& key, Vector3 value)
{
    writeFloat(key + "_x", value.x);
    writeFloat(key + "_y", value.y);
    writeFloat(key + "_z", value.z);
}

void KeyValue::deleteKey(const std::string& key)
{
    Preferences::remove(prefixed(key));
}

void KeyValue::deleteVectorKey(const std::string& key)
{
    for (const char* part : {"_x", "_y", "_z"}) deleteKey(key + part);
}

void KeyValue::storeKey(const std::string& key)
{
    auto& keys = keyValues->savedKeys;
    // A key must not contain a comma, since getAllKeys splits the index there.
    if (key.empty() || std::ranges::find(keys, key) != keys.end()) return;
    keys.push_back(key);
    Preferences::set(prefixed(KEYS_INDEX), fmt::format("{}", fmt::join(keys, ",")));
}

std::vector<std::string> KeyValue::getAllKeys()
{
    const std::string index = Preferences::text(prefixed(KEYS_INDEX));
    std::vector<std::string> keys;
    for (size_t start = 0; start < index.size();) {
        // Without a further comma, min turns npos into the size. For "a,b" start goes from 0 to 2
        // and then to 4, which ends the loop.
        const size_t end = std::min(index.find(',', start), index.size());
        keys.push_back(index.substr(start, end - start));
        start = end + 1;
    }
    return keys;
}

void KeyValue::deleteAllSavedKeys()
{
    for (const std::string& key : getAllKeys()) deleteKey(key);
    Preferences::remove(prefixed(KEYS_INDEX));
    // Otherwise storeKey would take the deleted keys for known and leave them out of the new
    // index.
    keyValues->savedKeys.clear();
}

bool KeyValue::isCurrentDay(const std::string& key, const LocalTime& date)
{
    return readString(key) == TimeUtilsMS::getDateString(date);
}
void KeyValue::saveCurrentDay(const std::string& key, const LocalTime& date)
{
    writeString(key, TimeUtilsMS::getDateString(date));
}

}
