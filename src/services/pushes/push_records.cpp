/*
 * Reads the payload that a notification brings back and finds the record that holds the device ids
 * of one category.
 */
#include "services/pushes/push_records.h"

#include <algorithm>

namespace quarrytide {

std::optional<PushPayload> PushPayload::readPayload(const std::string& text)
{
    if (text.empty()) return {};
    const JSONObject json(text);
    if (!json.hasKey("category") || !json.hasKey("variant")) return {};
    return json.read<PushPayload>();
}

OfflinePushScheduledPush& OfflinePushStorage::getOrCreate(const PushId& pushId)
{
    const auto known = std::ranges::find(pushes, pushId.pushCategory, &OfflinePushScheduledPush::pushCategory);
    if (known != pushes.end()) return *known;
    // The reference points into the vector: adding another category may move the records, so don't
    // keep it across calls.
    pushes.emplace_back().pushCategory = pushId.pushCategory;
    return pushes.back();
}

}
