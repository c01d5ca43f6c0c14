/*
 * Merges the JSON text into a record first, then lets the function, if there is one, change the
 * result as an ApiPlayer.
 */
#include "kit/player_description.h"

namespace quarrytide {

namespace {
// The record is a handle whose content is shared, so changes made here reach the caller's.
void mergeInto(JSONObject record, const JSONObject& changes)
{
    for (const auto& [key, value] : changes.root()) {
        const JSONObject known = value.isObject() ? record.getObject(key.string()) : nullptr;
        if (known)
            mergeInto(known, value.toObject());
        else
            record.set(key.string(), value);
    }
}
}

PlayerDescription::PlayerDescription(const char* json)
    : json(json)
{
}

PlayerDescription::PlayerDescription(const std::string& json)
    : json(json)
{
}

JSONObject PlayerDescription::appliedTo(JSONObject record) const
{
    mergeInto(record, JSONType::parse(json).toObject());
    if (!change) return record;
    auto player = record.read<ApiPlayer>();
    change(player);
    return player.toJSON();
}

}
