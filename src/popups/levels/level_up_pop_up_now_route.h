#pragma once

#include "popups/levels/level_up_pop_up.h"

namespace quarrytide {

// Shows a new level before any other flow of the scene.
struct LevelUpPopUpNowRoute {
    static void startRoute(LevelUpPopUp::Params args);
};

}
