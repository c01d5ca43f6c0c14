#pragma once

#include <cstddef>
#include <functional>

namespace quarrytide {

// An item's extra cells beyond its base cell, along x and along y, each 0 or 1.
struct MergeSize {
    int width = 0, height = 0;

    friend bool operator==(const MergeSize&, const MergeSize&) = default;
};

}

template <>
struct std::hash<quarrytide::MergeSize> {
    size_t operator()(quarrytide::MergeSize size) const { return static_cast<size_t>(size.height ^ size.width * 397); }
};
