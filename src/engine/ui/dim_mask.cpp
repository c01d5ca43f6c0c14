/*
 * Dims the widget's rectangle with one flat fill, or with a picture over the window and up to four
 * bars around it. The window's corners are brought into the mask's own space, then into pixels,
 * where the bars are cut. The rounded frame is painted once and kept until its radius or softness
 * changes.
 */
#include "engine/ui/dim_mask.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
Rect inPixels(const Rect& rect, const Transform2& toPixels)
{
    const Vector2 a = toPixels.apply({rect.x, rect.y}), b = toPixels.apply({rect.x + rect.width, rect.y + rect.height});
    return {a.x, a.y, b.x - a.x, b.y - a.y};
}

// The dark frame around a window that fades in from its edge.
Own<Picture> frameAround(float radius, float softness)
{
    return Picture::resizing("Window of a mask", {100, 100}, [=](Painter& painter) {
        const Shape light = Shape::box(painter.box(), radius).grown(-softness);
        const Rect all = painter.box();
        painter.shadow(Shape::box(all).grown(all.width) - light, Color{}, softness);
    });
}
}

void DimMask::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    if (mode == Mode::Off) return;
    const Rect all = rect();
    if (mode == Mode::Solid || !window) return canvas.fill(inPixels(all, toPixels), finalColor);

    const auto corners = window->worldCorners();
    const Vector2 low = object()->toLocal(corners[0]), high = object()->toLocal(corners[2]);
    const float rim = shape ? 0 : softness;
    // frameAround() insets its light shape by `softness`, so the frame is drawn that much larger
    // on each side and the light shape lands on the window's own edges. A custom shape gets no
    // rim.
    const Rect light{low.x - rim, low.y - rim, high.x - low.x + 2 * rim, high.y - low.y + 2 * rim};
    if (!frame || frameRadius != cornerRadius || frameSoftness != softness) {
        frame = frameAround(cornerRadius + softness, softness);
        frameRadius = cornerRadius, frameSoftness = softness;
    }
    canvas.draw(shape ? *shape : *frame, light, toPixels, {.color = finalColor});
    const Rect outer = inPixels(all, toPixels), inner = inPixels(light, toPixels);
    // Whole pixels, so that the frame and the bars around it meet.
    const float left = std::round(inner.x), bottom = std::round(inner.y);
    // The width is rounded by itself, not the right edge: x 10.4 and width 20.4 give 10 to 30,
    // though 30.8 would round to 31.
    const float right = left + std::round(inner.width), top = bottom + std::round(inner.height);
    const float outerRight = outer.x + outer.width, outerTop = outer.y + outer.height;
    // Skips empty and inverted bars, so a window partly or wholly outside the mask needs no case
    // of its own.
    const auto bar = [&](float x, float y, float toX, float toY) {
        if (toX > x && toY > y) canvas.fill({x, y, toX - x, toY - y}, finalColor);
    };
    // The lower and upper bars take the full width, the side bars just the height between them.
    // Overlapping bars would show as darker stripes, since the colour is usually translucent.
    bar(outer.x, outer.y, outerRight, std::min(bottom, outerTop));
    bar(outer.x, std::max(top, outer.y), outerRight, outerTop);
    bar(outer.x, std::max(bottom, outer.y), std::min(left, outerRight), std::min(top, outerTop));
    bar(std::max(right, outer.x), std::max(bottom, outer.y), outerRight, std::min(top, outerTop));
}

}
