/*
 * Turns whole numbers into text with spaces between the thousands.
 */
#pragma once

#include <cstdint>
#include <string>

namespace quarrytide {

struct NumbersFormat {
    static std::string formatLongNumber(int64_t number); // 1 234 567
};

}
