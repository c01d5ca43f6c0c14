/*
 * Builds the bonus worker's models: a spanner for levels 0 to 3 and, for level 4, a robot that
 * holds the plainest spanner. The spanner is one flat outline, changed by level before it is made
 * solid, with a grip laid over it afterwards. bonusWorker must send level 4 away first, because
 * the spanner's table of metals ends at 3.
 */
#include "world/art/families/families.h"
#include "world/art/kit/doll.h"
#include "world/art/kit/props.h"

#include <array>

namespace quarrytide::toy {

namespace {
// It lies along y around its centre and is 76 long. Each level adds a part.
void spanner(Model& m, int level)
{
    const Stuff metal = std::array{Stuff{0xb0c4e8, Grain::Plain, 0.8f}, silver, silver, gold}[level];
    const Shape jaw = Shape::disc({0, 24}, 17) - Shape::box({-6, 21, 12, 24}, 3).turned(14, {0, 24});
    Shape outline = jaw | Shape::line({0, 14}, {0, -28}, 13);
    if (level == 1) outline = outline - Shape::disc({0, -30}, 2.6f);
    if (level == 2) outline = (outline | Shape::disc({0, -29}, 12)) - Shape::star({0, -29}, 7, 6, 6);
    // Half a turn about y = -3 takes the jaw's centre from 24 to -30, which gives a second jaw at
    // the other end.
    if (level == 3) outline = outline | jaw.turned(180, {0, -3});
    m.slab({}, outline, 7, metal);
    // Level 0 has no grip and must leave here, since the grip's colours are indexed by level - 1.
    if (level == 0) return;
    m.softBox({0, level == 1 ? -24.0f : -15.0f, 0}, {17, level == 1 ? 30.0f : 24.0f, 11}, 4,
        lacquer(std::array{Tint::sky, Tint::orange, Tint::red}[level - 1]));
    if (level == 3) star(m, {0, -3, 6}, 6.5f);
}

void robot(Model& m)
{
    const Stuff shell = lacquer(0xdce8f8);
    m.mirrored([&] {
        m.softBox({11, 0, 2}, {15, 10, 24}, 4, iron);
        m.drum({11, 8, 0}, 4, 12, silver);
        m.ball({21, 45, 0}, 6.5f, iron);
        m.curve({21, 45, 0}, {34, 38, 0}, {31, 30, 12}, 3.4f, 3.4f, silver);
        m.ball({31, 30, 13}, 6, lacquer(Tint::orange));
        m.rod({22, 70, 0}, {28, 70, 0}, 7, lacquer(Tint::orange));
    });
    m.softBox({0, 17, 0}, {38, 36, 28}, 9, lacquer(Tint::orange));
    m.band(23, 28, Tint::cream);
    m.tilted({0, 54, 0}, {1, 0, 0}, -14, [&] {
        m.softBox({}, {48, 36, 38}, 11, shell);
        m.paint(Shape::box({-18, 6, 36, 22}, 8), 0x24305c);
        m.mirrored([&] { m.paint(Shape::line({8.5f, 18}, {8.5f, 21}, 6), 0x6cf4ff); });
        m.paint(Shape::disc({0, 14}, 5) - Shape::disc({0, 17}, 6), 0x6cf4ff);
        m.tilted({0, 34, -5}, {1, 0, 0}, -10, [&] { hardHat(m); });
    });
    // The robot's mirrored hand is at {-31, 30, 13}, 12 below the spanner's middle, and so closes
    // around the handle.
    m.placed({-32, 42, 15}, 0.62f, 0, [&] { m.tilted({}, {0, 0, 1}, 14, [&] { spanner(m, 0); }); });
}
}

void bonusWorker(Model& m, int level)
{
    if (level == 4) return m.placed({}, 1.05f, 32, [&] { robot(m); });
    facingPlayer(
        m, {4, 0, 4}, 0.84f + 0.14f * level, [&] { m.tilted({0, 31, 0}, {0, 0, 1}, -42, [&] { spanner(m, level); }); });
}

}
