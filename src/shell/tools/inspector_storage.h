/*
 * Keeps a list of key and value pairs that a layout can fill, and answers lookups from a
 * dictionary built out of it. The dictionary is made at the first lookup and kept until
 * resetCache. Changes through set reach both, while a direct change of the list shows only after a
 * reset.
 */
#pragma once

#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "engine/core/ordered_map.h"

#include <algorithm>
#include <optional>
#include <string>

namespace quarrytide {

// A key that isn't an enum must be convertible to std::string.
template <class K>
std::string keyText(const K& key)
{
    if constexpr (std::is_enum_v<K>)
        return enumName(key);
    else
        return std::string(key);
}

// Pictures, sounds, templates and the like by a key, filled by a layout. Asking for what isn't there gives none.
template <class K, class V>
class InspectorStorage {
public:
    struct IconPair {
        K name;
        V value;
    };
    std::vector<IconPair> items; // after a change of the list itself: resetCache()

    InspectorStorage() = default;
    InspectorStorage(std::initializer_list<IconPair> list)
        : items(list)
    {
    }

    const OrderedMap<K, V>& dictionary() const // of pairs with the same key, the last one holds
    {
        if (!dic) {
            dic.emplace();
            for (const IconPair& item : items) dic->set(item.name, item.value);
        }
        return *dic;
    }
    // On a miss the value is overwritten with a default one, so the caller's earlier content is
    // lost.
    bool tryGetValue(const K& key, V& value) const
    {
        const V* found = dictionary().get(key);
        value = found ? *found : V();
        return found;
    }
    V get(const K& id) const
    {
        if (const V* found = dictionary().get(id)) return *found;
        logWarning("Key is missing " + keyText(id));
        return V();
    }
    bool hasKey(const K& id) const { return dictionary().contains(id); }
    void set(const K& id, const V& value)
    {
        // Makes sure that dic exists before the next line dereferences it.
        dictionary();
        dic->set(id, value);
        const auto pair = std::ranges::find(items, id, &IconPair::name);
        if (pair == items.end())
            items.push_back({id, value});
        else
            pair->value = value;
    }
    void clear()
    {
        resetCache();
        items.clear();
    }
    void resetCache() { dic.reset(); }

    // Read from the dictionary and not from the list, so a key that is listed twice appears once.
    std::vector<K> keys() const
    {
        std::vector<K> all;
        for (const auto& [key, value] : dictionary()) all.push_back(key);
        return all;
    }
    std::vector<V> values() const
    {
        std::vector<V> all;
        for (const auto& [key, value] : dictionary()) all.push_back(value);
        return all;
    }

private:
    // Mutable so that const lookups can build it; empty means that the next lookup builds it from
    // the items.
    mutable std::optional<OrderedMap<K, V>> dic;
};

}
