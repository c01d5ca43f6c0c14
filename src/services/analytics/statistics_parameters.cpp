/*
 * Copies, merges and converts event parameters, as typed JSON or as plain text. The conversions
 * rely on a value being either an int32_t or a string, so a new type in Value needs a change in
 * toJsonArray and toText.
 */
#include "services/analytics/statistics_parameters.h"

namespace quarrytide {

StatisticsParameters StatisticsParameters::clone() const
{
    StatisticsParameters copy;
    // Only the named values are taken; the plain copy constructor would bring accumulatedValue
    // along.
    copy.values = values;
    return copy;
}

JSONArray StatisticsParameters::toJsonArray() const
{
    enum Type { Integer = 1, String = 2 };
    JSONArray list;
    for (const auto& [key, value] : values) {
        JSONObject pair;
        pair.set("key", key);
        // A level of 7 becomes type 1 with value 7, and a truth value is also type 1, since
        // setBool stores a number.
        pair.set("type", int32_t{std::holds_alternative<int32_t>(value) ? Integer : String});
        pair.set("value", std::visit([](const auto& known) { return JSONType(known); }, value));
        list.Add(pair);
    }
    return list;
}

std::string StatisticsParameters::convertToString(const StatisticsParameters* parameters)
{
    return parameters ? parameters->toJsonArray().ToString() : "NONE";
}

void StatisticsParametersExtension::appendTo(const StatisticsParameters* me, StatisticsParameters& other)
{
    if (!me) return;
    // On a shared name the value from me replaces the one in other.
    for (const auto& [key, value] : me->getValues()) other.setKey(key, value);
}

OrderedMap<std::string, std::string> StatisticsParametersExtension::toStringDictionary(
    const StatisticsParameters* parameters)
{
    OrderedMap<std::string, std::string> texts;
    if (parameters)
        for (const auto& [key, value] : parameters->getValues()) texts.set(key, toText(value));
    return texts;
}

std::string StatisticsParametersExtension::toText(const StatisticsParameters::Value& value)
{
    const auto* number = std::get_if<int32_t>(&value);
    return number ? std::to_string(*number) : std::get<std::string>(value);
}

}
