#include "services/bridge/native_classes.h"

#include "engine/device/native_bridge.h"

namespace quarrytide {

void addNativeClasses()
{
    // A desktop has neither a watchdog nor a store that could ask for a review.
    NativeBridge::add("com/pemberlo/anrcheck/AnrCheck", "setMessage", [](const std::string&) { });
    NativeBridge::add("com/pemberlo/customengineplayeractivity/ReviewApp", "showNativeAppReview", [] { return false; });
    addNativeAds();
    addNativeAnalytics();
}

}
