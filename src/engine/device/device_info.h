#pragma once

#include <string>

namespace quarrytide {

// What the game may know of the device. Tests change it as they like.
struct DeviceInfo {
    std::string platform = "Linux";
    std::string language = "en"; // such as "pt" or "pt_BR"; Chinese is "zh", "zh_CN" (simplified) or "zh_TW"
    int apiLevel = 30; // of the device services; local notifications ask for 21
    bool debugBuild = false;

    static DeviceInfo& current();
};

}
