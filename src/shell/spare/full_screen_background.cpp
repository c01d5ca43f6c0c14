/*
 * Scales a picture until it covers the screen and puts it on the background sprite. The size is
 * compared each frame.
 */
#include "shell/spare/full_screen_background.h"

#include "engine/core/numbers.h"
#include "engine/draw/picture.h"
#include "engine/ui/sprite.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>

namespace quarrytide {

void FullScreenBackground::refresh()
{
    const Vector2 screen{UiScreen::width(), UiScreen::height};
    // Without a background the size isn't remembered, so one that is set later still gets fitted.
    if (!background || screen == lastScreenSize) return;
    setBackground(background->picture);
    lastScreenSize = screen;
}

void FullScreenBackground::setBackground(const Own<Picture>& sprite)
{
    if (!background || !sprite) return;
    // The larger ratio wins: 1000 x 500 on a screen of 1200 x 800 gives max(1.6, 1.2) = 1.6, hence
    // 1600 x 800.
    const float pixelSize = std::max(UiScreen::height / sprite->size().y, UiScreen::width() / sprite->size().x);
    const Vector2 covering = sprite->size() * pixelSize;
    background->setSize(roundToInt(covering.x), roundToInt(covering.y));
    background->picture = sprite;
}

}
