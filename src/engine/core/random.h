#pragma once

#include "engine/core/guid.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>

namespace quarrytide {

// A pseudo-random sequence of its own. The same seed gives the same draws; a copy goes on from the same place.
class RandomSequence {
public:
    explicit RandomSequence(uint32_t seed = 0)
        : state(seed)
    {
    }
    static RandomSequence seededByClock(); // Two sequences made within the same millisecond are equal.

    int next(int from, int to); // Returns from <= x < to, or `from` when the range is empty.
    float zeroToOne(); // Returns 0 <= x <= 1.
    float belowOne(); // Returns 0 <= x < 1.

private:
    uint64_t draw();
    uint64_t state;
};

// The game's shared generator, main thread only. The engine itself never draws from it, so a test that seeds it sees
// the same game again.
struct Random {
    static void seed(uint32_t seed);
    static int range(int from, int to) { return state().next(from, to); }
    static float range(float from, float to) { return from + (to - from) * state().zeroToOne(); } // both ends included
    static float zeroToOne() { return state().zeroToOne(); }
    static float belowOne() { return state().belowOne(); }

    // Keep a copy of it and assign it back later: draws in between leave no trace.
    static RandomSequence& state();
};

// Identities and bytes that nobody can guess, from the operating system; any thread may ask.
Guid newGuid();
std::string randomBytes(size_t count);

// For tests: ids and bytes follow a fixed sequence from now on, each its own; none goes back to the operating system.
void useFixedIds(std::optional<uint32_t> seed);

}
