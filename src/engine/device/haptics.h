#pragma once

#include "engine/device/device_service.h"

namespace quarrytide {

enum class HapticEffect {
    None,
    Selection,
    Success,
    Warning,
    Failure,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    RigidImpact,
    SoftImpact
};

// Short effects that the player feels. A desktop has none: they stand in the log.
class Haptics : public DeviceService<Haptics> {
public:
    virtual void play(HapticEffect effect);
};

}
