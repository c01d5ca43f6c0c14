#pragma once

#include "engine/draw/pixels.h"

#include <functional>
#include <string>

namespace quarrytide {

// For slow paintings that come out the same whenever the game runs: a part of an island, the model of an item. The game
// just paints them. Tests start it thousands of times, and hand in a keeper that has each painted once for all of them.
// Any thread may ask.
struct FinishedPictures {
    using Paint = std::function<Pixels()>;
    // Names all that the picture depends on, apart from the code and its constant tables. Only a keeper wants to know.
    using Recipe = std::function<std::string()>;
    using Keeper = std::function<Pixels(const std::string& recipe, const Paint& paint)>;

    static Pixels get(const Recipe& recipe, const Paint& paint);
    static Keeper useKeeper(Keeper keeper); // Gives the former one back. Not while a worker paints.
};

}
