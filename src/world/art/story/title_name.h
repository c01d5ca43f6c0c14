#pragma once

#include "engine/draw/painter.h"

namespace quarrytide {

// The game's name as the loading screen shows it.
struct TitleName {
    static constexpr Vector2 size{1470, 360};
    static void paint(Painter& painter);
};

}
