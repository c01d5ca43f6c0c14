/*
 * Builds the models of the beehive family out of small parts that take a foot and a scale, so that
 * one hive or pot serves several levels. beehive picks by level: single objects up to 3, a box
 * hive that gains a storey with each level from 4 to 6, groups on a meadow for 7 and 8, and the
 * factory for everything else. bee stands outside the anonymous namespace because the beehive
 * chests show it as their sample.
 */
#include "world/art/families/families.h"
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>

namespace quarrytide::toy {

namespace {
constexpr Stuff honey{0xffa818, Grain::Plain, 1.2f}, wax{0xffd858};

Shape hexagon(Vector2 centre, float radius)
{
    // The inner corners of a star with six points fall on the middle of a hexagon's sides when
    // their radius is cos 30° = 0.866 of the outer one, which makes the sides straight.
    return Shape::star(centre, radius, radius * 0.866f, 6);
}

void skep(Model& m, Vector3 foot, float scale)
{
    m.placed(foot, scale, 25, [&] {
        constexpr std::array radii{17.0f, 21.0f, 21.0f, 17.0f, 10.0f};
        // Radius times flattening is 7.5 for each coil, so all are equally thick however wide they
        // are. At a spacing of 8 they overlap.
        for (int i = 0; i < 5; ++i) m.ball({0, 6 + 8.0f * i, 0}, radii[i], wax.tinted(0xf8bc3c), 7.5f / radii[i]);
        m.egg({0, 19, 18.5f}, {5.5f, 6, 3.5f}, soot);
    });
}

// A box hive on legs, 40 wide.
void boxHive(Model& m, Vector3 foot, float scale, int storeys, unsigned roofRgb)
{
    constexpr std::array coats{0xffd040u, 0xfff4dcu};
    m.placed(foot, scale, 0, [&] {
        for (int i = 0; i < 4; ++i) m.box(around(i / 4.0f + 0.125f, 21), {5, 10, 5}, darkTimber);
        m.box({0, 9, 3}, {44, 3, 48}, timber);
        for (int i = 0; i < storeys; ++i) {
            // Storeys are 19 apart but 18.4 high, which leaves a thin seam between them.
            m.box({0, 12 + 19.0f * i, 0}, {41, 18.4f, 41}, {coats[i & 1]});
            m.paint(i == 0 ? Shape::box({-10, 14, 20, 5}, 2.5f) : hexagon({0, 21 + 19.0f * i}, 5),
                i == 0 ? soot.rgb : honey.rgb);
        }
        const Vector3 eaves{0, 12 + 19.0f * storeys, 0};
        m.box(eaves, {45, 4, 45}, plaster);
        m.pyramid(eaves + Vector3{0, 4, 0}, {45, 17, 45}, {roofRgb, Grain::Shingles});
        m.ball(eaves + Vector3{0, 21, 0}, 3, gold);
    });
}

void honeyPot(Model& m, Vector3 foot, float scale)
{
    m.placed(foot, scale, 0, [&] {
        m.lathe({}, smoothed({{8, 0}, {15, 5}, {14, 18}, {9, 22}}), honey);
        m.spot({10, 12, 10}, 6, Tint::cream);
        m.drum({0, 21, 0}, 10, 4.5f, darkTimber);
    });
}

void honeycomb(Model& m)
{
    facingPlayer(m, {4, 0, 4}, 1, [&] {
        for (int i = 0; i < 7; ++i) {
            // Cell 0 is the middle one and the other six surround it. Their distance of 19 is a
            // little less than the 19.7 between opposite sides of a cell, so neighbouring walls
            // join.
            const Vector2 at =
                Vector2{0, 28} + Vector2{std::cos(radians(60 * i)), std::sin(radians(60 * i))} * (i ? 19 : 0);
            m.slab(at, hexagon({}, 11.4f) - hexagon({}, 7.6f), 13, wax.rounded(1.4f));
            m.slab(at, hexagon({}, 9), i % 3 ? 9 : 3, honey);
        }
    });
}

void hiveFrame(Model& m)
{
    facingPlayer(m, {4, 0, 4}, 1, [&] {
        m.box({0, 4, 0}, {60, 48, 4}, wax);
        for (int i = 0; i < 27; ++i) {
            // Rows take six and five cells in turn, so 11 cells make a pair of rows. For i = 17
            // the pair is 1 and the place in it 6, which gives row 3, column 0. The odd rows are
            // shifted by half a cell to fit between the others.
            const int row = i / 11 * 2 + (i % 11 > 5), column = i % 11 - (row & 1) * 6;
            m.paint(hexagon({9.6f * (column - 2.5f + (row & 1) * 0.5f), 11 + 8.4f * row}, 4.4f),
                i % 4 ? 0xf09810 : 0xc06c10);
        }
        m.mirrored([&] { m.box({31, 0, 0}, {6, 54, 9}, timber); });
        m.box({}, {62, 6, 9}, timber);
        m.box({0, 51, 0}, {80, 7, 10}, darkTimber);
    });
}

void unfinishedHive(Model& m)
{
    m.placed({-4, 0, -4}, 1, 0, [&] {
        crate(m, 50, 32);
        for (int i = 0; i < 4; ++i)
            m.box({0, 26, 10.0f * i - 15}, {42, i == 1 ? 32.0f : 10.0f, 5}, i == 1 ? honey : wax);
    });
    m.beam({38, 2, 14}, {24, 40, 10}, 14, 3, timber);
    m.box({0, 0, 34}, {48, 4, 13}, timber);
}

void meadow(Model& m)
{
    m.softBox({0, -4, 0}, {90, 9, 90}, 4, leaf.tinted(0x74c040));
    for (int i = 0; i < 3; ++i) blossom(m, {34 - 30.0f * i, 10, 38}, 6.5f, i & 1 ? Tint::white : Tint::pink);
}

void honeyFactory(Model& m)
{
    m.box({}, {92, 5, 92}, paving);
    m.placed({-8, 5, -8}, 1, 0, [&] {
        house(m, {60, 62, 62}, {0xffd040, Grain::Planks}, Tint::violet);
        signboard(m, {2, 76, 39}, 14, "🍯");
    });
    m.drum({30, 5, -24}, 15, 62, wax.grained(Grain::Staves));
    // The silo's top is at 5 + 62 = 67, so the skep sinks 3 into it and shows no gap.
    skep(m, {30, 64, -24}, 0.85f);
    honeyPot(m, {34, 5, 12}, 0.8f), honeyPot(m, {-26, 5, 36}, 0.66f);
}
}

void bee(Model& m, Vector3 centre, float scale)
{
    m.placed(centre, scale, 30, [&] {
        m.egg({}, {11, 8, 8}, {Tint::yellow});
        m.paint(Shape::box({-7.5f, -9, 3, 18}) | Shape::box({-1.5f, -9, 3, 18}), Tint::ink);
        m.spot({7.5f, 3, 5.2f}, 1.7f, Tint::ink);
        // The wings point to x = -8 and x = 2, not evenly to both sides, so the pair leans away
        // from the eye at 7.5.
        for (const float side : {-1.0f, 1.0f})
            m.aimed({0, 6, 0}, {-3 + 5 * side, 16, 0}, [&] { m.egg({0, 6, 0}, {4, 7, 1.2f}, lamp.tinted(0xe8f8ff)); });
    });
}

void beehive(Model& m, int level)
{
    switch (level) {
    case 0:
        skep(m, {}, 1);
        return bee(m, {20, 44, -12}, 0.6f);
    case 1:
        return honeycomb(m);
    case 2:
        return hiveFrame(m);
    case 3:
        return unfinishedHive(m);
    case 4:
    case 5:
    case 6:
        // Only levels 4 to 6 may come here, as level - 4 is the index of the roof colour. Level 5
        // gives scale 1.1, two storeys and a sky roof.
        boxHive(
            m, {}, 1.05f + 0.05f * (level - 4), level - 3, std::array{Tint::green, Tint::sky, Tint::red}[level - 4]);
        return bee(m, {-20, 40, 40}, 0.7f);
    case 7:
        meadow(m);
        boxHive(m, {-22, 5, 6}, 0.8f, 2, Tint::sky), boxHive(m, {22, 5, -14}, 0.8f, 2, Tint::red);
        return bee(m, {34, 30, 30}, 0.7f);
    case 8:
        meadow(m);
        boxHive(m, {-20, 5, -22}, 0.9f, 4, Tint::violet);
        boxHive(m, {-22, 5, 18}, 0.72f, 2, Tint::sky), boxHive(m, {24, 5, -20}, 0.72f, 2, Tint::red);
        honeyPot(m, {22, 5, 20}, 0.9f);
        return bee(m, {24, 96, -24}, 0.8f);
    default:
        honeyFactory(m);
    }
}

}
