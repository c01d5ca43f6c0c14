#pragma once

#include <utility>

namespace quarrytide {

// How many items one charge, drop or phase gives; both ends are included.
struct ItemDropQuantities {
    std::pair<int, int> quantities;

    static constexpr ItemDropQuantities minAmount(int value) { return {{value, value}}; }
    constexpr ItemDropQuantities maxAmount(int value) const { return {{quantities.first, value}}; }
    bool isAmountsEqual() const { return quantities.first == quantities.second; }
};

}
