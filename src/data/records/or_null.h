#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// f("category", orNull(category)): a text that is written as null while it is empty.
struct OrNull {
    std::string& text;
};
inline OrNull orNull(std::string& text)
{
    return {text};
}
template <>
struct JsonForm<OrNull> {
    static JSONType write(const OrNull& field) { return field.text.empty() ? JSONType() : JSONType(field.text); }
    static void read(const JSONType* json, const OrNull& field) { JsonForm<std::string>::read(json, field.text); }
};

}
