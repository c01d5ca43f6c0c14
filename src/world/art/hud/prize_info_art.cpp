/*
 * Paints a bubble and the tip that hangs from it, once each, and finds them by name from then on.
 * The two share their colours and rim widths, so they look like one piece.
 */
#include "world/art/hud/prize_info_art.h"

#include "engine/draw/art.h"
#include "engine/draw/painter.h"

namespace quarrytide {

Own<Picture> PrizeInfoArt::bubble()
{
    constexpr auto name = "prize info/bubble";
    if (!Art::find(name))
        Art::addResizing(name, {140, 140}, [](Painter& painter) {
            const Shape sheet = Shape::box({4, 7, painter.size().x - 8, painter.size().y - 9}, 28);
            painter.shadow(sheet, Color::hex(0x4a2a10, 0.55f), 4, {0, -3});
            painter.fill(sheet, Color::hex(0x7a4a22));
            painter.fill(sheet.grown(-2), Color::hex(0xdc9c54));
            painter.fill(sheet.grown(-6), {Color::hex(0xfffef8), Color::hex(0xffeecc)});
        });
    return Art::find(name);
}

Own<Picture> PrizeInfoArt::tip()
{
    constexpr auto name = "prize info/tip";
    if (!Art::find(name))
        Art::add(name, {56, 44}, [](Painter& painter) {
            // The triangle's base lies at 56, above the picture's height of 44, so only its sides
            // and its point at the bottom are seen.
            const Shape point = Shape::polygon({{-10, 56}, {28, 5}, {66, 56}}, 3);
            // Each inner layer is cut 4 higher than the one around it, so the cream ends on top
            // and opens into the bubble.
            const auto below = [](float height) { return Shape::box({0, 0, 56, height}); };
            painter.fill(point & below(34), Color::hex(0x7a4a22));
            painter.fill(point.grown(-2) & below(38), Color::hex(0xdc9c54));
            painter.fill(point.grown(-6) & below(42), Color::hex(0xffeecc));
        });
    return Art::find(name);
}

}
