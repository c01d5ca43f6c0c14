#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The signs of the settings and of the player's profile. All are square.
struct SettingsArt {
    enum class Sign { Music, Sound, Vibration };

    static Own<Picture> toggle(Sign sign, bool on); // A round button: green, or grey and struck through.
    static Own<Picture> pencilBadge();
    static Own<Picture> heart();
};

}
