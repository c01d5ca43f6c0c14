/*
 * Keeps the entries in a vector in order of arrival and finds them by position. Up to twelve
 * entries are searched by a plain walk; beyond that, or after a larger reserve(), a hash table of
 * positions with linear probing leads to them. Lookups go through position(), new keys through
 * append(), which extends or rebuilds the table. An empty table is the sign to walk, so the table
 * must either be empty or hold every entry.
 */
#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

namespace quarrytide {

// A map that walks its entries in the order in which their keys first came in. A value set again keeps its place.
// References and iterators last until the next key comes or goes.
template <class K, class V>
class OrderedMap {
public:
    using value_type = std::pair<K, V>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> list)
    {
        // Of a key listed twice, the last value wins, in the place of the first.
        for (const auto& [key, value] : list) set(key, value);
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    template <class Key>
    iterator find(const Key& key)
    {
        // A missing key has the position size(), which makes this end().
        return entries.begin() + position(key);
    }
    template <class Key>
    const_iterator find(const Key& key) const
    {
        return entries.begin() + position(key);
    }
    template <class Key>
    bool contains(const Key& key) const
    {
        return find(key) != end();
    }
    // The value under a key, or null.
    template <class Key>
    V* get(const Key& key)
    {
        const iterator found = find(key);
        return found == end() ? nullptr : &found->second;
    }
    template <class Key>
    const V* get(const Key& key) const
    {
        // The cast is harmless: get() changes nothing, and the result is const again.
        return const_cast<OrderedMap*>(this)->get(key);
    }
    template <class Key>
    V& at(const Key& key)
    {
        if (V* value = get(key)) return *value;
        throw std::out_of_range("The map has no such key");
    }
    template <class Key>
    const V& at(const Key& key) const
    {
        return const_cast<OrderedMap*>(this)->at(key);
    }

    template <class Key>
    V& operator[](const Key& key)
    {
        if (V* value = get(key)) return *value;
        // Reading a missing key this way adds it with a default value; get() and contains() don't.
        return append(K(key), V());
    }
    template <class Key, class Value>
    V& set(Key&& key, Value&& value)
    {
        if (V* known = get(key)) return *known = std::forward<Value>(value);
        return append(K(std::forward<Key>(key)), V(std::forward<Value>(value)));
    }
    template <class Key>
    bool erase(const Key& key)
    {
        const iterator found = find(key);
        if (found == end()) return false;
        erase(found);
        return true;
    }
    iterator erase(iterator place)
    {
        const iterator next = entries.erase(place);
        // Every later entry has moved down by one, so the stored positions are stale and the table
        // is built anew. This makes each removal linear in the size. The iterator stays valid, as
        // only the table changes.
        rebuild(entries.size());
        return next;
    }
    void clear()
    {
        entries.clear();
        slots.clear();
    }
    void reserve(size_t count)
    {
        entries.reserve(count);
        // Builds the table ahead for the expected count: 100 gives 512 slots, which last until the
        // 257th entry. A smaller count leaves the walk in use.
        if (count > few && count * 2 > slots.size()) rebuild(count);
    }

    // Order counts: the same entries in another order are not equal.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries == b.entries; }

private:
    static constexpr size_t few = 12; // up to here a walk beats a table
    // Marks a free slot, so no entry may have this position.
    static constexpr uint32_t vacant = UINT32_MAX;

    template <class Key>
    static size_t hashOf(const Key& key)
    {
        // Texts of all kinds are hashed as a view, so a literal finds a std::string key without
        // building one.
        size_t hash;
        if constexpr (std::convertible_to<const Key&, std::string_view>)
            hash = std::hash<std::string_view>()(key);
        else
            hash = std::hash<K>()(key);
        return hash * 0x9E3779B97F4A7C15u >> 20; // neighbouring numbers spread over the table
    }

    template <class Key>
    ptrdiff_t position(const Key& key) const
    {
        if (slots.empty()) {
            size_t i = 0;
            while (i < entries.size() && !(entries[i].first == key)) ++i;
            return static_cast<ptrdiff_t>(i);
        }
        // The table's size is a power of two, so the mask wraps a slot number around.
        const size_t mask = slots.size() - 1;
        // Ends at a vacant slot, and there always is one, because at least half of them are free.
        // Removal leaves no gaps in a chain, since it rebuilds the table.
        for (size_t slot = hashOf(key) & mask; slots[slot] != vacant; slot = (slot + 1) & mask)
            if (entries[slots[slot]].first == key) return slots[slot];
        return static_cast<ptrdiff_t>(entries.size());
    }

    // Takes key and value by value: they may be copies of something in this map, which growing the
    // vector would move. The caller has made sure that the key is new.
    V& append(K key, V value)
    {
        if (entries.capacity() == 0) entries.reserve(4);
        entries.emplace_back(std::move(key), std::move(value));
        // Also true while there is no table; rebuild() then returns without one up to twelve
        // entries. The 13th brings 64 slots, the 33rd 256.
        if (entries.size() * 2 > slots.size())
            rebuild(entries.size());
        else
            enter(entries.size() - 1);
        return entries.back().second;
    }
    void rebuild(size_t count)
    {
        slots.clear();
        if (count <= few) return;
        slots.assign(std::bit_ceil(count * 4), vacant);
        for (size_t i = 0; i < entries.size(); ++i) enter(i);
    }
    void enter(size_t index)
    {
        const size_t mask = slots.size() - 1;
        size_t slot = hashOf(entries[index].first) & mask;
        while (slots[slot] != vacant) slot = (slot + 1) & mask;
        slots[slot] = static_cast<uint32_t>(index);
    }

    // Callers can reach the keys through iterators but mustn't change them, or the table would
    // look in the wrong place.
    std::vector<value_type> entries;
    std::vector<uint32_t> slots; // positions by hash, once there are more than a few
};

}
