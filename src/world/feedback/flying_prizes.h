#pragma once

#include "engine/scene/template.h"

namespace quarrytide {

struct Clip;
enum class Icon;

// How rewards look while they fly.
struct FlyingPrizes {
    static void addTemplates();
    static Template of(Icon icon); // The template of the piece that flies to a counter.

    static Own<const Clip> flightClip(Icon icon); // The icon springs up and glitters, for one flight.
    static Own<const Clip> twinkleClip(); // A small star that turns, for trails.
};

}
