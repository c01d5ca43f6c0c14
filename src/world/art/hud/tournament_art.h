#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pictures of the tournament's pop-ups. All are square.
struct TournamentArt {
    static Own<Picture> podium(); // The cup on the highest of three steps.
    static Own<Picture> extraHour(); // An hourglass beside the cup.
    static Own<Picture> gift(int rank); // The wrapping of one of the six prizes. The best has the rank 0.
    static Own<Picture> medal(unsigned rgb); // The ground for the number of a place.
};

}
