/*
 * Shows the smoothed frame time and the frame rate on the screen. Each frame blends its own length
 * into deltaTime, and the drawing callback that start() registers turns that value into text while
 * the component is active.
 */
#include "shell/spare/fps_display.h"

#include "engine/core/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_frame.h"

#include <fmt/format.h>

namespace quarrytide {

void FPSDisplay::start()
{
    object()->setActive(false);
    UiFrame::drawLast([self = Ref(this)](Canvas& canvas) {
        if (self && self->activeAndEnabled()) self->draw(canvas);
    });
}

void FPSDisplay::everyFrame()
{
    // A tenth of the gap is closed per frame: from 0.016 s, a single frame of 0.116 s moves the
    // value only to 0.026 s.
    deltaTime += (Clock::frameSeconds() - deltaTime) * 0.1f;
}

void FPSDisplay::draw(Canvas& canvas) const
{
    const float height = static_cast<float>(canvas.height()) * 2 / 100;
    TextStyle style;
    style.size = std::round(height);
    style.color = {0, 0, 0.5f, 1};
    style.overflow = Overflow::Line;
    const auto text =
        TextPicture::of(fmt::format("{:.1f} ms ({:.0f} fps)", deltaTime * 1000, 1 / deltaTime), style, {0, 0});
    const Vector2 size = text->picture->size();
    const float left =
        (UiScreen::safe().x - UiScreen::whole().x) * static_cast<float>(canvas.height()) / UiScreen::height;
    canvas.draw(*text->picture, Rect{left, static_cast<float>(canvas.height()) - size.y, size.x, size.y});
}

}
