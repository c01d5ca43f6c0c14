#pragma once

#include "data/json/json.h"

#include <initializer_list>
#include <variant>

namespace quarrytide {

// What goes with an analytics event: named values, in the order in which their names were first set. Their names and
// order are a contract with whoever reads the events. A truth value travels as 1 or 0.
class StatisticsParameters {
public:
    using Value = std::variant<int32_t, std::string>;

    StatisticsParameters() = default;
    StatisticsParameters(std::initializer_list<std::pair<std::string, Value>> values)
        : values(values)
    {
    }

    std::optional<Value> accumulatedValue; // for services that sum one up over all events

    void setInt(std::string_view key, int32_t value) { setKey(key, value); }
    void setString(std::string_view key, std::string value) { setKey(key, std::move(value)); }
    void setBool(std::string_view key, bool value) { setKey(key, int32_t{value}); }
    void setKey(std::string_view key, Value value) { values.set(std::string(key), std::move(value)); }

    const OrderedMap<std::string, Value>& getValues() const { return values; }
    StatisticsParameters clone() const; // without the accumulated value
    JSONArray toJsonArray() const; // of {"key", "type", "value"}
    static std::string convertToString(const StatisticsParameters* parameters); // "NONE" without any

private:
    OrderedMap<std::string, Value> values;
};

struct StatisticsParametersExtension {
    // Sets each value of one list on the other.
    static void appendTo(const StatisticsParameters* me, StatisticsParameters& other);
    static OrderedMap<std::string, std::string> toStringDictionary(const StatisticsParameters* parameters);
    static std::string toText(const StatisticsParameters::Value& value); // numbers in decimal
};

}
