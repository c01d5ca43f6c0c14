#pragma once

#include "data/json/json.h"
#include "engine/core/enum_name.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace quarrytide {

class Fields;

// When a field is written. Reading never asks.
enum class Written {
    always,
    ifSet, // Written unless the value is null or unset.
    ifNotEmpty, // Written unless the text, list or map is empty.
    ifPositive,
    ifNotZero,
};

class IJsonSupportRead {
public:
    virtual ~IJsonSupportRead() = default;
    virtual void fromJSON(const JSONObject& json) = 0;
};
class IJsonSupportWrite {
public:
    virtual ~IJsonSupportWrite() = default;
    virtual JSONObject toJSON() const = 0;
};
class IJsonSupport : public virtual IJsonSupportRead, public virtual IJsonSupportWrite { };

// Base of stored and sent records. A record names its fields once:
//
//     struct VipInfo : JSONSupport {
//         int64_t duration = 0;
//         std::optional<std::string> source;
//         void fields(Fields& f) override
//         {
//             f("duration", duration);
//             f("source", source, ifSet);
//         }
//     };
//
// Both directions follow from that. Reading assigns every field: a missing key gives 0, false, none or an empty list,
// never what stood there before. A record with odd rules writes its own toJSON or fromJSON.
class JSONSupport : public IJsonSupport {
public:
    using enum Written;

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;
    virtual void fields(Fields&) { }
};

// How a type stands in JSON. Specialise it for types of your own:
//
//     static JSONType write(const T& value);
//     static void read(const JSONType* json, T& value);   // null when the key is missing
//     static bool isSet(const T& value);                  // optional; without it, whatever isn't written as null
template <class T>
struct JsonForm;

// Visits the fields of a record, to read or to write them.
class Fields {
public:
    static Fields reading(const JSONObject& json) { return Fields(json, true); }
    static Fields writing(const JSONObject& json) { return Fields(json, false); }
    bool isReading() const { return reads; }
    JSONObject json() const { return object; }

    template <class T>
    void operator()(std::string_view key, T&& field, Written written = Written::always)
    {
        if (reads)
            JsonForm<std::remove_cvref_t<T>>::read(object.find(key), field);
        else
            write(key, field, written);
    }
    template <class T>
    void write(std::string_view key, const T& field, Written written = Written::always)
    {
        using Form = JsonForm<T>;
        if constexpr (requires { Form::isSet(field); })
            if (written == Written::ifSet && !Form::isSet(field)) return;
        JSONType value = Form::write(field);
        if (isWorthWriting(value, written)) object.set(key, std::move(value));
    }

private:
    Fields(JSONObject json, bool reads)
        : object(std::move(json))
        , reads(reads)
    {
    }
    static bool isWorthWriting(const JSONType& value, Written written);

    JSONObject object;
    bool reads;
};

template <class T>
inline constexpr bool isJsonRecord = std::derived_from<T, IJsonSupportRead> && std::derived_from<T, IJsonSupportWrite>;
template <class T>
inline constexpr bool mayBeNoRecord = false;
template <class T>
inline constexpr bool mayBeNoRecord<Own<T>> = isJsonRecord<T>;
template <class T>
inline constexpr bool mayBeNoRecord<std::optional<T>> = isJsonRecord<T>;

// ---- Forms --------------------------------------------------------------------------------------------------------

template <>
struct JsonForm<bool> {
    static JSONType write(bool value) { return value; }
    static void read(const JSONType* json, bool& value) { value = json && json->getBool(); }
};

template <std::integral T>
struct JsonForm<T> {
    static JSONType write(T value) { return value; }
    static void read(const JSONType* json, T& value)
    {
        if constexpr (sizeof(T) <= 4 && std::signed_integral<T>)
            value = static_cast<T>(json ? json->getInt() : 0);
        else
            value = static_cast<T>(json ? json->getLong() : 0);
    }
};

