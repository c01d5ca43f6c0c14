#pragma once

#include "engine/core/guid.h"

#include <utility>

namespace quarrytide {

// How many items one charge, drop or phase gives; both ends are included.
struct ItemDropQuantities {
    std::pair<int, int> quantities;

    static constexpr ItemDropQuantities minAmount(int value) { return {{value, value}}; }
    constexpr ItemDropQuantities maxAmount(int value) const { return {{quantities.first, value}}; }
    int getDropAmount() const; // Drawn anew at each call.
    // Always the same for one content on the board and one offset.
    int getDropAmount(const Guid& seedId, int offset) const;
    bool isAmountsEqual() const { return quantities.first == quantities.second; }
};

}
