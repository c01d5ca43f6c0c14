#pragma once

#include "engine/audio/sound.h"

#include <algorithm>
#include <atomic>
#include <span>

namespace quarrytide {

// The volume of a voice. It glides to each new value, since ears hear a jump as a crackle. The game sets it, and the
// device's own thread applies it.
class Fader {
public:
    void begin(float volume) { wanted = reached = volume; }
    void glideTo(float volume) { wanted = volume; }
    void apply(std::span<int16_t> samples)
    {
        for (int16_t& sample : samples) {
            reached += std::clamp(wanted - reached, -steepest, steepest);
            sample = static_cast<int16_t>(static_cast<float>(sample) * reached);
        }
    }

private:
    static constexpr float steepest = 20.0f / (2 * Sound::rate); // from silence to full volume in 50 ms
    std::atomic<float> wanted = 1;
    float reached = 1;
};

}
