/*
 * Draws an emoji with a white rim as a picture, once for each glyph.
 */
#include "shell/layouts/price_sign.h"

#include "engine/draw/art.h"
#include "engine/draw/painter.h"

namespace quarrytide {

Own<Picture> priceSign(const std::string& glyph)
{
    const std::string name = "price sign " + glyph;
    // The name contains the glyph, so later calls find the picture and skip the drawing.
    if (!Art::find(name))
        Art::add(name, {128, 128}, [glyph](Painter& painter) {
            painter.emoji(glyph, {8, 8, 112, 112}, {.edge = Color::hex(0xffffff), .edgeWidth = 6});
        });
    return Art::get(name);
}

}
