#pragma once

#include "data/time/backend_time.h"
#include "engine/core/vector.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

// Small plain values that the game keeps on the device: flags, counters, times, short texts. All keys stand behind one
// prefix, and an index lists those that the game has written, so that they can be deleted together.
struct KeyValue {
    static constexpr auto KEYS_INDEX = "_all_keys_index_";

    static void setPrefix(const std::string& prefix); // Call it before any value is read or written.
    static void init();
    static bool flush(); // Writes all values to the disk before it returns.

    static std::string readString(const std::string& key, std::string absent = {});
    static void writeString(const std::string& key, std::string value);
    static int32_t readInt(const std::string& key, int32_t absent = 0);
    static void writeInt(const std::string& key, int32_t value);
    static float readFloat(const std::string& key, float absent = 0);
    static void writeFloat(const std::string& key, float value);
    static int64_t readLong(const std::string& key, int64_t absent = 0);
    static void writeLong(const std::string& key, int64_t value);
    static bool readBool(const std::string& key) { return readInt(key) != 0; }
    static void writeBool(const std::string& key, bool value) { writeInt(key, value ? 1 : 0); }
    static Vector3 readVector3(const std::string& key, Vector3 absent = {});
    static void writeVector3(const std::string& key, Vector3 value);

    static void deleteKey(const std::string& key); // Removes the value. The key stays in the index.
    static void deleteVectorKey(const std::string& key);
    static std::vector<std::string> getAllKeys(); // in the order in which they were first written
    static void deleteAllSavedKeys();

    static bool isCurrentDay(const std::string& key, const LocalTime& date);
    static void saveCurrentDay(const std::string& key, const LocalTime& date);

private:
    static std::string prefixed(const std::string& key);
    static void storeKey(const std::string& key);
};

}
