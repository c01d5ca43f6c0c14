/*
 * Keeps the latest events from the backend by type, with their start dates converted to local
 * time. An update replaces the whole set, so an event that is absent from the new list is no
 * longer active.
 */
#include "backend/spare/backend_events_manager.h"

#include "engine/core/log.h"

namespace quarrytide {

void BackendEventData::convertToLocalTime(int64_t serverTime, int64_t localTime)
{
    // A second conversion would shift the date again. The flag is part of the JSON, so a converted
    // event that is written and read back stays as it is.
    if (isLocalTime) return;
    isLocalTime = true;
    startDate = convertTime(startDate, serverTime, localTime);
}

void BackendEventData::fields(Fields& f)
{
    f("id", id, ifPositive);
    f("type", type);
    f("startDate", startDate, ifPositive);
    f("duration", duration, ifPositive);
    if (!f.isReading() || f.json().hasKey("data")) f("data", data, ifSet);
    f("localTime", isLocalTime);
}

void BackendEventsManager::updateActiveEvents(
    const std::vector<BackendEventData>& events, int64_t serverTime, int64_t localTime)
{
    OrderedMap<std::string, BackendEventData> active;
    for (BackendEventData event : events) {
        if (event.type.empty()) {
            logWarning("BackendEventData has no type");
            continue;
        }
        event.convertToLocalTime(serverTime, localTime);
        // Of two events with one type, the later one stays.
        active.set(event.type, event);
    }
    activeEvents = std::move(active);
}

std::vector<std::string> BackendEventsManager::getActiveEventsTypes() const
{
    std::vector<std::string> types;
    for (const auto& [type, event] : activeEvents) types.push_back(type);
    return types;
}

}
