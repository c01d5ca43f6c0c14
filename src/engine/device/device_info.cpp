/*
 * Hands out one DeviceInfo, which a function-local holder keeps per run.
 */
#include "engine/device/device_info.h"

#include "engine/core/per_run.h"

namespace quarrytide {

DeviceInfo& DeviceInfo::current()
{
    static PerRun<DeviceInfo> info;
    return *info;
}

}
