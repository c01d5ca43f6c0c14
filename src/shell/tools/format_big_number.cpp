/*
 * Shortens a number to a few digits and a suffix for its power of a thousand.
 */
#include "shell/tools/format_big_number.h"

#include "data/translations/translation.h"
#include "economy/rewards/big_number.h"

#include <array>
#include <fmt/format.h>

namespace quarrytide {

std::string FormatBigNumber::format(uint64_t value, uint32_t zeroes)
{
    const BigNumber number = BigNumber::makeValueInBetween({value, zeroes}, 100, 1000);
    auto shown = static_cast<float>(number.value);
    uint32_t exponent = number.zeroes;
    // Suffixes exist only for multiples of three, so the point moves left until the exponent is
    // one: 123 with 4 zeroes becomes 12.3 with 5, then 1.23 with 6, written "1.23M".
    for (; exponent % 3 != 0; ++exponent) shown /= 10;
    return fmt::format("{:.3g}{}", shown, getSuffix(exponent));
}

std::string FormatBigNumber::formatPerSecond(uint64_t value, uint32_t zeroes)
{
    return format(value, zeroes) + '/' + Translation::_("s");
}

// After the named suffixes come all pairs of letters, from "aa" to "zz".
std::string FormatBigNumber::getSuffix(uint32_t zeroes)
{
    static constexpr std::array suffixes{"", "K", "M", "B", "T"};
    static constexpr std::string_view alphabet = "abcdefghijklmnopqrstuvwxyz";
    const size_t thousands = zeroes / 3;
    if (zeroes % 3 != 0 || thousands >= suffixes.size() + alphabet.size() * alphabet.size())
        return 'e' + std::to_string(zeroes);
    if (thousands < suffixes.size()) return suffixes[thousands];
    // The pair counts in base 26: 96 zeroes are 32 thousands, less 5 named suffixes gives 27,
    // hence "bb".
    const size_t pair = thousands - suffixes.size();
    return {alphabet[pair / alphabet.size()], alphabet[pair % alphabet.size()]};
}

}
