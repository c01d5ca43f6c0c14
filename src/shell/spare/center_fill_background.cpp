/*
 * Sets the sprite's height to the root's active height, or to more where the picture would be too
 * narrow for the screen.
 */
#include "shell/spare/center_fill_background.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/draw/picture.h"
#include "engine/ui/sprite.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>

namespace quarrytide {

void CenterFillBackground::refresh()
{
    constexpr int overlap = 10; // The picture reaches a little beyond the screen, so that no edge shows.
    if (!background || !root || !background->picture) return logError("An attribute was not set");

    float height = root->activeHeight();
    const float width = height * UiScreen::width() / UiScreen::height + overlap;
    // With an active height of 1000 and a screen twice as wide as high, the width needed is 2010.
    // A narrower sprite of aspect 1.5 gets 2010 / 1.5 = 1340, and 1350 with the overlap.
    if (width > static_cast<float>(background->width)) height = std::max(width / background->picture->aspect(), height);
    background->height = roundToInt(height) + overlap;
}

}
