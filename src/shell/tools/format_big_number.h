#pragma once

#include <cstdint>
#include <string>

namespace quarrytide {

// Writes `value` times ten to the power of `zeroes` with three digits at most: 999, 1.5K, 1.23M, 100T, 1aa.
struct FormatBigNumber {
    static std::string format(uint64_t value, uint32_t zeroes); // Further digits are dropped, not rounded.
    static std::string formatPerSecond(uint64_t value, uint32_t zeroes);
    static std::string getSuffix(uint32_t zeroes); // An exponent without a suffix of its own is written as "e2043".
};

}
