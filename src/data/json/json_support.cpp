/*
 * Runs a record's one fields() method in either direction and decides which written values are
 * left out.
 */
#include "data/json/json_support.h"

namespace quarrytide {

JSONObject JSONSupport::toJSON() const
{
    JSONObject json;
    Fields writer = Fields::writing(json);
    const_cast<JSONSupport*>(this)->fields(writer); // a writer changes no field
    return json;
}

void JSONSupport::fromJSON(const JSONObject& json)
{
    Fields reader = Fields::reading(json);
    fields(reader);
}

bool Fields::isWorthWriting(const JSONType& value, Written written)
{
    // Texts, objects and lists count as 1, so the two number rules write them without asking
    // getDouble, which may throw.
    const auto number = [&] { return value.isObject() || value.isArray() || value.isString() ? 1 : value.getDouble(); };
    switch (written) {
    case Written::always:
        return true;
    case Written::ifSet:
        return !value.isNull();
    case Written::ifNotEmpty:
        if (value.isObject()) return value.toObject().Count() > 0;
        if (value.isArray()) return value.toArray().Count() > 0;
        // getString gives nothing for a number or truth value, which differs from any text, so
        // those are written.
        return !value.isNull() && value.getString() != "";
    case Written::ifPositive:
        return number() > 0;
    case Written::ifNotZero:
        return number() != 0;
    }
    return true;
}

}
