#pragma once

#include "engine/core/random.h"

#include <algorithm>
#include <numeric>
#include <optional>
#include <utility>
#include <vector>

namespace quarrytide {

// A generator is anything with next(from, to): RandomSequence, or the board's own that repeats its draws.
struct URandomExtensions {
    // From the end: each element changes places with one drawn from those up to and including itself.
    template <class Generator, class List>
    static void Shuffle(Generator& random, List& list)
    {
        for (int n = static_cast<int>(std::size(list)); n > 1; --n) {
            const int k = random.next(0, n);
            std::swap(list[static_cast<size_t>(n - 1)], list[static_cast<size_t>(k)]);
        }
    }
};

struct URandom {
    template <class List>
    static auto getArrayRandomElement(const List& list)
    {
        return list.at(static_cast<size_t>(Random::range(0, static_cast<int>(list.size()))));
    }

    template <class List>
    static void shuffleArray(List& list)
    {
        RandomSequence random = RandomSequence::seededByClock();
        URandomExtensions::Shuffle(random, list);
    }
    template <class List, class Generator>
    static void shuffleArray(List& list, Generator& random)
    {
        URandomExtensions::Shuffle(random, list);
    }

    // Up to that many different elements, in random order.
    template <class T, class Generator>
    static std::vector<T> getRandomElements(std::vector<T> list, int elementsCount, Generator& gameSeedRandom)
    {
        URandomExtensions::Shuffle(gameSeedRandom, list);
        if (elementsCount < static_cast<int>(list.size()))
            list.erase(list.begin() + std::max(elementsCount, 0), list.end());
        return list;
    }

    // A key by its weight, from a map of keys to weights; none when rounding leaves the draw beyond the last one.
    template <class Map>
    static auto getProbabilityItem(const Map& itemProbabilityMap)
        -> std::optional<std::remove_cvref_t<decltype(itemProbabilityMap.begin()->first)>>
    {
        float total = 0;
        for (const auto& [key, weight] : itemProbabilityMap) total += weight;
        const float target = Random::zeroToOne() / (1 / total);
        float sum = 0;
        for (const auto& [key, weight] : itemProbabilityMap)
            if (target <= (sum += weight)) return key;
        return std::nullopt;
    }
};

// Draws each element of a list once, in random order.
template <class T>
class UniqueRandom {
public:
    explicit UniqueRandom(std::vector<T> source)
        : source(std::move(source))
        , random(RandomSequence::seededByClock())
    {
        left.resize(this->source.size());
        std::iota(left.begin(), left.end(), size_t{0});
    }

    std::optional<T> tryGetRandomElement()
    {
        if (left.empty()) return std::nullopt;
        const auto drawn = left.begin() + random.next(0, static_cast<int>(left.size()));
        const size_t index = *drawn;
        left.erase(drawn);
        return source[index];
    }

private:
    std::vector<T> source;
    std::vector<size_t> left;
    RandomSequence random;
};

}
