/*
 * Derives the interface's rectangles from the screen's aspect ratio; the height in units is fixed,
 * so only the width varies.
 */
#include "engine/ui/ui_screen.h"

#include "engine/core/per_run.h"
#include "engine/scene/camera.h"

#include <algorithm>
#include <optional>

namespace quarrytide {

namespace {
PerRun<std::optional<float>> aspectLimit;

Rect centred(float width, float height)
{
    return {-width / 2, -height / 2, width, height};
}
}

float UiScreen::width()
{
    return height * Screen::aspect();
}
Rect UiScreen::whole()
{
    return centred(width(), height);
}

Rect UiScreen::safe()
{
    // With a limit of 2, a screen 400 units wide gets a frame 800 high instead of 1080.
    return centred(width(), *aspectLimit ? std::min(height, width() * **aspectLimit) : height);
}

void UiScreen::limitAspect(float heightPerWidth)
{
    *aspectLimit = heightPerWidth;
}

float UiScreen::unitsPerPixel()
{
    return height / static_cast<float>(Screen::height());
}

}
