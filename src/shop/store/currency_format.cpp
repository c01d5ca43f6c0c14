/*
 * Turns a price, given as a decimal string with a currency code, into text for the player.
 * format() looks up the currency's symbol, the side it stands on and whether decimals are shown,
 * has the digits rounded to match, and joins the two. An amount of zero becomes the translated
 * word for free instead.
 */
#include "shop/store/currency_format.h"

#include "data/translations/translation.h"
#include "engine/core/log.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct CurrencyRow {
    std::string_view code, symbol;
    bool pre;
    bool nodecimal = false;
};
// Names for the two flags, so that the rows below read as words.
constexpr bool before = true, after = false, whole = true;

// clang-format off
constexpr CurrencyRow currencyRows[] = {
    {"USD", "$", before},        {"SGD", "S$", before},       {"RON", "LEU", after},       {"EUR", "€", before},
    {"TRY", "₺", before},        {"SEK", "kr", after},        {"ZAR", "R", before},        {"BHD", "BD", before},
    {"HKD", "HK$", before},      {"CHF", "Fr.", after},       {"NIO", "C$", before},       {"JPY", "¥", before, whole},
    {"ISK", "kr;", after},       {"TWD", "NT$", before},      {"NZD", "NZ$", before},      {"CZK", "Kč", before},
    {"AUD", "A$", before},       {"THB", "฿", before},        {"BOB", "Bs", before},       {"BRL", "B$", before},
    {"MXN", "Mex$", before},     {"ILS", "₪", before},        {"JOD", "JD", after},        {"HNL", "L", before},
    {"MOP", "MOP$", before},     {"COP", "$", before},        {"UYU", "$U", before},       {"CRC", "₡", before},
    {"DKK", "kr", after},        {"QAR", "QR", after},        {"PYG", "₲", before, whole}, {"EGP", "E£", before},
    {"CAD", "C$", before},       {"LVL", "Ls", before},       {"INR", "₹", before},        {"LTL", "Lt;", after},
    {"KRW", "₩", before, whole}, {"GTQ", "Q", before},        {"AED", "AED", after},       {"VEF", "Bs.F.", before},
    {"SAR", "SR", after},        {"NOK", "kr", after},        {"UAH", "грн.", after},      {"DOP", "RD$", before},
    {"CNY", "¥", before},        {"BGN", "lev", after},       {"ARS", "$", before},        {"PLN", "zł", after},
    {"GBP", "£", before},        {"PEN", "S/.", after},       {"PHP", "PhP", after},       {"VND", "₫", after, whole},
    {"RUB", "pyб", after},       {"RSD", "RSD", after},       {"HUF", "Ft", after, whole}, {"MYR", "RM", before},
    {"CLP", "$", before, whole}, {"HRK", "kn", after},        {"IDR", "Rp", before},
};
// clang-format on

// Adds one unit of the last place to a decimal number.
std::string incremented(std::string number)
{
    // Goes from the last digit to the left and carries past nines: in 1.99 both nines turn to 0,
    // then the 1 becomes 2 and ends the loop with 2.00.
    for (auto digit = number.rbegin(); digit != number.rend(); ++digit) {
        if (*digit == '.') continue;
        // A carry that reaches the sign goes in behind it: -9.99 is -0.00 by now and becomes
        // -10.00.
        if (*digit == '-') return number.insert(1, "1");
        *digit = *digit == '9' ? '0' : static_cast<char>(*digit + 1);
        if (*digit != '0') return number;
    }
    // All digits were nines: 9.99 is 0.00 by now and becomes 10.00.
    return '1' + number;
}

// Works on the digits, because a binary number neither holds an exact half nor keeps trailing zeros.
std::string roundedHalfEven(const std::string& amount, size_t decimals)
{
    const size_t point = amount.find('.');
    // An amount that has no more decimals than wanted is returned unpadded, so 4.9 stays 4.9. Past
    // this check at least one digit is dropped, which dropped[0] below needs.
    if (point == std::string::npos || point == 0 || amount.size() - point - 1 <= decimals) return amount;
    // With no decimals the point goes too, so that kept ends in a digit either way.
    const std::string kept = amount.substr(0, decimals == 0 ? point : point + 1 + decimals);
    const std::string_view dropped = std::string_view(amount).substr(point + 1 + decimals);
    const bool isHalf = dropped[0] == '5' && dropped.find_first_not_of('0', 1) == std::string_view::npos;
    // An exact half goes to the even digit: 1.125 gives 1.12 and 1.135 gives 1.14. With 1.1251 it
    // is more than a half, which gives 1.13.
    const bool roundsUp = isHalf ? (kept.back() - '0') % 2 == 1 : dropped[0] >= '5';
    return roundsUp ? incremented(kept) : kept;
}
}

CurrencyFormat::CurrencyInfo CurrencyFormat::getInfo(const std::string& code)
{
    const auto row = std::ranges::find(currencyRows, code, &CurrencyRow::code);
    // An unknown code stands in as its own symbol, with the defaults of CurrencyInfo for the rest.
    if (row == std::end(currencyRows)) return {code};
    return {std::string(row->symbol), row->pre, row->nodecimal};
}

std::string CurrencyFormat::format(const InAppPrice& price)
{
    if (price.amountAsFloat() == 0) return Translation::_("Free");
    if (price.currency.empty()) logException("Missing curreny code. Price:" + price.amount);
    // A price without a currency is logged above and then shown in US dollars.
    const CurrencyInfo info = getInfo(price.currency.empty() ? "USD" : price.currency);
    // For example, 4.990 in USD gives $4.99, and 120.50 in JPY gives ¥120, as the half goes to the
    // even 0.
    const std::string number = roundedHalfEven(price.amount, info.nodecimal ? 0 : 2);
    return info.pre ? info.symbol + number : number + info.symbol;
}

std::string InAppPrice::ToString() const
{
    return CurrencyFormat::format(*this);
}

}
