#pragma once

#include "data/json/json_type.h"

#include <memory>

namespace quarrytide {

template <class T>
class JsonEnumerable;

// A view of a JSON object. Copies and nested views share the data; a view may also be none, and then using it throws.
// The getters differ on purpose: a missing key reads as 0, false or none; getString never converts; getInt never
// throws; getLong, getFloat and getBool throw on what they can't convert.
class JSONObject {
public:
    JSONObject();
    JSONObject(std::nullptr_t) { }
    // A text without an object gives an empty one; the log says why.
    explicit JSONObject(std::string_view text);
    static JSONObject createEmpty() { return {}; }
    static JSONObject createFromString(std::string_view text) { return JSONObject(text); }
    static JSONObject createFromString(const std::optional<std::string>& text) { return JSONObject(text.value_or("")); }

    explicit operator bool() const { return !value.isNull(); }
    // Compares identity: two objects with equal contents differ.
    friend bool operator==(const JSONObject& a, const JSONObject& b) { return a ? b && &a.root() == &b.root() : !b; }

    JsonMap& root() const;
    std::vector<std::string> Keys() const;
    size_t Count() const { return root().size(); }
    bool hasKey(std::string_view key) const { return find(key) != nullptr; }
    const JSONType* find(std::string_view key) const; // null when it is missing

    std::optional<JSONType> get(std::string_view key) const;
    std::optional<std::string> getString(std::string_view key) const;
    int32_t getInt(std::string_view key) const;
    int64_t getLong(std::string_view key) const;
    float getFloat(std::string_view key) const;
    bool getBool(std::string_view key) const;
    JSONObject getObject(std::string_view key) const;
    JSONArray getArray(std::string_view key) const;

    void set(std::string_view key, JSONType value) { root().set(key, std::move(value)); }
    // Records, lists, maps: whatever has a JsonForm.
    template <class T>
        requires(!std::convertible_to<const T&, JSONType>)
    void set(std::string_view key, const T& value);
    bool remove(std::string_view key) { return root().erase(key); }

    template <class T>
    T read() const
    {
        T record;
        record.fromJSON(*this);
        return record;
    }

    std::string ToString() const { return JSONType(*this).ToString(); }

private:
    friend class JSONType;
    JSONType value; // an object, or null
};

// A view of a JSON array, with the same rules. At or past the end a number reads as 0, a text as "", the rest as none.
class JSONArray {
public:
    JSONArray();
    JSONArray(std::nullptr_t) { }
    explicit JSONArray(std::string_view text);

    explicit operator bool() const { return !value.isNull(); }
    friend bool operator==(const JSONArray& a, const JSONArray& b) { return a ? b && &a.root() == &b.root() : !b; }

    JsonList& root() const;
    int Count() const { return static_cast<int>(root().size()); }
    JsonList::const_iterator begin() const { return root().begin(); }
    JsonList::const_iterator end() const { return root().end(); }

    int32_t getInt(int index) const; // Returns 0 for a negative index too, where the other getters throw.
    int64_t getLong(int index) const;
    float getFloat(int index) const;
    std::optional<std::string> getString(int index) const;
    JSONObject getObject(int index) const;
    JSONArray getArray(int index) const;

    void Add(JSONType value) { root().push_back(std::move(value)); }

    // New lists of all elements; a missing array gives an empty one.
    static std::vector<int32_t> readInt(const JSONArray& array);
    static std::vector<int64_t> readLong(const JSONArray& array);
    static std::vector<std::string> readString(const JSONArray& array); // An element that is no string reads as "".
    template <class T>
    static std::vector<T> read(const JSONArray& array) // records; an element that is no object is left out
    {
        std::vector<T> records;
        for (int i = 0; array && i < array.Count(); ++i)
            if (const JSONObject object = array.getObject(i)) records.push_back(object.read<T>());
        return records;
    }
    template <class Reader>
    static auto readAny(const JSONArray& array, const Reader& reader)
    {
        std::vector<std::invoke_result_t<Reader, const JSONArray&, int>> values;
        for (int i = 0; array && i < array.Count(); ++i) values.push_back(reader(array, i));
        return values;
    }

    // A new array of the values of any sequence, unchanged; records give their objects.
    template <class Sequence>
    static JSONArray toArray(const Sequence& values)
    {
        JSONArray array;
        for (const auto& value : values) {
            if constexpr (requires { value.toJSON(); })
                array.Add(value.toJSON());
            else if constexpr (requires { value->toJSON(); })
                array.Add(value->toJSON());
            else
                array.Add(JSONType(value));
        }
        return array;
    }
    // A new array of [key, value] pairs in the map's order, and back. A pair with fewer than two entries doesn't count.
    template <class Map>
    static JSONArray toArrayDictionary(const Map& map)
    {
        JSONArray array;
        for (const auto& [key, value] : map) array.Add(pair(key, value));
        return array;
    }
    static OrderedMap<int32_t, int32_t> readDictionaryFromInts(const JSONArray& array);
    static OrderedMap<std::string, std::string> readDictionaryFromStrings(const JSONArray& array);
    static OrderedMap<std::string, int32_t> readDictionaryFromStringsInts(const JSONArray& array);
    static OrderedMap<std::string, float> readDictionaryFromStringsFloats(const JSONArray& array);
    // One pair for every value of every key's list, and back.
    static JSONArray toIntPairArrayDictionary(const OrderedMap<int32_t, std::vector<int32_t>>& map);
    static OrderedMap<int32_t, std::vector<int32_t>> readDictionaryFromIntPairList(const JSONArray& array);

    JsonEnumerable<int32_t> getIntEnumerator() const;
    JsonEnumerable<JSONObject> getObjectEnumerator() const;
    JsonEnumerable<JSONArray> getArrayEnumerator() const;

    std::string ToString() const { return JSONType(*this).ToString(); }

private:
    friend class JSONType;
    static JSONArray pair(JSONType key, JSONType value);
    const JSONType* at(int index) const; // null past the end
    JSONType value; // an array, or null
};

// The elements of an array, read one by one while it may still grow. It can be walked once.
template <class T>
class JsonEnumerable {
public:
    using IndexAccessor = T (JSONArray::*)(int) const;
    JsonEnumerable(JSONArray array, IndexAccessor accessor)
        : place(std::make_shared<Place>(std::move(array), accessor))
    {
    }

    struct Place {
        Place(JSONArray array, IndexAccessor accessor)
            : array(std::move(array))
            , accessor(accessor)
        {
        }
        JSONArray array;
        IndexAccessor accessor;
        int index = 0;
    };
    struct Iterator {
        std::shared_ptr<Place> place;
        T operator*() const { return (place->array.*place->accessor)(place->index); }
        Iterator& operator++()
        {
            ++place->index;
            return *this;
        }
        bool operator==(std::nullptr_t) const { return place->index >= place->array.Count(); }
    };
    Iterator begin() const { return {place}; }
    std::nullptr_t end() const { return nullptr; }

private:
    std::shared_ptr<Place> place;
};

}
