#pragma once

#include "engine/core/ordered_map.h"

#include <atomic>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

class JSONArray;
class JSONObject;
class JSONType;
class JsonKey;
using JsonList = std::vector<JSONType>;
using JsonMap = OrderedMap<JsonKey, JSONType>;

// A value that a getter can't turn into what was asked for.
struct JsonConversionError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A tree that has no text: a number that isn't one, or more than maxDepth levels. The log names the place.
struct JsonSerializationError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What a JSON text holds at one place: nothing, a truth value, a number in the width in which it was stored, a text,
// an object or a list. Copies share objects and lists. Any thread may use a tree, one at a time.
class JSONType {
public:
    static constexpr int maxDepth = 512; // deeper texts count as malformed

    JSONType() { setTag(Tag::null); }
    JSONType(std::nullptr_t)
        : JSONType()
    {
    }
    JSONType(std::same_as<bool> auto value) { store(Tag::boolean, value); }
    template <std::integral T>
        requires(!std::same_as<T, bool> && !std::same_as<T, char>)
    JSONType(T value)
    {
        if constexpr (sizeof(T) < 4 || (sizeof(T) == 4 && std::signed_integral<T>))
            store(Tag::int32, static_cast<int32_t>(value));
        else if constexpr (sizeof(T) == 4 || std::signed_integral<T>)
            store(Tag::int64, static_cast<int64_t>(value));
        else
            store(Tag::uint64, static_cast<uint64_t>(value));
    }
    JSONType(char value)
        : JSONType(std::string_view(&value, 1))
    {
    }
    JSONType(float value) { store(Tag::float32, value); }
    JSONType(double value) { store(Tag::float64, value); }
    JSONType(std::string_view text)
    {
        if (text.size() < sizeof bytes) {
            std::memcpy(bytes, text.data(), text.size());
            bytes[sizeof bytes - 1] = static_cast<char>(text.size());
        } else {
            storeLong(text);
        }
    }
    JSONType(const std::string& text)
        : JSONType(std::string_view(text))
    {
    }
    JSONType(const char* text)
        : JSONType(std::string_view(text))
    {
    }
    JSONType(const std::optional<std::string>& text)
        : JSONType()
    {
        if (text) *this = *text;
    }
    JSONType(const JSONObject& object); // Shares the object's data. A null object is an error.
    JSONType(const JSONArray& array);

    JSONType(const JSONType& other)
    {
        std::memcpy(bytes, other.bytes, sizeof bytes);
        if (isShared()) shared()->owners.fetch_add(1, std::memory_order_relaxed);
    }
    JSONType(JSONType&& other) noexcept
    {
        std::memcpy(bytes, other.bytes, sizeof bytes);
        other.setTag(Tag::null);
    }
    JSONType& operator=(JSONType other) noexcept
    {
        std::swap(bytes, other.bytes);
        return *this;
    }
    ~JSONType()
    {
        if (isShared()) release();
    }

    static JSONType createEmptyObject();
    static JSONType parse(std::string_view text); // the first complete value; throws when there is none

    bool isNull() const { return tag() == Tag::null; }
    bool isString() const { return tag() < Tag::null || tag() == Tag::longText; }
    bool isObject() const { return tag() == Tag::object; }
    bool isArray() const { return tag() == Tag::array; }

    JSONObject toObject() const; // Shares the data. The result is null when the value is no object.
    JSONArray toArray() const;
    static JSONObject toObject(const JSONType& value);
    static JSONArray toArray(const JSONType& value);

    std::optional<std::string> getString() const; // Returns nothing unless the value is a string.
    int32_t getInt() const; // Returns 0 when the value can't be converted.
    int64_t getLong() const; // This getter and the following ones throw when the value can't be converted.
    float getFloat() const;
    double getDouble() const;
    bool getBool() const;

    // Compact, pure ASCII, keys in their order.
    std::string ToString() const;

private:
    friend class JSONArray;
    friend class JSONObject;
    friend class JsonKey;
    friend class JsonReader;
    friend class JsonWriter;

    // The last of 16 bytes. A text of up to 15 bytes stands in place: then it is the length.
    enum class Tag : uint8_t { null = 16, boolean, int32, int64, uint64, float32, float64, longText, object, array };
    struct Shared {
        std::atomic<uint32_t> owners = 1;
    };
    struct SharedText : Shared {
        uint32_t size;
    };
    template <class T>
    struct SharedData : Shared {
        T data;
    };

    explicit JSONType(JsonMap map);
    explicit JSONType(JsonList list);

    Tag tag() const { return static_cast<Tag>(bytes[sizeof bytes - 1]); }
    void setTag(Tag tag) { bytes[sizeof bytes - 1] = static_cast<char>(tag); }
    template <class T>
    void store(Tag tag, T value)
    {
        std::memcpy(bytes, &value, sizeof value);
        setTag(tag);
    }
    template <class T>
    T load() const
    {
        T value;
        std::memcpy(&value, bytes, sizeof value);
        return value;
    }
    void storeLong(std::string_view text);

    bool isShared() const { return tag() >= Tag::longText; }
    Shared* shared() const { return load<Shared*>(); }
    void release();

    std::string_view text() const
    {
        if (tag() != Tag::longText) return {bytes, static_cast<size_t>(tag())};
        const auto* block = static_cast<SharedText*>(shared());
        return {reinterpret_cast<const char*>(block + 1), block->size};
    }
    JsonMap& map() const;
    JsonList& list() const;

    template <class Visitor>
    auto visit(const Visitor& visitor) const
    {
        switch (tag()) {
        case Tag::null:
            return visitor(nullptr);
        case Tag::boolean:
            return visitor(load<bool>());
        case Tag::int32:
            return visitor(load<int32_t>());
        case Tag::int64:
            return visitor(load<int64_t>());
        case Tag::uint64:
            return visitor(load<uint64_t>());
        case Tag::float32:
            return visitor(load<float>());
        case Tag::float64:
            return visitor(load<double>());
        case Tag::object:
            return visitor(map());
        case Tag::array:
            return visitor(list());
        default:
            return visitor(text());
        }
    }

    alignas(Shared*) char bytes[16] = {};
};

// A key of an object: a text that never changes.
class JsonKey {
public:
    JsonKey(std::string_view key)
        : text(key)
    {
    }
    operator std::string_view() const { return text.text(); }
    std::string string() const { return std::string(text.text()); }

    friend bool operator==(const JsonKey& a, std::string_view b) { return a.text.text() == b; }
    friend bool operator==(const JsonKey& a, const JsonKey& b)
    {
        return std::memcmp(a.text.bytes, b.text.bytes, sizeof a.text.bytes) == 0
            || (a.text.isShared() && a.text.text() == b.text.text());
    }

private:
    friend class JsonReader;
    explicit JsonKey(JSONType text)
        : text(std::move(text))
    {
    }
    JSONType text;
};

inline JsonMap& JSONType::map() const
{
    return static_cast<SharedData<JsonMap>*>(shared())->data;
}
inline JsonList& JSONType::list() const
{
    return static_cast<SharedData<JsonList>*>(shared())->data;
}

}