template <std::floating_point T>
struct JsonForm<T> {
    static JSONType write(T value) { return value; }
    static void read(const JSONType* json, T& value)
    {
        if constexpr (std::same_as<T, float>)
            value = json ? json->getFloat() : 0;
        else
            value = json ? json->getDouble() : 0;
    }
};

template <class E>
    requires std::is_enum_v<E>
struct JsonForm<E> {
    static JSONType write(E value) { return static_cast<std::underlying_type_t<E>>(value); }
    static void read(const JSONType* json, E& value) { value = static_cast<E>(json ? json->getInt() : 0); }
};

// Text that the game never tells from none: none reads as empty.
template <>
struct JsonForm<std::string> {
    static JSONType write(const std::string& value) { return value; }
    static void read(const JSONType* json, std::string& value) { value = json ? json->getString().value_or("") : ""; }
};

template <>
struct JsonForm<Guid> {
    static JSONType write(const Guid& value) { return value.toString(); }
    static void read(const JSONType* json, Guid& value)
    {
        value = Guid::parse(json ? json->getString().value_or("") : "");
    }
    static bool isSet(const Guid& value) { return !value.isEmpty(); }
};

template <>
struct JsonForm<JSONObject> {
    static JSONType write(const JSONObject& value) { return value ? JSONType(value) : JSONType(); }
    static void read(const JSONType* json, JSONObject& value) { value = json ? json->toObject() : nullptr; }
};
template <>
struct JsonForm<JSONArray> {
    static JSONType write(const JSONArray& value) { return value ? JSONType(value) : JSONType(); }
    static void read(const JSONType* json, JSONArray& value) { value = json ? json->toArray() : nullptr; }
};
template <>
struct JsonForm<JSONType> {
    static JSONType write(const JSONType& value) { return value; }
    static void read(const JSONType* json, JSONType& value) { value = json ? *json : JSONType(); }
};

// A record by value: a missing one reads as a fresh one.
template <class T>
    requires isJsonRecord<T>
struct JsonForm<T> {
    static JSONType write(const T& value) { return value.toJSON(); }
    static void read(const JSONType* json, T& value)
    {
        value = T();
        if (json && json->isObject()) value.fromJSON(json->toObject());
    }
};

// A record that others hold as well is filled in place, a missing one with the values of a fresh one. It is never none.
template <class T>
struct JsonForm<Own<T>> {
    static JSONType write(const Own<T>& value) { return value ? JSONType(value->toJSON()) : JSONType(); }
    static void read(const JSONType* json, Own<T>& value)
    {
        if (!value) value = make<T>();
        value->fromJSON(json && json->isObject() ? json->toObject() : make<T>()->toJSON());
    }
};

// None when the key is missing or holds something of another kind.
template <class T>
struct JsonForm<std::optional<T>> {
    static JSONType write(const std::optional<T>& value) { return value ? JsonForm<T>::write(*value) : JSONType(); }
    static void read(const JSONType* json, std::optional<T>& value)
    {
        value.reset();
        if (!json || json->isNull()) return;
        if constexpr (std::same_as<T, std::string>) {
            value = json->getString();
        } else {
            if (isJsonRecord<T> && !json->isObject()) return;
            JsonForm<T>::read(json, value.emplace());
        }
    }
};

// Lists get new elements. Where records are expected, whatever is no object is left out.
template <class T>
struct JsonForm<std::vector<T>> {
    static JSONType write(const std::vector<T>& values)
    {
        JSONArray array;
        array.root().reserve(values.size());
        for (const T& value : values) array.Add(JsonForm<T>::write(value));
        return array;
    }
    static void read(const JSONType* json, std::vector<T>& values)
    {
        values.clear();
        if (!json || !json->isArray()) return;
        const JSONArray array = json->toArray();
        values.reserve(array.root().size());
        for (const JSONType& element : array) {
            if ((isJsonRecord<T> || mayBeNoRecord<T>) && !element.isObject()) continue;
            T value{};
            JsonForm<T>::read(&element, value);
            values.push_back(std::move(value));
        }
    }
};

