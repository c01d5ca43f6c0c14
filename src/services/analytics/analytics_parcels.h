#pragma once

#include "engine/device/analytics.h"
#include "services/analytics/statistics_parameters.h"
#include "services/bridge/sdk_parcel.h"

namespace quarrytide {

// The arguments of a message.
JSONObject jsonOf(std::initializer_list<std::pair<const char*, JSONType>> values);

// Analytics services with a native class of their own receive each event as a parcel.
struct AnalyticsUtilities {
    static SdkParcel createParcel(
        std::string methodName, const JSONObject& arguments, const StatisticsParameters* additionalParameters);
    static JSONObject convertToJson(const StatisticsParameters* parameters); // None without parameters.
    static void sendParcel(const std::string& className, std::string methodName, const JSONObject& arguments,
        const StatisticsParameters* additionalParameters = nullptr);
    static Analytics::Event eventOf(const SdkParcel& parcel); // The other side: what a parcel says.
};

}
