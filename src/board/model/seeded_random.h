#pragma once

#include "engine/core/guid.h"

#include <array>
#include <cstdint>

namespace quarrytide {

// The generator of the board's draws that must repeat: the same seed gives the same numbers on every device, so stored
// boards rely on each step of it.
class SeededRandom {
public:
    explicit SeededRandom(int32_t seed);
    // For draw number `index` of one content on the board.
    SeededRandom(const Guid& id, int index)
        : SeededRandom(seedOf(id, index))
    {
    }
    static int32_t seedOf(const Guid& id, int index);

    int next(int from, int to); // from <= x < to

private:
    int32_t draw();

    std::array<int32_t, 56> state{};
    size_t first = 0, second = 21;
};

}
