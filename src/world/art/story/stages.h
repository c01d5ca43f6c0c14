#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

struct Landscape;

// The places where the story plays. Heroes stand on the left and on the right of them, so each has its subject in the
// middle and little that asks for attention beside it.
struct TownStages {
    static Landscape townInFog();
    static Landscape meadow(); // Its middle is free.
    static Landscape town();
    static Landscape townHall();
    static Landscape hospital();
    static Landscape fireStation();
    static Landscape policeOffice();
    static Landscape library();
    static Landscape workshop();
    static Landscape bakery();
    static Landscape dairy();
    static Landscape field();
    static Landscape road();
};

// The island as it looks to those who come from the sea, for the loading screen. The mayor waits on the pier.
struct TitleStage {
    static constexpr Vector2 size{2520, 1080}; // Narrower screens show its middle.
    static Landscape island();
};

struct TropicalStages {
    static Landscape lagoon();
    static Landscape beach();
    static Landscape bananas();
    static Landscape gorilla();
    static Landscape flamingo();
    static Landscape peacock();
};

}
