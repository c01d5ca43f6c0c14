/*
 * Passes on the API level from the engine's device information.
 */
#pragma once

#include "engine/device/device_info.h"

namespace quarrytide {

struct AndroidDeviceInfo {
    static int androidApiVersion() { return DeviceInfo::current().apiLevel; }
};

}
