#pragma once

#include "engine/device/device_service.h"

#include <map>

namespace quarrytide {

enum class AdKind { RewardedVideo, Interstitial };

// Advertisements. The stand-in is set up at once and never has one.
class Ads : public DeviceService<Ads> {
public:
    virtual Task<> setUp(std::string configuration);
    virtual void load(AdKind kind);
    virtual bool isAvailable(AdKind kind);
    // True when the player has seen it to its end. A click on it is told while it runs.
    virtual Task<bool> show(AdKind kind, std::function<void()> clicked);
    virtual void showDebugScreen();

    bool available = false;
    bool watched = true;
    bool clicks = false;
    std::map<std::string, std::string> abTestValues; // of the service's own tests
};

}
