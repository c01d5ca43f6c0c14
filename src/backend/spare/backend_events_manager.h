#pragma once

#include "data/json/json_support.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// An event that the backend defines. Its start counts on the backend's clock until it is converted.
struct BackendEventData : JSONSupport {
    int id = 0;
    std::string type;
    int64_t startDate = 0; // The start and the duration are in milliseconds.
    int64_t duration = 0;
    JSONObject data;
    bool isLocalTime = false;

    // For an event that isn't there: 0 and never active.
    static int getEventId(const BackendEventData* event) { return event ? event->id : 0; }
    static int64_t getEndTime(const BackendEventData* event) { return event ? event->startDate + event->duration : 0; }
    static bool isActive(const BackendEventData* event, int64_t currentTime)
    {
        return event && event->startDate <= currentTime && currentTime < getEndTime(event);
    }
    static int64_t convertTime(int64_t time, int64_t serverTime, int64_t localTime)
    {
        return time == 0 ? 0 : time + localTime - serverTime;
    }
    // Shifts the times to the device's clock. Only the first call counts.
    void convertToLocalTime(int64_t serverTime, int64_t localTime);

    template <class T>
    std::optional<T> extractData() const
    {
        return data ? std::optional(data.read<T>()) : std::nullopt;
    }
    void fields(Fields& f) override;
};

// The events that run now, one of each type. Nothing sends any yet.
class BackendEventsManager : public Singleton<BackendEventsManager> {
public:
    static void relogin() { removeInstance(); }
    void updateActiveEvents(const std::vector<BackendEventData>& events, int64_t serverTime, int64_t localTime);
    void removeAllActiveEvents() { activeEvents.clear(); }
    const BackendEventData* getActiveEventByType(const std::string& type) const { return activeEvents.get(type); }
    std::vector<std::string> getActiveEventsTypes() const;

private:
    OrderedMap<std::string, BackendEventData> activeEvents;
};

}
