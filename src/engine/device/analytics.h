#pragma once

#include "engine/core/ordered_map.h"
#include "engine/device/device_service.h"

#include <cstdint>
#include <functional>
#include <map>
#include <variant>

namespace quarrytide {

using AnalyticsValue = std::variant<int64_t, float, std::string>;
using AnalyticsValues = OrderedMap<std::string, AnalyticsValue>; // their order is part of the event

// Where events for analytics services go, and what a crash report would carry. The stand-in sends nothing anywhere.
class Analytics : public DeviceService<Analytics> {
public:
    struct Event {
        std::string name;
        AnalyticsValues values;
    };
    // Whoever needs the event calls the function, which any thread may do.
    using PackedEvent = std::function<Event()>;
    virtual void sendPacked(const std::string& service, PackedEvent packed);
    void send(const std::string& service, std::string event, AnalyticsValues values);
    virtual void setCrashReportValue(const std::string& key, const std::string& value);

    std::map<std::string, std::string> crashReportValues;
};

}
