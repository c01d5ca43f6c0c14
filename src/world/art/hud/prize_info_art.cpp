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

}
