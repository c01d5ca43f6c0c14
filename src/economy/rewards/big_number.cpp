/*
 * Does arithmetic on numbers too large for an integer by storing leading digits and a count of
 * zeroes. Sums, differences, ratios and comparisons first pass through aligned, which gives both
 * numbers the same count, and results are normalized again.
 */
#include "economy/rewards/big_number.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "shell/tools/format_big_number.h"

#include <algorithm>

namespace quarrytide {

namespace {
// Two numbers written with the same count of zeroes. The smaller one loses the digits that don't fit.
struct Aligned {
    uint64_t a, b;
    uint32_t zeroes;
};

// For 1,500,000 and 2,000 the normal forms are {150000, 1} and {2000, 0}. With one zero each, the
// values are 150000 and 200, so their sum is {150200, 1}.
Aligned aligned(BigNumber a, BigNumber b)
{
    a = BigNumber::normalize(a);
    b = BigNumber::normalize(b);
    const uint32_t zeroes = std::max(a.zeroes, b.zeroes);
    return {BigNumber::getValueInBase(a, zeroes), BigNumber::getValueInBase(b, zeroes), zeroes};
}
}

BigNumber BigNumber::fromInt(int number)
{
    return {static_cast<uint64_t>(std::max(number, 0)), 0};
}

BigNumber BigNumber::makeValueInBetween(BigNumber a, uint64_t minValue, uint64_t maxValue)
{
    // Zeroes are used up first, so any form of zero ends as {0, 0}. The second loop cuts digits
    // off without rounding: 1234567 becomes {123456, 1}.
    for (; a.value < minValue && a.zeroes > 0; --a.zeroes) a.value *= 10;
    for (; a.value >= maxValue; ++a.zeroes) a.value /= 10;
    return a;
}

uint64_t BigNumber::getValueInBase(BigNumber a, uint32_t targetZeroes)
{
    for (; a.zeroes < targetZeroes; ++a.zeroes) a.value /= 10;
    for (; a.zeroes > targetZeroes; --a.zeroes) a.value *= 10;
    return a.value;
}

std::string BigNumber::ToString() const
{
    return FormatBigNumber::format(value, zeroes);
}

BigNumber operator+(BigNumber a, BigNumber b)
{
    const Aligned both = aligned(a, b);
    return BigNumber::createNormalized(both.a + both.b, both.zeroes);
}

BigNumber operator-(BigNumber a, BigNumber b)
{
    const Aligned both = aligned(a, b);
    // The values are unsigned, so the comparison must come before the subtraction, which would
    // otherwise wrap around.
    return both.b > both.a ? BigNumber::zero : BigNumber::createNormalized(both.a - both.b, both.zeroes);
}

BigNumber operator*(BigNumber a, float factor)
{
    if (factor < 0 || !std::isfinite(factor)) return BigNumber::zero;
    a = BigNumber::normalize(a);
    // The factor's order of magnitude moves into the zeroes, so that the product keeps its digits.
    for (; a.zeroes > 0 && factor < 1; --a.zeroes) factor *= 10;
    // With the factor at 1000 or less and the value below 1,000,000, the product stays below 10^9,
    // which fits both the double and the integer.
    for (; factor > 1000; ++a.zeroes) factor /= 10;
    const double product = roundHalfEven(static_cast<double>(a.value) * static_cast<double>(factor));
    return BigNumber::createNormalized(static_cast<uint64_t>(product), a.zeroes);
}

double operator/(BigNumber a, BigNumber b)
{
    const Aligned both = aligned(a, b);
    const double quotient = static_cast<double>(both.a) / static_cast<double>(both.b);
    if (std::isinf(quotient)) logException("BigNumber Infinity div " + a.ToString() + " / " + b.ToString());
    return quotient;
}

bool operator==(BigNumber a, BigNumber b)
{
    a = BigNumber::normalize(a);
    b = BigNumber::normalize(b);
    return a.value == b.value && a.zeroes == b.zeroes;
}

// Agrees with ==: a normalized number with zeroes has a value of at least 100000, and one with
// fewer zeroes drops below that once aligned.
std::weak_ordering operator<=>(BigNumber a, BigNumber b)
{
    const Aligned both = aligned(a, b);
    return both.a <=> both.b;
}

}
