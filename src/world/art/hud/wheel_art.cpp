/*
 * Paints the fortune wheel in three separate pictures, so that the disc can move under a rim and a
 * pointer that don't. Each is registered in Art on first use and found by name afterwards. The
 * disc and the rim place sectors, pegs and bulbs through onWheel(), and both take their radii from
 * DISC, so the rim stays over the disc's edge.
 */
#include "world/art/hud/wheel_art.h"

#include "engine/draw/art.h"
#include "engine/draw/painter.h"

#include <cmath>
#include <numbers>

namespace quarrytide {

namespace {
// Clockwise from the top. The first is the left neighbour of the border there.
constexpr unsigned wheelSectorColors[] = {
    0x4fb4f0, 0xff8a5c, 0x84d04c, 0xb07cf0, 0x3fd0c0, 0xffcc33, 0xf06c9c, 0x6c8cf4};

Own<Picture> wheelPicture(const std::string& name, Vector2 size, const Picture::Paint& paint)
{
    const std::string key = "Wheel " + name;
    if (!Art::find(key)) Art::add(key, size, paint);
    return Art::find(key);
}

// The angle counts clockwise from the top.
Vector2 onWheel(Vector2 centre, float radius, float degrees)
{
    // Sine gives x and cosine gives y, which puts 0 degrees at the top: 90 degrees lies at
    // (radius, 0) from the centre, to the right.
    const float radians = degrees * std::numbers::pi_v<float> / 180;
    return centre + Vector2{std::sin(radians), std::cos(radians)} * radius;
}
}

Own<Picture> WheelArt::disc()
{
    return wheelPicture("disc", {DISC, DISC}, [](Painter& painter) {
        const Vector2 centre = painter.size() / 2;
        const Shape whole = Shape::disc(centre, DISC / 2);
        // The first sector runs from -45 to 0, so a border, not a sector's middle, is at the top.
        // Eight steps of 45 degrees close the circle.
        for (float from = -45; const unsigned color : wheelSectorColors) {
            // The triangles must reach beyond the disc so that cutting them with it gives a round
            // edge. At 369.6, the middle of a triangle's outer side is still about 341 from the
            // centre, more than the radius of 330.
            const float reach = 0.56f * DISC;
            painter.fill(
                Shape::polygon({centre, onWheel(centre, reach, from), onWheel(centre, reach, from + 45)}) & whole,
                Color::hex(color));
            from += 45;
        }
        painter.fill(whole, Paint::radialFrom(Color::hex(0xffffff, 0.62f), Color::hex(0xffffff, 0)));
        // The borders come after all sectors and the sheen, to cover the seams, and each peg after
        // its own border line.
        for (float border = 0; border < 360; border += 45) {
            painter.fill(Shape::line(centre, onWheel(centre, DISC / 2 - 6, border), 8), Color::hex(0xfffaf0));
            const Vector2 peg = onWheel(centre, DISC / 2 - 34, border);
            painter.fill(Shape::disc(peg, 12), Color::hex(0x9a6436));
            painter.fill(Shape::disc(peg, 9), Paint::radialFrom(Color::hex(0xfff6c8), Color::hex(0xf5b82b)));
        }
    });
}

Own<Picture> WheelArt::rim()
{
    return wheelPicture("rim", {RIM, RIM}, [](Painter& painter) {
        const Vector2 centre = painter.size() / 2;
        const float radius = DISC / 2 + 6;
        const Shape ring = Shape::ring(centre, radius + 22, 44);
        painter.shadow(ring, Color::hex(0x40220c, 0.45f), 6, {0, -4});
        painter.fill(ring, {Color::hex(0xffe27a), Color::hex(0xe0922a)});
        painter.fill(ring.grown(-7), {Color::hex(0xd8483a), Color::hex(0xa82a2c)});
        // 24 bulbs, 15 degrees apart. The start at 7.5 leaves the top free, with a bulb on either
        // side of it.
        for (float degrees = 7.5f; degrees < 360; degrees += 15) {
            const Shape bulb = Shape::disc(onWheel(centre, radius, degrees), 8);
            painter.shadow(bulb.grown(2), Color::hex(0xffe9a0, 0.8f), 4);
            painter.fill(bulb, Paint::radialFrom(Color::hex(0xffffff), Color::hex(0xffe27a)));
        }
    });
}

Own<Picture> WheelArt::pointer()
{
    return wheelPicture("pointer", {90, 200}, [](Painter& painter) {
        // The disc lies on the picture's centre, (45, 100), and the tip at y = 26, so turning the
        // picture around its centre swings the tip.
        const Shape drop = Shape::disc({45, 100}, 31) | Shape::polygon({{21, 88}, {45, 26}, {69, 88}}, 4);
        painter.shadow(drop.grown(4), Color::hex(0x40220c, 0.5f), 4, {0, -4});
        painter.fill(drop.grown(4), Color::hex(0x8a5420));
        painter.fill(drop, {Color::hex(0xfff0a0), Color::hex(0xf5a82b)});
        painter.fill(Shape::disc({45, 100}, 13), {Color::hex(0xf06c5c), Color::hex(0xb82a2c)});
    });
}

}
