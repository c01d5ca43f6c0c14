/*
 * Builds the landmarks of the islands out of simple solids, each around the origin with y upwards.
 * Each function adds to the model it is given and keeps nothing; only the colour and the seed vary
 * the result, and where the seed has no name the shape is the same every time. Heights and radii
 * are matched by hand from one solid to the next, so a change to one number may ask for a change
 * to its neighbours.
 */
#include "world/art/island/landmarks.h"

#include "engine/draw/model.h"
#include "world/art/island/wild_plants.h"

namespace quarrytide {

namespace {
constexpr Stuff whitewash{0xfff6e4}, oldTimber{0x8c5a34}, deck{0xdcac68};
constexpr Stuff footing{0xc4b8b0, Grain::Blocks}, darkOpening{0x40302c}, sailcloth{0xffffff, Grain::Plain, 0, 1, 0.7f};

Stuff cragOf(unsigned rgb)
{
    return {rgb, Grain::Rock, 0, 5};
}

// A door or a window in a round wall, on the side of the player.
void openingAt(Model& m, float wallRadius, float height, Vector2 size, const Stuff& stuff)
{
    // The box and the rod that rounds its top both run from 9 units inside the wall to 1 outside.
    // The radius must be the wall's at that height: the lighthouse narrows from 37 to 23, hence 30
    // for its window.
    m.placed({}, 1, 35, [&] {
        m.box({0, height, wallRadius - 4}, {size.x, size.y, 10}, stuff);
        m.rod({0, height + size.y, wallRadius - 9}, {0, height + size.y, wallRadius + 1}, size.x / 2, stuff);
    });
}

// It lies along z. The size is that of its rim: half the width, the height, half the length.
void boatHull(Model& m, Vector3 size, unsigned paint)
{
    // The egg is deeper than the hull is high, so the hull reaches below 0 and sits in the water.
    // The deck comes after the clip, which would otherwise take its upper half.
    m.clipped({0, size.y, 0}, {0, 1, 0}, [&] {
        m.egg({0, size.y, 0}, {size.x, size.y * 2.2f, size.z}, {paint, Grain::Planks});
        m.band(size.y * 0.82f, size.y + 1, whitewash.rgb);
    });
    m.egg({0, size.y, 0}, {size.x * 0.8f, 1.5f, size.z * 0.88f}, deck);
}

// It stands along z.
void triangularSail(Model& m, Vector3 foot, float length, float height, unsigned rgb)
{
    m.placed(foot, 1, 90, [&] {
        // The third corner bows the edge outwards: on a sail of 62 by 92 it lies at 34.1 and 50.6,
        // where a straight edge would pass at 41.4.
        m.slab({}, Shape::polygon({{0, 0}, {length, 0}, {length * 0.55f, height * 0.55f}, {0, height}}, 1), 2,
            sailcloth.tinted(rgb));
    });
}

void timberCrane(Model& m, const Stuff& load)
{
    const Vector3 top{0, 112, 0}, tip{14, 124, 84};
    m.rod({}, top, 5.5f, 4.5f, oldTimber);
    for (const float turns : {0.05f, 0.4f, 0.72f}) m.rod(around(turns, 26), {0, 44, 0}, 3.2f, oldTimber);
    m.rod({0, 52, 0}, tip, 4, 3.2f, oldTimber);
    m.rod(top, tip, 1.3f, {0xf0dcb0});
    // The rope ends at 124 - 62 = 62. The load is 22 high and stands from 40 to 62, so it hangs
    // right at the rope's end.
    m.rod(tip, tip - Vector3{0, 62, 0}, 1.3f, {0xf0dcb0});
    m.box(tip - Vector3{0, 84, 0}, {28, 22, 28}, load);
}
}

// ---- Of rock ------------------------------------------------------------------------------------------------------

void Landmarks::peak(Model& m, unsigned rock, int seed)
{
    // The lower edge of the snow zigzags: odd points lie from 140 to 162, even ones from 128 to
    // 140, so the summit of 104 stays bare. The top at 400 has to stay above the highest summit,
    // 215 + 12 * seed.
    std::vector<Vector2> snow{{140, 400}, {-140, 400}};
    for (int i = 0; i <= 16; ++i) snow.push_back({17.5f * i - 140, 128 + (i % 2 ? 22 : -12) * scatter(seed, i) + 12});

    // Pyramids that are turned against each other make ridges and gullies.
    const auto summit = [&](Vector3 foot, float width, float height) {
        for (int i = 0; i < 3; ++i) {
            const Vector3 size = Vector3{width, height, width} * (1 - 0.08f * i);
            const Vector3 aside = around(0.31f * i + 0.1f * seed, 7.0f * i);
            m.placed(foot + aside, 1, 31.0f * i + 17.0f * seed + 8,
                [&] { m.pyramid({}, size, cragOf(mixed(rock, 0xffffff, 0.07f * i)), 0.07f); });
            // The snow is painted in one fixed direction, not in the pyramid's turned frame, so
            // its line runs on across all three.
            m.placed({}, 1, 45, [&] { m.paint(Shape::polygon(snow), 0xffffff); });
        }
    };
    summit({-14, 0, -14}, 160, 215 + 12.0f * seed);
    summit({44, 0, -52}, 110, 150);
    summit({-46, 0, 46}, 90, 104);
    for (int i = 0; i < 5; ++i) {
        const float size = 46 + 30 * scatter(seed, i, 3);
        m.rock(around(0.1f * i - 0.08f, 74), {size, size * 0.75f, size}, seed + i, cragOf(rock));
    }
}

void Landmarks::volcano(Model& m, unsigned rock, int seed)
{
    const Stuff lava{0xff7a1c, Grain::Plain, 0, 2, 0.9f};
    m.rod({}, {0, 205, 0}, 165, 46, cragOf(rock));
    m.band(0, 20, 0x48b858);
    for (int i = 0; i < 9; ++i) { // crags on its flanks, green at their feet
        // Each crag strays by at most 0.6 of its ninth of the circle, so the crags keep their
        // order and go all the way round.
        const float turns = (i + 0.6f * scatter(seed, i)) / 9, size = 84 + 36 * scatter(i, 2);
        m.rock(around(turns, 126), {size, size * 0.72f, size}, i, cragOf(mixed(rock, 0xb89488, 0.5f)));
        m.band(0, 12 + 22 * scatter(i, 5), 0x48b858);
    }
    for (int i = 0; i < 13; ++i) { // ridges
        const float turns = (i + 0.5f * scatter(seed, i)) / 13;
        m.limb(around(turns, 112 + 26 * scatter(i, 7), 20), around(turns, 42, 196 + 14 * scatter(i)), 34, 12,
            cragOf(mixed(rock, 0x5c4858, 0.5f * scatter(i, 3))));
    }
    m.drum({0, 204, 0}, 38, 5, lava.tinted(0xffc02c));
    m.curve(around(0.135f, 46, 210), around(0.17f, 92, 150), around(0.135f, 126, 88), 10, 5, lava);
    m.curve(around(0.05f, 46, 210), around(0.02f, 70, 182), around(0.05f, 92, 142), 7, 4, lava);
    for (int i = 0; i < 7; ++i) // smoke
        m.ball(Vector3{2.0f * i * i * 0.5f, 238 + 15.0f * i, -1.0f * i * i} + around(i * 0.4f, 10), 13 + 2.6f * i,
            {0xf8f0f4, Grain::Plain, 0, 2, 0.45f});
}

void Landmarks::seaStack(Model& m, unsigned rock, int seed)
{
    const Stuff crag = cragOf(mixed(rock, 0xb4b8cc, 0.55f));
    m.rock({}, {84, 130, 76}, seed + 4, crag);
    m.band(0, 12, mixed(crag.rgb, 0x28586c, 0.5f));
    m.rock({44, 0, -14}, {60, 70, 56}, seed + 9, crag);
    m.band(0, 12, mixed(crag.rgb, 0x28586c, 0.5f));
    m.placed({-4, 0, 52}, 1, 0, [&] { WildPlants::stones(m, rock, 1); });
}

// A hill that has been cut into steps, with the crane that lifted the blocks.
void Landmarks::quarry(Model& m, unsigned rock, int seed)
{
    const Stuff hill = cragOf(mixed(rock, 0xa8a0b0, 0.6f)), block{mixed(rock, 0xffffff, 0.35f), Grain::Plain, 0, 3};
    m.rock({-30, 0, -96}, {220, 235, 170}, seed, hill);
    m.rock({-116, 0, -50}, {130, 170, 170}, seed + 1, hill);
    m.rock({72, 0, -104}, {120, 130, 110}, seed + 2, hill);
    for (int step = 0; step < 3; ++step)
        for (int column = 0; column < 5 - step / 2; ++column) {
            // Steps 0 and 1 are one and two blocks high. On step 2, column 0 lacks its third block
            // and stops at 64 while the others reach 96. Blocks of 31.4 on a pitch of 32 leave a
            // joint.
            const float height = 32.0f * (step + (step < 2 || column > 0));
            const Stuff face = block.tinted(mixed(rock, 0xffffff, 0.25f * scatter(column, step)));
            for (float low = 0; low < height; low += 32)
                m.box({35.0f * column - 66, low, 44 - 32.0f * step}, {34, 31.4f, 32}, face);
        }
    // The third block lies at 24, the height of the two below, and between them.
    for (const Vector3 foot : {Vector3{10, 0, 96}, {-26, 0, 100}, {-8, 24, 98}})
        m.placed(foot, 1, foot.x, [&] { m.box({}, {30, 24, 28}, block); });
    m.placed({-84, 0, 84}, 0.8f, 0, [&] { WildPlants::stones(m, rock, 2); });
    m.placed({124, 0, -6}, 1.3f, -24, [&] { timberCrane(m, block); });
}

// ---- Built --------------------------------------------------------------------------------------------------------

void Landmarks::lighthouse(Model& m, unsigned stripes, int)
{
    const Stuff iron{0x404c68};
    // The parts run into each other so that no gap shows: the tower ends at 184 but the gallery
    // starts at 174, and the roof starts at 223 over a lamp that ends at 224.
    m.drum({}, 48, 14, footing);
    m.rod({0, 14, 0}, {0, 184, 0}, 37, 23, whitewash);
    for (const float height : {52.0f, 120.0f}) m.band(height, height + 34, stripes);
    m.rod({0, 174, 0}, {0, 188, 0}, 24, 35, iron);
    for (int i = 0; i < 12; ++i) m.rod(around(i / 12.0f, 33, 188), around(i / 12.0f, 33, 201), 1.2f, iron);
    m.ring({0, 201, 0}, {0, 1, 0}, 33, 1.5f, iron);
    m.drum({0, 188, 0}, 18, 36, {0xffe070, Grain::Staves, 1, 2, 0.8f});
    m.rod({0, 223, 0}, {0, 248, 0}, 25, 2, {stripes});
    m.ball({0, 250, 0}, 4.5f, {0xffc62a});
    openingAt(m, 36, 14, {18, 20}, oldTimber);
    openingAt(m, 30, 96, {10, 10}, {0x4c8cc8});
}

void Landmarks::windmill(Model& m, unsigned roof, int)
{
    m.rod({}, {0, 26, 0}, 54, 50, footing);
    m.rod({0, 26, 0}, {0, 136, 0}, 48, 33, whitewash);
    m.rod({0, 132, 0}, {0, 186, 0}, 43, 3, {roof, Grain::Shingles});
    openingAt(m, 53, 0, {22, 28}, oldTimber);
    m.placed({}, 1, 25, [&] {
        // The hub stands 56 out, clear of a roof whose radius is about 39 at this height. Arms of
        // 104 reach from 138 down to 34, above the footing's 26.
        const Vector3 hub{0, 138, 56};
        m.rod({0, 138, 20}, hub + Vector3{0, 0, 6}, 7, oldTimber);
        for (int sail = 0; sail < 4; ++sail)
            m.tilted(hub, {0, 0, 1}, 38 + 90.0f * sail, [&] {
                m.rod({}, {0, 104, 0}, 3.2f, 2.4f, oldTimber);
                m.box({14, 24, 0}, {26, 78, 2}, sailcloth.tinted(0xfff4dc).grained(Grain::Planks));
            });
    });
}

// It has lost half of its battlements, and ivy climbs it.
void Landmarks::watchtower(Model& m, unsigned stone, int seed)
{
    const Stuff wall{stone, Grain::Blocks};
    m.rod({}, {0, 128, 0}, 48, 40, wall);
    m.rod({0, 118, 0}, {0, 136, 0}, 41, 49, wall);
    m.drum({0, 135, 0}, 37, 2, {mixed(stone, 0x40485c, 0.5f)});
    // There are nine places, 40 degrees apart, and 9 is the same as 0. Places 1 and 2 stay empty,
    // 8 and 9 are only 9 units high, and the turn keeps each block flat along the wall.
    for (int i = 3; i < 10; ++i)
        m.placed(
            around(i / 9.0f, 42, 136), 1, 90 - 40.0f * i, [&] { m.box({}, {19, i > 7 ? 9.0f : 20.0f, 12}, wall); });
    openingAt(m, 47, 0, {24, 28}, darkOpening);
    openingAt(m, 43, 80, {10, 14}, darkOpening);
    // The ivy draws in by 0.26 for each 5 units it climbs, nearly as the wall does: the last ball
    // is 40.5 from the middle, where the wall's radius is 41.4.
    for (int i = 0; i < 22; ++i)
        m.ball(around(0.3f + 0.14f * scatter(seed, i) - 0.004f * i, 46 - 0.26f * i, 5.0f * i), 11 - 0.22f * i,
            {mixed(0x3c9c48, 0x84cc48, scatter(i, 2))});
    for (int i = 0; i < 3; ++i) m.box({62 + 24.0f * i, 0, -6}, {24, 48 - 15.0f * i, 20}, wall);
}

void Landmarks::temple(Model& m, unsigned marble, int)
{
    const Stuff stone{marble, Grain::Plain, 0.3f};
    m.drum({}, 78, 9, stone);
    m.drum({0, 9, 0}, 66, 9, stone);
    for (int i = 0; i < 8; ++i) m.drum(around((i + 0.5f) / 8, 50, 18), 7.5f, 82, stone.grained(Grain::Staves));
    m.drum({0, 100, 0}, 62, 13, stone);
    // The clip's direction points at the half that goes. Without it the ball, 54 in radius, would
    // hang down between the columns.
    m.clipped({0, 112, 0}, {0, -1, 0}, [&] { m.ball({0, 112, 0}, 54, {0x8ce4f0, Grain::Plain, 0.8f}, 0.8f); });
    m.rod({0, 152, 0}, {0, 180, 0}, 6, 0.5f, {0xffc62a, Grain::Plain, 1});
}

void Landmarks::stepPyramid(Model& m, unsigned stone, int)
{
    const Stuff wall{stone, Grain::Blocks, 0.4f}, stairs{mixed(stone, 0xffffff, 0.45f)};
    for (int i = 0; i < 4; ++i) m.pyramid({0, 25.0f * i, 0}, {150 - 28.0f * i, 25, 150 - 28.0f * i}, wall, 0.9f);
    // Each step is a box from the ground up, so nothing is open beneath it. The last is 8.3 * 12 =
    // 99.6 high, just under the platform at 100.
    for (int i = 0; i < 12; ++i) m.box({0, 0, 78 - 4.6f * i}, {30, 8.3f * (i + 1), 12}, stairs);
    m.box({0, 100, 0}, {44, 30, 40}, wall);
    m.box({0, 100, 18}, {16, 21, 6}, darkOpening);
    m.box({0, 130, 0}, {52, 8, 48}, {0x2cb8a0});
}

void Landmarks::stoneCircle(Model& m, unsigned stone, int seed)
{
    for (int gate = 0; gate < 5; ++gate)
        m.placed(around(gate / 5.0f + 0.02f, 64), 1, 83 - 72.0f * gate, [&] {
            const Stuff rock = cragOf(mixed(stone, 0x8c9478, 0.4f * scatter(seed, gate)));
            // The fallen gate has stumps of 21 and 39 and no lintel; elsewhere the lintel lies on
            // pillars of 62 and spans both.
            const bool hasFallen = gate == 1;
            for (const float x : {-18.0f, 18.0f})
                m.pyramid({x, 0, 0}, {23, hasFallen ? 30 + x / 2 : 62, 19}, rock, 0.8f);
            if (!hasFallen) m.box({0, 62, 0}, {64, 16, 20}, rock);
        });
    m.rock({}, {40, 18, 40}, seed, cragOf(stone));
}

void Landmarks::stoneHead(Model& m, unsigned stone, int)
{
    const Stuff rock = cragOf(stone);
    m.placed({}, 1.1f, 25, [&] {
        m.pyramid({}, {84, 30, 60}, rock, 0.75f);
        m.pyramid({0, 28, 2}, {58, 112, 50}, rock, 0.86f);
        m.box({0, 110, 24}, {52, 12, 14}, rock);
        m.pyramid({0, 68, 26}, {22, 44, 26}, rock, 0.4f);
        m.box({0, 50, 26}, {30, 7, 9}, rock);
        m.mirrored([&] {
            m.box({15, 99, 22}, {13, 9, 6}, darkOpening);
            m.box({29, 70, 0}, {8, 46, 12}, rock);
        });
        m.drum({0, 140, 0}, 25, 20, cragOf(0xc86c50));
    });
}

// ---- On the shore and on the water --------------------------------------------------------------------------------

void Landmarks::pier(Model& m, unsigned planks, int)
{
    for (int i = 0; i < 16; ++i)
        m.box(
            {2 * scatter(i) - 1, 17, 15.5f * i - 116}, {56, 5, 14.4f}, {mixed(planks, 0x946038, 0.4f * scatter(i, 1))});
    // The posts stand at z -108, -34, 40 and 114. The ring below hangs at the third and the lamp's
    // pole rises from the fourth, so they must move together.
    m.mirrored([&] {
        for (int i = 0; i < 4; ++i) m.drum({29, 0, 74.0f * i - 108}, 5, 34, oldTimber);
    });
    m.rod({-29, 30, 114}, {-29, 78, 114}, 2.2f, oldTimber);
    m.ball({-29, 82, 114}, 7, {0xffe070, Grain::Plain, 1, 2, 0.8f});
    m.ring({35, 20, 40}, {1, 0, 0}, 9, 3.4f, {0xff5c48});
}

void Landmarks::stiltHut(Model& m, unsigned thatch, int)
{
    for (int i = 0; i < 4; ++i) m.drum(around(0.125f + i / 4.0f, 62), 5, 24, oldTimber);
    m.box({0, 20, 0}, {104, 6, 104}, deck.grained(Grain::Planks));
    m.drum({0, 26, 0}, 38, 52, {0xe8c888, Grain::Staves});
    openingAt(m, 38, 26, {20, 22}, darkOpening);
    // Each layer begins 13 below the top of the one before, so no gap shows between them.
    for (int i = 0; i < 3; ++i)
        m.rod({0, 72 + 17.0f * i, 0}, {0, 102 + 17.0f * i, 0}, 58 - 16.0f * i, 30 - 14.0f * i,
            {mixed(thatch, 0xfff0b0, 0.15f * i), Grain::Straw});
}

void Landmarks::parasol(Model& m, unsigned cloth, int)
{
    m.box({22, 0, 22}, {30, 1.5f, 60}, {cloth, Grain::Stripes});
    m.ball({-18, 7, 40}, 8, {0xffffff, Grain::Plain, 0.6f});
    m.band(4.5f, 9.5f, cloth);
    m.tilted({-6, 0, -6}, {1, 0, -1}, -8, [&] {
        m.rod({}, {0, 82, 0}, 1.8f, whitewash);
        // Each ring starts half a unit narrower than the last one ends, 33 after 33.5, which
        // closes the roof. The pole at 82 sticks 2 out of the top at 80.
        for (int ring = 0; ring < 4; ++ring)
            m.rod({0, 62 + 4.5f * ring, 0}, {0, 66.5f + 4.5f * ring, 0}, 44 - 11.0f * ring, 33.5f - 11.0f * ring,
                {ring % 2 ? 0xffffff : cloth});
    });
}

// The ribs of a ship that the sea has left behind.
void Landmarks::wreck(Model& m, unsigned planks, int seed)
{
    const Stuff wood{planks, Grain::Planks};
    m.placed({}, 1, 100, [&] {
        m.tilted({}, {0, 0, 1}, -12, [&] {
            // The slanting cut takes away the hull behind z = -8, and the keel and the ribs from z
            // = -20 on show there instead. The first rib reaches 34, as wide as the hull, and the
            // last 22.
            m.clipped({0, 0, -8}, {0, 0.3f, -1}, [&] { boatHull(m, {34, 36, 96}, planks); });
            m.rod({0, 2, 0}, {0, 6, -96}, 4.5f, wood);
            m.mirrored([&] {
                for (int i = 0; i < 4; ++i) {
                    const float z = -20 - 20.0f * i, reach = 34 - 4.0f * i;
                    m.curve({0, 2, z}, {reach, 2, z}, {reach, 40 - 14 * scatter(seed, i), z}, 3.4f, 2.4f, wood);
                }
            });
            m.rod({0, 30, 30}, {0, 116, 24}, 4, 3, oldTimber);
            triangularSail(m, {0, 78, 24}, 34, 34, 0xf0e4cc);
        });
    });
}

void Landmarks::rowingBoat(Model& m, unsigned paint, int)
{
    m.placed({}, 1, 70, [&] {
        boatHull(m, {19, 15, 46}, paint);
        for (const float z : {-16.0f, 12.0f}) m.box({0, 15, z}, {34, 3, 9}, oldTimber);
        m.rod({-8, 20, -30}, {34, 3, 26}, 1.6f, deck);
    });
}

void Landmarks::sailingBoat(Model& m, unsigned paint, int seed)
{
    // The seed turns the boat: 0, 1 and 2 give -20, -34 and -48 degrees.
    m.placed({}, 1, -20 - 14.0f * seed, [&] {
        boatHull(m, {23, 25, 62}, paint);
        m.box({0, 25, -18}, {22, 8, 30}, whitewash);
        m.rod({0, 19, 10}, {0, 142, 10}, 2.6f, 2, oldTimber);
        triangularSail(m, {0, 42, 7}, 62, 92, 0xffffff);
        // The half turn makes the front sail run the other way. Both sails start 3 units from the
        // mast's middle at z = 10, just clear of its radius of 2.6.
        m.placed({0, 0, 13}, 1, 180, [&] { triangularSail(m, {0, 36, 0}, 42, 84, mixed(paint, 0xffffff, 0.55f)); });
        triangularSail(m, {0, 134, 10}, 18, 10, paint);
    });
}

void Landmarks::outrigger(Model& m, unsigned sail, int seed)
{
    m.placed({}, 1, -20 - 14.0f * seed, [&] {
        boatHull(m, {12, 13, 64}, 0xb47440);
        // The float lies 44 to the side of the hull. The two booms arch over the water and end
        // inside it, at height 5 in a limb of radius 4.5 around height 3.
        m.limb({44, 3, -34}, {44, 3, 34}, 4.5f, deck);
        for (const float z : {-20.0f, 20.0f}) m.curve({0, 14, z}, {34, 22, z}, {44, 5, z}, 2, 2, oldTimber);
        m.rod({0, 13, 20}, {0, 118, 20}, 2.2f, oldTimber);
        triangularSail(m, {0, 26, 18}, 66, 90, sail);
        m.band(50, 64, 0xffffff);
    });
}

}
