/*
 * Composes the iron models: loads of ore in containers, a smithy, striped crags and a mountain
 * with a lifting tower. Loads and crags are the shared pieces, drawn from a foot and a few
 * measures, so the same code serves pails, scenes and the mine. The exported functions give
 * pointers to the scenes to a look and build it for a level. One teal colour ties the painted
 * metal together, from the pail to the mine's look.
 */
#include "world/art/kit/props.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Iron is smelted at a small forge and is found as dark crags with rusty veins. Its mine has a winding tower.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr unsigned smithTeal = 0x20b0a0;
constexpr Stuff ironOre{0x747ca0, Grain::Rock, 0.7f, 2}, brightNugget{0xc8d4ec, Grain::Facets, 1, 1.3f},
    moltenIron{.rgb = 0xff9428, .glow = 1};

// Three larger stones are pushed into a bed of lumps, about a third of a turn apart. The middle
// one is copper and the others bright, and the index doubles as the rock's seed so that their
// forms differ.
void oreLoad(Model& m, Vector3 foot, float radius)
{
    lumps(m, foot, radius, 7, ironOre);
    for (int i = 0; i < 3; ++i)
        m.rock(foot + around(0.12f + 0.33f * i, radius * 0.45f, radius * 0.5f), Vector3{1, 1, 1} * (radius * 0.58f), i,
            i == 1 ? copper.grained(Grain::Rock) : brightNugget);
}

void orePail(Model& m)
{
    pail(m, lacquer(smithTeal));
    oreLoad(m, {0, 26, 0}, 18);
}

void oreBarrow(Model& m)
{
    m.placed({-3, 0, 2}, 1, 58, [&] {
        barrow(m, lacquer(smithTeal));
        for (const float x : {-10.0f, 7.0f}) oreLoad(m, {x, 35, 0}, 20);
    });
}

void oreCart(Model& m)
{
    for (const float x : {-30.0f, -10.0f, 10.0f, 30.0f}) m.box({x, 0, 0}, {8, 3, 58}, darkTimber);
    for (const float z : {-19.0f, 19.0f}) m.box({0, 3, z}, {82, 3.5f, 4}, silver);
    // Sleepers fill 0 to 3 and rails 3 to 6.5, so a tub placed at 6 sits on the rails without a
    // gap.
    m.placed({0, 6, 0}, 1.12f, 0, [&] {
        tub(m, lacquer(smithTeal), silver);
        for (const float x : {-11.0f, 11.0f}) oreLoad(m, {x, 37, 0}, 19);
    });
}

void anvil(Model& m)
{
    m.rod({}, {0, 14, 0}, 17, 15, bark);
    m.slab({0, 14, 0},
        Shape::polygon({{-25, 22}, {17, 23}, {17, 15}, {7, 12}, {7, 6}, {12, 0}, {-11, 0}, {-5, 6}, {-5, 12}}, 1), 14,
        silver.tinted(0x9ca8c4));
    m.box({2, 38, 0}, {16, 4, 7}, moltenIron);
}

void smelter(Model& m)
{
    m.pyramid({}, {46, 62, 46}, masonry.tinted(0x8c94b0), 0.62f);
    m.box({0, 60, 0}, {35, 7, 35}, lacquer(smithTeal));
    // The melt ends at 67.5, half a unit above the teal collar, so it stays visible inside the
    // collar's edge.
    m.box({0, 61, 0}, {23, 6.5f, 23}, moltenIron);
    fireMouth(m, {0, 0, 21.5f}, {18, 24});
}

void forge(Model& m, int size)
{
    patch(m, {}, 37 + 5.0f * size, {0xb8b0b4});
    // The smallest forge has no smelter and leaves here, because the code below would add a second
    // load and a second anvil.
    if (size == Small) {
        oreLoad(m, {18, 2, -16}, 19);
        return put(m, &anvil, {-6, 2, 8}, 1.15f, 25);
    }
    put(m, &smelter, {-14, 2, -12}, size == Big ? 1.25f : 0.95f);
    // At scale 1.25 the smelter's top lies at about 86, so the smoke at 88 starts just above it.
    if (size == Big) smoke(m, {-14, 88, -12}, 9);
    oreLoad(m, {26, 2, -14}, 13 + 3.0f * size);
    put(m, &anvil, {22, 2, 22}, 0.8f, 25);
}

