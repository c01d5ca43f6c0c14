#pragma once

#include <cstdint>
#include <iterator>
#include <optional>
#include <ranges>
#include <unordered_map>
#include <utility>
#include <vector>

namespace quarrytide {

// A map that walks its entries in the order in which they came in, except that a new entry takes the place of the one
// that was removed last. Which of two equal cells the board's rules find first depends on it. A walk may add and
// remove entries: it hands out a copy of each entry, which stays valid whatever happens to the map.
template <class K, class V>
class SlotMap {
    using Entry = std::pair<K, V>;

public:
    class iterator {
    public:
        using value_type = Entry;
        using difference_type = ptrdiff_t;

        iterator() = default;
        iterator(const SlotMap* map, size_t slot)
            : map(map)
            , slot(slot)
        {
            skipFree();
        }
        Entry operator*() const { return *map->slots[slot]; }
        iterator& operator++()
        {
            ++slot;
            skipFree();
            return *this;
        }
        iterator operator++(int)
        {
            const iterator before = *this;
            ++*this;
            return before;
        }
        friend bool operator==(const iterator& a, const iterator& b) { return a.slot == b.slot; }
        friend bool operator==(const iterator& a, std::default_sentinel_t) { return a.slot >= a.map->slots.size(); }

    private:
        void skipFree()
        {
            while (slot < map->slots.size() && !map->slots[slot]) ++slot;
        }
        const SlotMap* map = nullptr;
        size_t slot = 0;
    };

    iterator begin() const { return {this, 0}; }
    std::default_sentinel_t end() const { return {}; }
    // The entries themselves, for the many walks during which the map stays as it is.
    auto entries() const
    {
        const auto isTaken = [](const std::optional<Entry>& slot) { return slot.has_value(); };
        const auto entryIn = [](const std::optional<Entry>& slot) -> const Entry& { return *slot; };
        return slots | std::views::filter(isTaken) | std::views::transform(entryIn);
    }
    size_t size() const { return places.size(); }
    bool empty() const { return places.empty(); }
    bool contains(const K& key) const { return places.contains(key); }

    // Null without such an entry. The pointer is valid until the map changes.
    const V* get(const K& key) const
    {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &slots[found->second]->second;
    }
    void set(const K& key, V value)
    {
        const auto [place, isNew] = places.try_emplace(key, static_cast<uint32_t>(slots.size()));
        if (isNew && !freed.empty()) {
            place->second = freed.back();
            freed.pop_back();
        } else if (isNew) {
            slots.emplace_back();
        }
        slots[place->second].emplace(key, std::move(value));
    }
    bool erase(const K& key)
    {
        const auto found = places.find(key);
        if (found == places.end()) return false;
        slots[found->second].reset();
        freed.push_back(found->second);
        places.erase(found);
        return true;
    }

private:
    std::vector<std::optional<Entry>> slots;
    std::vector<uint32_t> freed;
    std::unordered_map<K, uint32_t> places;
};

}
