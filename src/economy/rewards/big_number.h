#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace quarrytide {

// Each value is the number of zeroes that its suffix stands for.
// clang-format off
enum class BigNumberSuffix {
    K = 3, M = 6, B = 9, T = 12,
    aa = 15, ab = 18, ac = 21, ad = 24, ae = 27, af = 30, ag = 33, ah = 36, ai = 39,
    aj = 42, ak = 45, aL = 48, am = 51, an = 54, ao = 57, ap = 60, aq = 63, ar = 66,
};
// clang-format on

// A whole number of any size that is never negative: `value` followed by `zeroes` zeroes. Arithmetic and comparison
// keep six digits and drop the rest.
struct BigNumber {
    static constexpr uint64_t MIN_PRECISION = 100'000;
    static constexpr uint64_t MAX_PRECISION = 1'000'000;
    static const BigNumber zero;

    uint64_t value = 0;
    uint32_t zeroes = 0;

    constexpr BigNumber() = default;
    constexpr BigNumber(uint64_t value, uint32_t zeroes)
        : value(value)
        , zeroes(zeroes)
    {
    }
    constexpr BigNumber(uint64_t value, BigNumberSuffix suffix)
        : BigNumber(value, static_cast<uint32_t>(suffix))
    {
    }
    static BigNumber fromInt(int number); // A negative number gives zero.
    static BigNumber createNormalized(uint64_t value, uint32_t zeroes) { return normalize({value, zeroes}); }

    // Gives the value six digits, or fewer when the whole number has fewer.
    static BigNumber normalize(BigNumber n) { return makeValueInBetween(n, MIN_PRECISION, MAX_PRECISION); }
    // Moves digits between the value and the zeroes until minValue <= value < maxValue, as far as there are any.
    static BigNumber makeValueInBetween(BigNumber a, uint64_t minValue, uint64_t maxValue);
    // The value that the number would have with that many zeroes.
    static uint64_t getValueInBase(BigNumber a, uint32_t targetZeroes);

    std::string ToString() const; // For example "1.23M".

    friend BigNumber operator+(BigNumber a, BigNumber b);
    friend BigNumber operator-(BigNumber a, BigNumber b); // Stops at zero.
    friend BigNumber operator*(BigNumber a, float factor); // A factor that is negative or not finite gives zero.
    friend BigNumber operator/(BigNumber a, float divisor) { return a * (1 / divisor); }
    friend double operator/(BigNumber a, BigNumber b);
    friend bool operator==(BigNumber a, BigNumber b);
    friend std::weak_ordering operator<=>(BigNumber a, BigNumber b);
};
inline constexpr BigNumber BigNumber::zero;

}

template <>
struct std::hash<quarrytide::BigNumber> {
    size_t operator()(quarrytide::BigNumber number) const
    {
        number = quarrytide::BigNumber::normalize(number); // Equal numbers need equal hashes.
        return number.zeroes ^ std::hash<uint64_t>()(number.value) * 397;
    }
};
