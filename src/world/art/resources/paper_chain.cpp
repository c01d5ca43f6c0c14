/*
 * Draws the eight steps of the paper chain, and paperChain picks one by its level. Small builders
 * for rolls, lanterns, screen rooms, pagodas and the paper machine take positions and sizes, and
 * the later steps combine them on a plot of growing size. The builders keep no state and write to
 * the Model they are given, so a step is a plain list of placements. Many of those numbers depend
 * on one another, such as a lantern's hook and the eaves above it, and have to be changed
 * together.
 */
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a bamboo cane to the paper factory: pole walls, red pagoda roofs, lanterns and white rolls.
namespace quarrytide::toy {

namespace {
constexpr unsigned pagodaRed = 0xe84c3c;
constexpr Stuff paper{.rgb = 0xfffdf6, .glow = 0.25f}, bambooMat{0xe4cc88, Grain::Staves};

// Its axis runs along z.
void paperRoll(Model& m, Vector3 centre, float radius, float length)
{
    const Vector3 half{0, 0, length / 2};
    m.rod(centre - half, centre + half, radius, paper);
    m.paint(Shape::ring(centre, radius * 0.7f, 1), 0xd8d0c8);
    // The core is 1.2 times as long as the roll, so a roll of 30 shows 3 of it at each end.
    m.rod(centre - half * 1.2f, centre + half * 1.2f, radius * 0.28f, lacquer(pagodaRed));
}

void paperRolls(Model& m)
{
    // The upper roll's centre is about 19.7 from the lower two, just under two radii, so the rolls
    // touch without a visible gap.
    for (const Vector3 at : {Vector3{-10, 10, 0}, {10, 10, 0}, {0, 27, 0}}) paperRoll(m, at, 10, 30);
}

void paperReams(Model& m)
{
    for (int i = 0; i < 3; ++i)
        m.placed({0, 6.5f * i, 0}, 1, 14.0f * i - 10, [&] {
            m.box({}, {26, 6, 20}, paper);
            m.paint(Shape::box({-2, -12, 4, 24}), pagodaRed, Model::From::Top);
        });
}

void paperBoat(Model& m)
{
    m.slab({}, Shape::polygon({{-22, 14}, {22, 14}, {0, 54}}), 7, paper.rounded(1));
    // The shade starts at x 0 and covers the right half of the sail, which makes the middle look
    // like a fold.
    m.paint(Shape::box({0, 0, 30, 60}), 0xdce4f4);
    for (const float z : {-7.0f, 7.0f}) {
        m.slab({0, 0, z}, Shape::polygon({{-24, 0}, {24, 0}, {42, 28}, {0, 19}, {-42, 28}}), 6, paper.rounded(1));
        m.paint(Shape::polygon({{0, 19}, {24, 0}, {44, 29}}), 0xdce4f4);
        m.band(4, 8, pagodaRed);
    }
}

void paperLantern(Model& m, Vector3 hook)
{
    m.ball(hook - Vector3{0, 10, 0}, 7, {.rgb = 0xffb030, .grain = Grain::Staves, .glow = 0.55f});
    // The rod reaches from 18.5 to 1.5 below the hook and the ball from 17 to 3, so a red cap of
    // 1.5 shows at both ends.
    m.drum(hook - Vector3{0, 18.5f, 0}, 3, 17, lacquer(pagodaRed));
}

// Paper screens between bamboo posts.
void screenRoom(Model& m, Vector3 foot, Vector3 size)
{
    m.placed(foot, 1, 0, [&] {
        m.box({}, size, paper.tinted(0xfff4d8));
        for (const auto from : {Model::From::Front, Model::From::Side}) {
            const float length = from == Model::From::Front ? size.x : size.z;
            // For a length of 54 the bars start at -15, -3 and 9. The next would be at 21, which
            // the strict limit leaves out, so no bar comes close to the corner post.
            for (float x = 12 - length / 2; x < length / 2 - 6; x += 12)
                m.paint(Shape::box({x - 0.7f, 0, 1.4f, size.y}), 0xc08848, from);
        }
        // The bands begin at 24 because the bamboo base covers the wall up to 13.
        for (float y = 24; y < size.y; y += 12) m.band(y, y + 1.4f, 0xc08848);
        m.box({}, {size.x + 2, 13, size.z + 2}, staves.tinted(freshBamboo));
        // The corner at negative x and negative z gets no post.
        for (const Vector2 corner : {Vector2{-1, 1}, {1, 1}, {1, -1}}) {
            const Vector3 post{corner.x * size.x / 2, 0, corner.y * size.z / 2};
            bambooPole(m, post, post + Vector3{0, size.y, 0}, 4, freshBamboo);
        }
    });
}

void moonGate(Model& m, Vector3 sill, float radius)
{
    // The centre is 0.85 of the radius above the sill, so the circle's lowest part sinks below the
    // floor and the gate has a flat threshold.
    const Vector3 centre = sill + Vector3{0, radius * 0.85f, 0};
    m.rod(centre, centre + Vector3{0, 0, 3}, radius, lacquer(pagodaRed));
    m.paint(Shape::disc(centre, radius - 3.5f), 0x58302c);
}

// Each floor is smaller than the one below it.
void pagoda(Model& m, Vector3 foot, float side, int floors, float floorHeight)
{
    for (int i = 0; i < floors; ++i) {
        // A side of 84 gives floors 84, 67.2 and 50.4 wide. The width would reach 0 at a sixth
        // floor, so the number of floors has to stay below that.
        const float width = side * (1 - 0.2f * i);
        screenRoom(m, foot, {width, floorHeight, width});
        if (i == 0) moonGate(m, foot + Vector3{0, 0, width / 2}, floorHeight * 0.36f);
        pagodaRoof(m, foot + Vector3{0, floorHeight, 0}, {width + 18, width * 0.42f, width + 18}, pagodaRed);
        // The next floor starts 7 above the eaves, inside the roof just drawn, so that the roof
        // closes around its foot. foot is a copy, and the caller's position stays as it was.
        foot.y += floorHeight + 7;
        // After the step above, foot is already 7 over the eaves, so the golden tip ends 12 above
        // the roof's nominal height.
        if (i == floors - 1) m.limb(foot, foot + Vector3{0, width * 0.42f + 5, 0}, 5, 2, gold);
    }
}

void pulpVat(Model& m)
{
    barrel(m, 23, 30);
    m.ball({0, 30, 0}, 18, lacquer(0xd8f0a8), 0.15f);
    // Multiplying x by 2.4 spreads the tops: the poles stand in the pulp at -7 and 5 and end at
    // -16.8 and 12.
    for (const float x : {-7.0f, 5.0f}) bambooPole(m, {x, 24, 0}, {2.4f * x, 58, -8}, 4, freshBamboo);
}

// A web of paper runs along x, under rollers and onto a reel at its end.
void paperMachine(Model& m, Vector3 foot, float length, int rollers)
{
    m.placed(foot, 1, 0, [&] {
        // The length is divided by the scale around it, so the belt keeps the length asked for
        // while its other measures grow by 1.2.
        m.placed({}, 1.2f, 0, [&] { conveyor(m, {}, length / 1.2f, pagodaRed); });
        m.box({0, 24, 0}, {length - 8, 1.5f, 24}, paper);
        for (int i = 0; i < rollers; ++i) {
            // A length of 110 puts three rollers at -39, -16 and 7. The reel begins at 24, so a
            // fourth roller at 30 would run into it.
            const float x = 16 + 23.0f * i - length / 2;
            // The rollers' undersides are at 26, just above the web, whose top is at 25.5. The
            // reel's underside at 25 touches it.
            bambooPole(m, {x, 34, -17}, {x, 34, 17}, 8, freshBamboo);
            for (const float z : {-19.0f, 19.0f}) m.box({x, 0, z}, {7, 30, 4}, darkTimber);
            cogwheel(m, {x, 34, 21}, 10, gold);
        }
        for (const float z : {-19.0f, 19.0f}) m.pyramid({length / 2 - 12, 0, z}, {22, 46, 5}, darkTimber, 0.4f);
        paperRoll(m, {length / 2 - 12, 44, 0}, 19, 34);
    });
}

void bambooCane(Model& m)
{
    bambooPole(m, {0, 11, -31}, {0, 11, 31}, 11, freshBamboo);
    bambooLeaves(m, {0, 18, -8}, 0.7f, 24);
}

void bambooLogs(Model& m)
{
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 3 - row; ++i) {
            // Rows of three, two and one are centred on x 0: the first lies at -18, 0 and 18, the
            // second at -9 and 9, in the hollows below. The scatter makes the ends uneven.
            const Vector3 centre{18 * (i - (2 - row) / 2.0f), 9 + 15.5f * row, 0}, half{0, 0, 32 - 2 * scatter(row, i)};
            bambooPole(m, centre - half, centre + half, 8.5f, mixed(freshBamboo, driedBamboo, 0.5f * scatter(i, row)));
        }
    pipework(m, {{28, 6, 6}, {19, 30, 6}, {7, 48, 6}, {-7, 48, 6}, {-19, 30, 6}}, 2.2f, {pagodaRed});
}

void bambooFrame(Model& m)
{
    constexpr float half = 26, height = 54;
    // Each quarter turn adds one corner post and the two rails of one side, so no post is drawn
    // twice. The last two sides also get a brace.
    for (int side = 0; side < 4; ++side)
        m.placed({}, 1, 90.0f * side + 10, [&] {
            bambooPole(m, {half, 0, half}, {half, height + 7, half}, 4.6f, freshBamboo);
            for (const float y : {9.0f, height - 3}) {
                bambooPole(m, {-half - 7, y, half}, {half + 7, y, half}, 3.6f, driedBamboo);
                m.ball({half, y, half}, 6, {pagodaRed}, 0.75f);
            }
            if (side >= 2) bambooPole(m, {-half, 9, half}, {half, height - 3, half}, 3, driedBamboo);
        });
    // The floor needs the same turn of 10 degrees as the sides, or its corners would miss the
    // posts.
    m.placed({0, 9, 0}, 1, 10, [&] { m.box({}, {2 * half, 3, 2 * half}, bambooMat); });
}

void bambooBuilding(Model& m)
{
    onPlot(m, {76, 76}, bambooMat, [&] {
        pagoda(m, {-2, 0, -2}, 54, 1, 48);
        // The hook is 2 below the eaves at 48 and just past the roof's front edge at z 34, so the
        // lantern hangs free of the wall.
        paperLantern(m, {-28, 46, 35});
    });
}

void bambooComposition(Model& m)
{
    onPlot(m, oneCell, bambooMat, [&] {
        pagoda(m, {-8, 0, -6}, 50, 2, 40);
        for (int i = 0; i < 3; ++i) {
            // The canes get shorter towards the front, with tops at 82, 65 and 48, so that each
            // one shows.
            const Vector3 foot{34, 0, -30 + 11.0f * i}, top = foot + Vector3{3, 82 - 17.0f * i, 0};
            bambooPole(m, foot, top, 4, freshBamboo);
            bambooLeaves(m, top - Vector3{0, 8, 0}, 0.9f + 0.08f * i, 16);
        }
        m.drum({24, 0, 29}, 11, 9, masonry); // A basin that a bamboo spout fills.
        m.spot({24, 11, 29}, 8.5f, Tint::sky);
        // The spout ends above the basin, 11 over the water and about 5 from its middle.
        bambooPole(m, {34, 28, 2}, {26, 22, 24}, 3.2f, driedBamboo);
        paperLantern(m, {-32, 39, 29});
    });
}

void smallConveyor(Model& m)
{
    onPlot(m, twoCells, bambooMat, [&] {
        pagoda(m, {-54, 0, -4}, 54, 1, 52);
        paperMachine(m, {28, 0, 4}, 104, 1);
        // The reams lie on the paper web, whose top is at 25.5.
        put(m, &paperReams, {28, 25, 4}, 0.8f);
        paperLantern(m, {-80, 50, 33});
    });
}

void paperConveyor(Model& m)
{
    onPlot(m, twoCells, bambooMat, [&] {
        pagoda(m, {-54, 0, -4}, 60, 2, 44);
        put(m, &pulpVat, {14, 0, -24}, 0.78f);
        smokestack(m, {48, 0, -30}, 7, 84, staves.tinted(freshBamboo), pagodaRed);
        smoke(m, {48, 86, -30}, 7);
        paperMachine(m, {32, 0, 12}, 110, 3);
        paperLantern(m, {-82, 42, 35});
    });
}

void paperFactory(Model& m)
{
    onPlot(m, fourCells, paving, [&] {
        pagoda(m, {-42, 0, -40}, 84, 3, 52);
        screenRoom(m, {44, 0, -44}, {76, 58, 72});
        pagodaRoof(m, {44, 58, -44}, {92, 22, 88}, pagodaRed);
        // The boat stands on the ridge of the side roof: 58 for the walls and 22 for the roof make
        // 80.
        put(m, &paperBoat, {50, 80, -44}, 1.1f, 28);
        paperMachine(m, {16, 0, 62}, 128, 3);
        put(m, &pulpVat, {-68, 0, 52}, 0.85f);
        put(m, &paperRolls, {72, 0, 10}, 0.8f);
        for (const float x : {-78.0f, -6.0f}) paperLantern(m, {x, 50, 11});
    });
}
}

void paperChain(Model& m, int level)
{
    // The order is the order of the levels, and the level is used as the index unchecked, so it
    // must be from 0 to 7. A new step also needs a new level on the caller's side.
    constexpr std::array levels{&bambooCane, &bambooLogs, &bambooFrame, &bambooBuilding, &bambooComposition,
        &smallConveyor, &paperConveyor, &paperFactory};
    levels[level](m);
}

}
