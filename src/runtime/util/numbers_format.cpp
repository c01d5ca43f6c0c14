/*
 * Groups digits in threes from the right, so -123456 becomes -123 456, with no space after the
 * minus.
 */
#include "runtime/util/numbers_format.h"

namespace quarrytide {

std::string NumbersFormat::formatLongNumber(int64_t number)
{
    std::string text = std::to_string(number);
    const std::ptrdiff_t first = number < 0 ? 1 : 0;
    for (std::ptrdiff_t group = std::ssize(text) - 3; group > first; group -= 3)
        text.insert(static_cast<size_t>(group), " ");
    return text;
}

}