// Veins are painted on the rock from the front, so they must follow it before another solid is
// added. For a foot at the origin and 100 by 100, the first runs from (-100, -15) to (100, 75):
// far beyond the rock, so it crosses the whole face. The crystals root at a half and a quarter of
// the height.
void crag(Model& m, Vector3 foot, float width, float height, int seed)
{
    m.rock(foot, {width, height, width}, seed, ironOre.tinted(0x747ca4));
    for (const float share : {0.3f, 0.62f}) {
        const Vector2 middle{foot.x, foot.y + height * share}, half{width, width * 0.45f};
        m.paint(Shape::line(middle - half, middle + half, 2 + width * 0.05f), 0xd88048);
    }
    for (int i = 0; i < 2; ++i) {
        const Vector3 root = foot + around(0.02f + 0.2f * i, width * 0.2f, height * (0.5f - 0.25f * i));
        m.crystal(root, root + around(0.02f + 0.2f * i, width * 0.34f, width * 0.26f), width * 0.11f, brightNugget);
    }
}

void oreCrags(Model& m, int size)
{
    crag(m, {-6, 0, -6}, 58 + 4.0f * size, 60 + 21.0f * size, 3);
    if (size >= Medium) crag(m, {22, 0, -12}, 40, 28 + 14.0f * size, 8);
    if (size >= Big) crag(m, {-20, 0, 20}, 40, 22 + 13.0f * size, 12);
    lumps(m, {20, 0, 22}, 12 + 3.0f * size, 3, ironOre);
}

void windingTower(Model& m)
{
    const Stuff steel = lacquer(smithTeal);
    // Gives the point on a leg at a share of its height, moving in from radius 30 to 14 while
    // rising to 130. The eighth of a turn puts the legs on the diagonals. Corner 4 is a full turn
    // past corner 0, so the last brace closes the ring without a modulo.
    const auto leg = [](int corner, float share) {
        return around(corner / 4.0f + 0.125f, 30 - 14 * share, 130 * share);
    };
    for (int i = 0; i < 4; ++i) {
        m.rod(leg(i, 0), leg(i, 1), 3.4f, steel);
        for (int floor = 0; floor < 3; ++floor) {
            // A diagonal climbs one floor to the next leg and the bar below it closes that floor,
            // at about 43, 87 and 130.
            m.rod(leg(i, floor / 3.0f), leg(i + 1, (floor + 1) / 3.0f), 2, steel);
            m.rod(leg(i, (floor + 1) / 3.0f), leg(i + 1, (floor + 1) / 3.0f), 2.4f, steel);
        }
    }
    m.box({0, 128, 0}, {36, 5, 36}, iron);
    m.placed({0, 152, 0}, 1, 20, [&] { spokedWheel(m, {}, 23, 3.4f, lacquer(Tint::red), silver); });
    // The bearing rises from 132 to 154, which brings it past the wheel's hub at 152.
    m.pyramid({0, 132, 0}, {18, 22, 12}, steel, 0.3f);
}

void ironMountain(Model& m)
{
    crag(m, {-28, 0, -30}, 116, 156, 3);
    crag(m, {-64, 0, 10}, 52, 72, 12);
    crag(m, {22, 0, -8}, 52, 56, 5);
    // The tower stands on the ground beside the crags, so changing their heights does not move it.
    put(m, &windingTower, {52, 0, -50});
}

void girderPortal(Model& m)
{
    const Stuff steel = lacquer(smithTeal);
    m.box({0, 0, -20}, {46, 52, 42}, soot);
    m.box({0, 50, -21}, {60, 7, 42}, iron.grained(Grain::Staves));
    m.mirrored([&] {
        m.box({26, 0, -20}, {6, 52, 40}, iron.grained(Grain::Staves));
        m.box({27, 0, 1}, {11, 54, 8}, steel);
        // The rivets are painted within the mirrored group, right after the post, so both posts
        // get them. The crossbeam is centred and paints its own five, from x -28 to 28.
        for (const float y : {8.0f, 22.0f, 36.0f}) m.paint(Shape::disc({27, y}, 1.8f), Tint::white);
    });
    m.box({0, 49, 1}, {72, 12, 10}, steel);
    for (int i = -2; i <= 2; ++i) m.paint(Shape::disc({14.0f * i, 55}, 1.8f), Tint::white);
}

void oreCargo(Model& m)
{
    for (const float x : {-9.0f, 9.0f}) oreLoad(m, {x, 0, 0}, 17);
}
}

void ironSource(Model& m, int level)
{
    SourceLook{{&orePail, &oreBarrow, &oreCart}, &forge, &oreCrags, &weeds}.build(m, level);
}

void ironMine(Model& m, int level)
{
    MineLook{&ironMountain, &girderPortal, &oreCargo, smithTeal, 0xb8b0b4}.build(m, level);
}

}
