#pragma once

namespace quarrytide {

enum class VibrationType {
    None = 0,
    Selection = 1,
    Success = 2,
    Warning = 3,
    Failure = 4,
    LightImpact = 5,
    MediumImpact = 6,
    HeavyImpact = 7,
    RigidImpact = 8,
    SoftImpact = 9
};

// Short effects that the player feels, unless they are switched off.
struct VibrationsManager {
    static bool vibrationsEnabled();
    static void setVibrationsEnabled(bool enabled); // kept on the device
    // Nothing when the same effect was played less than that many milliseconds ago.
    static void playVibration(VibrationType type, int minDelay = 0);
};

}
