#pragma once

#include "engine/device/analytics.h"
#include "services/analytics/statistics_parameters.h"

#include <memory>

namespace quarrytide {

// Analytics services are far away: what they would receive can be read in events.log, in the game's data folder, one
// line an event. "eventLog" in assets/settings.json switches it off.
class AnalyticsLog final : public Analytics {
public:
    static void start(); // at the start of a run, once the data folder is chosen

    explicit AnalyticsLog(const std::string& path);
    ~AnalyticsLog() override;
    void sendPacked(const std::string& service, PackedEvent packed) override;

    // What a log may show of a value: of ids, keys and tokens the last characters, of names nothing.
    static std::string shown(std::string_view key, std::string value);
    static JSONObject shown(const JSONObject& values);
    static std::string shown(const StatisticsParameters* parameters); // "NONE" without any

private:
    class File;
    void writeSoon();

    const std::shared_ptr<File> file; // Workers write it.
    bool isWriteDue = false;
};

}