// An object with a key for each entry.
template <class V>
struct JsonForm<OrderedMap<std::string, V>> {
    using Map = OrderedMap<std::string, V>;
    static JSONType write(const Map& map)
    {
        JSONObject object;
        for (const auto& [key, value] : map) object.set(key, JsonForm<V>::write(value));
        return object;
    }
    static void read(const JSONType* json, Map& map)
    {
        map.clear();
        if (!json || !json->isObject()) return;
        for (const auto& [key, element] : json->toObject().root()) {
            V value{};
            JsonForm<V>::read(&element, value);
            map.set(key.string(), std::move(value));
        }
    }
};

// f("category", byName(category)): an enumeration that is stored by its member's name. An unknown name reads as 0.
template <class E>
struct ByName {
    E& value;
};
template <class E>
ByName<E> byName(E& value)
{
    return {value};
}
template <class E>
struct JsonForm<ByName<E>> {
    static JSONType write(const ByName<E>& field) { return enumName(field.value); }
    static void read(const JSONType* json, const ByName<E>& field)
    {
        field.value = enumValue<E>(json ? json->getString().value_or("") : "").value_or(E{});
    }
};

// f("levels", asPairs(levels)): a map that is stored as a list of [key, value] pairs.
template <class Map>
struct AsPairs {
    Map& map;
};
template <class Map>
AsPairs<Map> asPairs(Map& map)
{
    return {map};
}
template <class K, class V>
struct JsonForm<AsPairs<OrderedMap<K, V>>> {
    using Field = AsPairs<OrderedMap<K, V>>;
    static JSONType write(const Field& field)
    {
        JSONArray array;
        for (const auto& [key, value] : field.map)
            array.Add(JSONArray::toArray(
                std::initializer_list<JSONType>{JsonForm<K>::write(key), JsonForm<V>::write(value)}));
        return array;
    }
    static void read(const JSONType* json, const Field& field)
    {
        field.map.clear();
        if (!json || !json->isArray()) return;
        for (const JSONType& element : json->toArray()) {
            const JSONArray pair = element.toArray();
            if (!pair || pair.Count() < 2) continue;
            K key{};
            V value{};
            JsonForm<K>::read(&pair.root()[0], key);
            JsonForm<V>::read(&pair.root()[1], value);
            field.map.set(std::move(key), std::move(value));
        }
    }
};

// Writes nothing when a record is none, so that its key stays missing.
template <class T>
    requires(!std::convertible_to<const T&, JSONType>)
void JSONObject::set(std::string_view key, const T& value)
{
    Fields::writing(*this).write(key, value, mayBeNoRecord<T> ? Written::ifSet : Written::always);
}

// Single fields for records that read themselves by hand.
struct JsonExtensions {
    template <class T>
    static T read(const JSONObject& object, std::string_view key)
    {
        T value{};
        JsonForm<T>::read(object.find(key), value);
        return value;
    }
    template <class T>
    static T readKey(const JSONObject& object, std::string_view key) // Returns a new record when the key is missing.
    {
        return read<T>(object, key);
    }
    template <class T>
    static std::optional<T> readOptionalKey(const JSONObject& object, std::string_view key)
    {
        return read<std::optional<T>>(object, key);
    }
    template <class T>
    static std::vector<T> readArray(const JSONObject& object, std::string_view key)
    {
        return read<std::vector<T>>(object, key);
    }
    static std::vector<int32_t> readArrayInt(const JSONObject& object, std::string_view key)
    {
        return readArray<int32_t>(object, key);
    }
    static std::vector<std::string> readArrayString(const JSONObject& object, std::string_view key)
    {
        return readArray<std::string>(object, key);
    }
    static std::vector<Guid> readArrayGuid(const JSONObject& object, std::string_view key)
    {
        return readArray<Guid>(object, key);
    }
    static Guid readGuid(const JSONArray& array, int index) { return stringToGuid(array.getString(index)); }
    static Guid getGuid(const JSONObject& object, std::string_view key) { return stringToGuid(object.getString(key)); }
    static Guid stringToGuid(const std::optional<std::string>& text) { return Guid::parse(text.value_or("")); }
};

}
