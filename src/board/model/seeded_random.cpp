/*
 * Builds repeatable random numbers from a seed with a table of 55 numbers, where each draw
 * replaces one entry by its difference to another. The constructor fills and mixes the table, and
 * next() scales a draw to the asked range. Place 0 of the table stays unused.
 */
#include "board/model/seeded_random.h"

#include <limits>

namespace quarrytide {

namespace {

constexpr int32_t LIMIT = std::numeric_limits<int32_t>::max();

// Differences wrap around as 32-bit numbers do.
int32_t difference(int32_t a, int32_t b)
{
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

int32_t raisedAboveZero(int32_t value)
{
    return value < 0 ? value + LIMIT : value;
}

uint32_t guidHash(const Guid& id)
{
    const auto& b = id.bytes;
    const uint32_t head = uint32_t{b[0]} << 24 | uint32_t{b[1]} << 16 | uint32_t{b[2]} << 8 | b[3];
    const uint32_t middle = uint32_t{b[4]} << 24 | uint32_t{b[5]} << 16 | uint32_t{b[6]} << 8 | b[7];
    const uint32_t tail = uint32_t{b[10]} << 24 | b[15];
    return head ^ middle ^ tail;
}

}

int32_t SeededRandom::seedOf(const Guid& id, int index)
{
    const auto offset = static_cast<uint32_t>(index);
    // Unsigned arithmetic, so the sum may wrap. Index 3 adds 9 to the hash.
    return static_cast<int32_t>(guidHash(id) + offset * offset);
}

SeededRandom::SeededRandom(int32_t seed)
{
    // The smallest int has no positive counterpart, so abs() can't be used on it.
    int32_t next = difference(161803398, seed == std::numeric_limits<int32_t>::min() ? LIMIT : std::abs(seed));
    int32_t value = 1;
    state[55] = next;
    for (size_t i = 1; i < 55; ++i) {
        // Steps of 21 modulo 55 reach each place from 1 to 54 once: 21, 42, 8 and so on.
        int32_t& place = state[21 * i % 55];
        place = value;
        value = raisedAboveZero(difference(next, value));
        next = place;
    }
    for (int round = 0; round < 4; ++round)
        for (size_t i = 1; i < 56; ++i) state[i] = raisedAboveZero(difference(state[i], state[1 + (i + 30) % 55]));
}

int32_t SeededRandom::draw()
{
    if (++first == 56) first = 1;
    if (++second == 56) second = 1;
    int32_t value = difference(state[first], state[second]);
    // Keeps the sample below 1, so next() can't return its upper bound.
    if (value == LIMIT) --value;
    return state[first] = raisedAboveZero(value);
}

int SeededRandom::next(int from, int to)
{
    const double sample = draw() * (1.0 / LIMIT);
    return from + static_cast<int>(sample * (static_cast<double>(to) - from));
}

}
