/*
 * Draws a picture stretched, sliced, tiled or partly filled into the widget's rectangle. draw()
 * picks the picture, fits its place, works out the visible part and mixes the colours. While a new
 * picture is still awaited, the last one that was ready is drawn in its place.
 */
#include "engine/ui/sprite.h"

#include "engine/core/numbers.h"
#include "engine/draw/art.h"

#include <algorithm>

namespace quarrytide {

void Sprite::setPicture(const std::string& name)
{
    picture = Art::get(name);
}

// Gives the visible part as shares of the whole: 0.25 filled from the right is {0.75, 0, 0.25, 1}.
Rect Sprite::shownShare() const
{
    if (type != Type::Filled) return {0, 0, 1, 1};
    const float amount = std::clamp(fillAmount, 0.0f, 1.0f);
    switch (fillFrom) {
    case FillFrom::Left:
        return {0, 0, amount, 1};
    case FillFrom::Right:
        return {1 - amount, 0, amount, 1};
    case FillFrom::Bottom:
        return {0, 0, 1, amount};
    case FillFrom::Top:
        return {0, 1 - amount, 1, amount};
    }
    return {};
}

void Sprite::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    const auto& shown = statePicture ? statePicture : picture;
    if (!shown) return;
    Rect place = rect();
    if (fixedAspect && place.height > 0) {
        const Vector2 centre = place.centre();
        // The largest size of the right proportions that fits: a square picture in a place of 200
        // by 100 becomes 100 by 100, centred.
        const float wide = std::min(place.width, place.height * shown->aspect()), high = wide / shown->aspect();
        place = {centre.x - wide / 2, centre.y - high / 2, wide, high};
    }
    Rect part = shownShare();
    if (type == Type::Filled && shown->fitsAnySize()) { // a bar keeps its round ends
        const float shortest = std::min(place.width, place.height);
        // The place shrinks instead of the picture being cut, but never below its shorter side: 5%
        // of a bar of 200 by 20 would be 10 wide and becomes 20.
        const float wide = std::max(part.width * place.width, shortest),
                    high = std::max(part.height * place.height, shortest);
        // Without this, an empty bar would still show a stub of that least size.
        if (part.width <= 0 || part.height <= 0) return;
        // Filling from the right or the top keeps that edge fixed, so the origin moves instead.
        if (fillFrom == FillFrom::Right) place.x += place.width - wide;
        if (fillFrom == FillFrom::Top) place.y += place.height - high;
        place.width = wide, place.height = high;
        part = {0, 0, 1, 1};
    }
    const PictureMode mode = type == Type::Sliced ? PictureMode::Sliced
        : type == Type::Tiled                     ? PictureMode::Tiled
                                                  : PictureMode::Stretched;
    // The state's colour is multiplied in first, so `colorEffect` works on the mixed colour.
    const Color look = finalColor * stateColor;
    const Drawing drawing{.color = colorEffect ? colorEffect(look) : look,
        .grey = grey,
        .mirroredX = mirroredX,
        .mirroredY = mirroredY,
        .mode = mode,
        .shown = part};
    canvas.draw(*shown, place, toPixels, drawing);
    if (lastShown == shown) return;
    if (!Canvas::isWaitingFor(*shown))
        lastShown = shown;
    else if (lastShown)
        canvas.draw(*lastShown, place, toPixels, drawing);
}

}
