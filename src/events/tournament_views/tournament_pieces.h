#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

class BackwardTimer;

// What the layouts of the tournament's pop-ups share.
struct TournamentPieces {
    static constexpr unsigned COLOR = Palette::violet;

    static Ref<BackwardTimer> addTimer(const Place& place); // Its object is the whole plate.
    static void addStage(const Place& place, const Own<Picture>& picture); // The picture stands in rays on a card.
    static Place group(const Place& place, const std::string& name); // The same room, on an object of its own.
};

}
