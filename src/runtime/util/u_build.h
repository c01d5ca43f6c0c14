#pragma once

#include "engine/core/per_run.h"
#include "engine/device/device_info.h"

#include <optional>
#include <string>

namespace quarrytide {

struct UBuild {
    // Opens the developer console and all that belongs to it; off in the game as players get it.
    static bool isDebugBuild() { return DeviceInfo::current().debugBuild; }
};

// Where a debug build looks for a backend on the developer's machine.
struct LocalServer {
    static inline PerRun<std::optional<std::string>> serverUrl; // none for this machine
    static std::optional<std::string> getServerUrl() { return *serverUrl; }
};

}
