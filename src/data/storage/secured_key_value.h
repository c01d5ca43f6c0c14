#pragma once

#include "data/json/json_resource.h"
#include "data/json/json_support.h"
#include "data/storage/key_value.h"
#include "engine/core/waits.h"

#include <optional>

namespace quarrytide {

// Records on the device that can neither be read nor matched to their key without the install's secret. Enciphering is
// left to a worker; when writes of one key overlap, the one started last stays. The ends of the run and of a pause wait
// for the running ones, so nothing that was written is lost. Main thread only.
class SecuredKeyValue {
public:
    using Override = std::optional<std::string>; // a secret in place of the install's own

    static void init(const std::string& secret);
    static void flush() { KeyValue::flush(); }
    static std::string getStorageKey(const std::string& key, const Override& secret = {});
    static std::string getDataKey(const std::string& key, const Override& secret = {}); // the cipher's password

    // Plain texts
    static void writeSimpleString(const std::string& key, std::string_view text, const Override& secret = {});
    static void writeEncodedString(const std::string& key, std::string encoded, const Override& secret = {});
    static std::string readSimpleStringEncoded(const std::string& key, const Override& secret = {});
    static std::optional<std::string> readSimpleString(
        const std::string& key, std::optional<std::string> absent = {}, const Override& secret = {});
    static void deleteKey(const std::string& key);

    // Records and lists of records, at once
    template <class T>
    static void write(const std::string& key, const Own<T>& record, const Override& secret = {})
    {
        record ? writeSimpleString(key, record->toJSON().ToString(), secret) : writeEncodedString(key, {}, secret);
    }
    template <class T>
    static void writeArray(const std::string& key, const std::vector<T>& list, const Override& secret = {})
    {
        writeSimpleString(key, JSONArray::toArray(list).ToString(), secret);
    }
    template <class T>
    static Own<T> read(const std::string& key, Own<T> absent = {}, const Override& secret = {})
    {
        const auto text = readSimpleString(key, {}, secret);
        return text ? JsonResource::decodeJson<T>(JSONObject(*text)) : absent;
    }
    template <class T>
    static std::vector<T> readArray(const std::string& key, const Override& secret = {})
    {
        const auto text = readSimpleString(key, {}, secret);
        return text ? JSONArray::read<T>(JSONArray(*text)) : std::vector<T>();
    }

    // Enciphered by a worker. The object belongs to the write from here on; none stores nothing at once. The task ends
    // when the value is stored, or that of a later write. Of the writes that one frame makes to a key only the last is
    // stored, so a crash never keeps a state from the middle of a move, such as its reward without its board.
    static Task<> writeAsync(std::string key, JSONObject object, Override secret = {});
    static void writeAsyncJsonLater(const std::string& key, const JSONObject& object, const Override& secret = {});
    template <class T>
    static void writeAsyncLater(const std::string& key, const T& record, const Override& secret = {})
    {
        try {
            writeAsyncJsonLater(key, record.toJSON(), secret);
        } catch (const std::exception& error) {
            logError(error.what());
        }
    }
    // None when nothing is stored or it can't be deciphered. A large record is built one frame later.
    template <class T>
    static Task<Own<T>> readAsync(std::string key)
    {
        const size_t storedSize = readSimpleStringEncoded(key).size();
        const auto text = readSimpleString(key);
        if (!text) co_return nullptr;
        const JSONObject json(*text);
        if (storedSize >= LARGE_RECORD) co_await nextFrame();
        co_return JsonResource::decodeJson<T>(json);
    }

    // The same in files of the persistent folder, or among the preferences where there is no such folder. Writing
    // answers whether the record is stored.
    static bool writeToFile(const std::string& key, std::string_view text, const Override& secret = {});
    template <class T>
    static bool writeToFile(const std::string& key, const Own<T>& record, const Override& secret = {})
    {
        return writeToFile(key, record ? record->toJSON().ToString() : "", secret);
    }
    template <class T>
    static bool writeArrayToFile(const std::string& key, const std::vector<T>& list, const Override& secret = {})
    {
        return writeToFile(key, JSONArray::toArray(list).ToString(), secret);
    }
    static std::optional<std::string> readFromFile(
        const std::string& key, std::optional<std::string> absent = {}, const Override& secret = {});
    template <class T>
    static Own<T> readFromFile(const std::string& key, Own<T> absent = {}, const Override& secret = {})
    {
        const auto text = readFromFile(key, std::optional<std::string>(), secret);
        return text && !text->empty() ? JsonResource::decodeJson<T>(JSONObject(*text)) : absent;
    }
    template <class T>
    static std::vector<T> readArrayFromFile(const std::string& key, const Override& secret = {})
    {
        const auto text = readFromFile(key, std::optional<std::string>(), secret);
        return text && !text->empty() ? JSONArray::read<T>(JSONArray(*text)) : std::vector<T>();
    }
    // Moves a record that still lies among the preferences into its file.
    template <class T>
    static Own<T> readFromFileMigrating(const std::string& key, Own<T> absent = {}, const Override& secret = {})
    {
        if (const auto record = readFromFile<T>(key, {}, secret)) return record;
        logWarning("No saved data for key=" + key);
        const auto record = read<T>(key, {}, secret);
        if (!record) return absent;
        logWarning("Migrate date from player prefs=" + key);
        if (writeToFile<T>(key, record, secret)) write<T>(key, {}, secret);
        return record;
    }
    static std::optional<std::string> getFilePath(std::string name);

private:
    static bool saveFile(const std::string& name, const std::string& content);
    static std::string readFile(const std::string& name);
    static constexpr size_t LARGE_RECORD = 3073;
};

}
