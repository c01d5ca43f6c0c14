#include "shop/records/in_app_price.h"

#include "data/json/json.h"

#include <fmt/format.h>

#include <cstdlib>

namespace quarrytide {

InAppPrice InAppPrice::centBelow(int dollars)
{
    return {fmt::format("{:.2f}", dollars - 0.01)};
}

InAppPrice InAppPrice::fromJSON(const JSONObject& json)
{
    return {fmt::format("{}", json.getFloat("amount")), json.getString("currency").value_or("")};
}

float InAppPrice::amountAsFloat() const
{
    return std::strtof(amount.c_str(), nullptr);
}

// Equal decimals read as the same double, however many zeros they end in.
bool InAppPrice::hasSameAmount(const InAppPrice& other) const
{
    return std::strtod(amount.c_str(), nullptr) == std::strtod(other.amount.c_str(), nullptr);
}

}
