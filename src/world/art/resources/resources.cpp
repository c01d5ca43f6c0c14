/*
 * Holds the table of resources and draws a building, a source or a mine for whichever Resource it
 * is given. The nature picks the shapes, while stuff, tint and product supply surface, accent
 * colour and sign, so a new table row with a known nature needs no new drawing code. wild and
 * stock are the shared pieces: source and mine place wild, and building and mine place stock, each
 * at its own scale. Drawing goes straight into the Model, inside the frame that the enclosing
 * placed call sets up.
 */
#include "world/art/resources/resources.h"

#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>
#include <map>

namespace quarrytide::toy {

namespace {
// A resource as it grows or lies in the wild. The amount runs from 1 to 5.
void wild(Model& m, const Resource& resource, int amount, int seed)
{
    // Rock in the ground keeps the colour and gloss of the resource but not the grain of its
    // finished pieces.
    const Stuff ore{resource.stuff.rgb, Grain::Rock, resource.stuff.gloss, 3.5f};
    switch (resource.nature) {
    case Nature::Trees:
        // These are the smaller companions of the main tree below: none for amount 1, one for 2,
        // and two for 3 or more.
        for (int i = 1; i < std::min(amount, 3); ++i)
            m.placed(around(0.38f + 0.5f * i, 30), 0.58f, 0, [&] { tree(m, 0x7cc434, i); });
        return m.placed({-4, 0, -4}, 0.95f, 0, [&] { tree(m, 0x4fb238, seed); });
    case Nature::Stalks:
        // Amount 1 gives 4 stalks and amount 5 gives 12. Each is 5 shorter than the last, so the
        // twelfth still rises 41; a much larger amount would bring the tops down to the ground.
        for (int i = 0; i < 2 + 2 * amount; ++i) {
            const Vector3 foot = spread(i, 10), top = foot * 1.35f + Vector3{0, 96 - 5.0f * i, 0};
            m.rod(foot, top, 4.2f, {resource.stuff.rgb, Grain::Plain, 0.4f});
            for (const float share : {0.25f, 0.5f, 0.75f}) m.ball(foot + (top - foot) * share, 5.2f, {0xe2e08a}, 0.4f);
            sprout(m, top - Vector3{0, 4, 0}, 19, 0x4fae38);
        }
        return;
    case Nature::Heaps:
        for (int i = 0; i < std::min(amount, 3); ++i) {
            const Vector3 at = i ? around(0.02f + 0.26f * (i - 1), 28) : Vector3{-5, 0, -5};
            m.ball(at, i ? 17 : 31, straw, 1.7f);
            // The pole must be taller than its heap to show: 64 against 31 * 1.7 = 52.7 for the
            // large one, 37 against 28.9 for the small ones.
            m.drum(at, 1.8f, i ? 37 : 64, darkTimber);
        }
        return;
    case Nature::Rocks:
        return boulders(m, ore, amount, seed);
    case Nature::Crystals:
        m.ball({0, 0, 0}, 36, {0xf0dca4}, 0.4f);
        return cluster(m, resource.stuff.rgb, 1 + amount, 70);
    }
}

// So many pieces of a resource, stacked as a builder would.
void stock(Model& m, const Resource& resource, int rows)
{
    if (resource.nature == Nature::Trees) return logs(m, rows, 52);
    if (resource.nature == Nature::Stalks) return logs(m, rows, 56, bark.tinted(resource.stuff.rgb));
    // The pile is a triangle, each row one piece shorter and centred over the row below. For 3
    // rows the pieces lie at x -23, 0, 23, then -11.5, 11.5, then 0, six in all.
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < rows - row; ++i) {
            const Stuff piece{mixed(resource.stuff.rgb, 0xffffff, 0.14f * scatter(row, i)),
                resource.nature == Nature::Heaps ? Grain::Straw : Grain::Plain, resource.stuff.gloss, 3};
            m.box({23 * (i - (rows - row - 1) / 2.0f), 15.5f * row, 0}, {21, 15, 40}, piece);
        }
}

void sawBench(Model& m)
{
    // Bit 0 of i picks the side and bit 1 the end, so 0 to 3 cover the four corners. The same
    // trick sets the posts of the stall.
    for (int i = 0; i < 4; ++i) m.box({i & 1 ? 11.0f : -11.0f, 0, i & 2 ? 24.0f : -24.0f}, {6, 20, 6}, darkTimber);
    m.box({0, 18, 0}, {32, 6, 64}, timber);
    m.rod({-1, 27, 12}, {1, 27, 12}, 16, silver);
    // Nine steps of 0.39 radians end at 3.12, just short of half a turn, so the teeth sit on the
    // upper half of the blade, which rises above the table. They start at 14, inside the rim of
    // 16, to leave no gap.
    for (int i = 0; i < 9; ++i) {
        const Vector3 out{0, std::sin(i * 0.39f), std::cos(i * 0.39f)};
        m.rod(Vector3{0, 27, 12} + out * 14, Vector3{0, 27, 12} + out * 21, 3, 0.2f, silver);
    }
    m.rod({0, 27, 12}, {2.5f, 27, 12}, 4, iron);
    // With radius 9 at height 33 the log rests on the table top at 24. It ends at z -6, and the
    // last tooth reaches z -9, so the blade bites into it.
    m.rod({0, 33, -38}, {0, 33, -6}, 9, bark);
}

void kiln(Model& m, const Stuff& wall)
{
    m.box({0, 0, 0}, {62, 9, 62}, masonry);
    m.ball({0, 9, -2}, 28, wall, 1.3f);
    chimney(m, {-4, 30, -12}, 30);
    // The dark disc is narrower but reaches 0.6 further out than the plaster one, so it shows as
    // an opening with a plaster ring around it. At equal length the two faces would coincide.
    for (const auto& [radius, out, stuff] : {std::tuple{16.0f, 28.0f, plaster}, std::tuple{11.5f, 28.6f, soot}})
        m.rod({0, 14, 0}, {0, 14, out}, radius, stuff);
    m.glyph({4, 9, 36}, 19, "🔥", false);
}
}

// Looks a resource up by name in a table that is built on the first call and kept until the
// program ends, so the returned reference stays valid. An unknown name makes at throw
// std::out_of_range.
const Resource& Resource::of(const std::string& resource)
{
    static const std::map<std::string, Resource> all{
        {"wood", {0x3fa0d8, {0xdc9c54, Grain::Planks}, Nature::Trees, "🪑"}},
        {"brick", {0xf0a030, {0xd8603c, Grain::Bricks}, Nature::Rocks, "🥐"}},
        {"bamboo", {0xd8443c, {0xa4cc48, Grain::Staves}, Nature::Stalks, "📜"}},
        {"glass", {0x4a68d8, {0x7fe4dc, Grain::Blocks, 0.8f}, Nature::Crystals, "🧀"}},
        {"metal-tile", {0xf07f9c, {0x8ea4c4, Grain::Staves, 0.6f}, Nature::Rocks, "🐷"}},
        {"concrete", {0xe2503f, {0xc8c4c0, Grain::Blocks}, Nature::Rocks, "🍔"}},
        {"hay", {0x9a63e0, {0xf2c444, Grain::Straw}, Nature::Heaps, "🧶"}},
        {"iron", {0x20b0a0, {0x6c7490, Grain::Blocks, 0.5f}, Nature::Rocks, "🧵"}},
        {"sandstone", {0xe05aa0, {0xf0bc74, Grain::Blocks}, Nature::Rocks, "🧁"}},
        {"banana", {0x58b838, {0xf2d024}, Nature::Stalks, "🍌"}},
        {"reed", {0x3f9b6b, {0x3f9b6b}, Nature::Stalks, "🌿"}},
        {"milk", {0x3fa0d8, {0xeef2ff}, Nature::Rocks, "🥛"}},
        {"magnolia", {0xe07bb5, {0xf8a0cc}, Nature::Crystals, "🌸"}},
        {"beehive", {0xe0a100, {0xf0b020, Grain::Straw}, Nature::Heaps, "🍯"}},
    };
    return all.at(resource);
}

// All chains climb one ladder of ten steps; a shorter one leaves some out.
void building(Model& m, const Resource& resource, int level, int levels)
{
    // These are steps in the order they are dropped: 9 levels lose step 6, 8 levels also 8, 7
    // levels also 4. With three entries, levels must be at least 7, and a shorter ladder needs
    // more entries here.
    constexpr std::array leftOutFirst{6, 8, 4};
    std::vector<int> steps{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    for (int i = 0; i < 10 - levels; ++i) std::erase(steps, leftOutFirst[i]);
    // erase works by value, so earlier removals do not disturb later ones. With 8 levels the steps
    // left are 0, 1, 2, 3, 4, 5, 7, 9, and level 6 draws step 7. Step 9 is not in the list above,
    // so the last level still ends in the factory. The level must be less than levels.
    const int step = steps[level];
    const bool wooden = resource.nature == Nature::Trees;
    m.placed({}, 1, 0, [&] {
        if (step == 0 && wooden) {
            m.rod({0, 0, 0}, {0, 24, 0}, 21, 17, bark);
            for (int i = 0; i < 5; ++i) m.rod(around(i / 5.0f, 11, 9), around(i / 5.0f, 29, 1), 8, 3, bark);
            sprout(m, {12, 20, -12}, 16);
        } else if (step == 0) {
            m.placed({}, 1.3f, 0, [&] { stock(m, resource, 1); });
        } else if (step == 1) {
            m.placed({}, 1.15f, 0, [&] { stock(m, resource, 2); });
        } else if (step == 2 && wooden) {
            for (int layer = 0; layer < 5; ++layer)
                m.placed({0, 7.5f * layer, 0}, 1, 90.0f * layer, [&] {
                    // Layers alternate between three boards and two with the middle left out, and
                    // each is turned 90 degrees to the one below, which makes an airy stack of 13
                    // boards.
                    for (int i = -1; i <= 1; i += layer & 1 ? 2 : 1)
                        m.box({20.0f * i, 0, 0}, {17, 7, 66},
                            timber.tinted(mixed(0xe8ae62, 0xffdca0, scatter(i, layer))));
                });
        } else if (step == 2) {
            m.box({0, 0, 0}, {68, 5, 68}, paving);
            // Two walls meet in the corner and climb towards it. Each pass is 15 taller and 20
            // shorter, and the shift of 10 keeps its end at -30, so the pieces cover -30 to 30,
            // then to 10, then to -10.
            for (int i = 0; i < 3; ++i) {
                m.box({-24, 5, -10.0f * i}, {12, 15.0f * (i + 1), 60 - 20.0f * i}, resource.stuff);
                m.box({-10.0f * i, 5, -24}, {60 - 20.0f * i, 15.0f * (i + 1), 12}, resource.stuff);
            }
            m.placed({10, 5, 12}, 0.6f, 0, [&] { stock(m, resource, 2); });
        } else if (step == 3 && wooden) {
            m.box({0, 0, 0}, {70, 4, 76}, planks.tinted(0xb87a44));
            m.placed({10, 4, 0}, 1.15f, 0, [&] { sawBench(m); });
            m.placed({-24, 4, 4}, 0.62f, 0, [&] { logs(m, 2, 90); });
        } else if (step == 3) {
            m.placed({}, 1.12f, 0, [&] { kiln(m, resource.stuff); });
        } else if (step == 4) { // a stall
            m.box({0, 0, 0}, {70, 5, 70}, paving);
            m.box({0, 5, 0}, {56, 20, 46}, resource.stuff);
            m.box({0, 25, 0}, {62, 4, 52}, timber);
            // The front posts end at 67 and the back ones at 75, to follow the awning, which falls
            // from 78 at the back to 67 at the front. Change its slope and the post heights must
            // change with it.
            for (int i = 0; i < 4; ++i)
                m.box({i & 1 ? 27.0f : -27.0f, 5, i & 2 ? 12.0f : -22.0f}, {4, i & 2 ? 62.0f : 70.0f, 4}, darkTimber);
            m.beam({0, 78, -28}, {0, 67, 16}, 66, 3, {resource.tint, Grain::Stripes});
            m.glyph({8, 29, 20}, 28, resource.product, false);
        } else if (step <= 6) { // a cottage, then with a wing
            // The wing comes with step 6 alone. The main house then grows and moves to x -14 to
            // make room, and the barrel of step 5 is left out because the wing stands there.
            if (step == 6)
                m.placed({22, 0, 4}, 0.9f, 90, [&] { house(m, {38, 36, 46}, resource.stuff, resource.tint, false); });
            m.placed({step == 6 ? -14.0f : 0, 0, 0}, 1, 0, [&] {
                house(m, {52, step == 6 ? 46.0f : 38.0f, step == 6 ? 70.0f : 56.0f}, resource.stuff, resource.tint);
                signboard(m, {2, step == 6 ? 60.0f : 52.0f, step == 6 ? 43.0f : 36.0f}, 13, resource.product);
            });
            if (step == 5) m.placed({37, 0, 10}, 1, 0, [&] { barrel(m, 9, 18); });
        } else if (step <= 8) { // two floors, then with a turret
            m.placed({-4, 0, -4}, 1, 0, [&] {
                house(m, {62, 66, 62}, resource.stuff, resource.tint);
                chimney(m, {16, 72, -14}, 28);
                // The turn of 90 degrees carries the awning from the front to a side wall. Its
                // offset of 31 is half the width of the house.
                m.placed({}, 1, 90, [&] { awning(m, {0, 38, 31}, 54, resource.tint); });
                signboard(m, {2, 81, 39}, 14, resource.product);
                if (step == 8) turret(m, {34, 0, -22}, 17, 98, resource.stuff, resource.tint);
            });
        } else { // on four cells
            m.box({0, 0, 0}, {178, 5, 178}, paving);
            m.rod({-52, 5, -62}, {-52, 150, -62}, 15, 10, {0xc8603c, Grain::Bricks});
            m.drum({-52, 146, -62}, 13, 8, plaster);
            // The soot ends at 154.3, just above the plaster rim at 154, so the chimney looks open
            // at the top.
            m.drum({-52, 147, -62}, 8, 7.3f, soot);
            m.placed({24, 5, -38}, 1.1f, 90, [&] {
                house(m, {66, 42, 92}, resource.stuff, resource.tint), awning(m, {0, 39, 46}, 60, resource.tint);
            });
            m.placed({-36, 5, 6}, 1.15f, 0, [&] {
                house(m, {72, 68, 104}, resource.stuff, resource.tint), signboard(m, {2, 86, 61}, 18, resource.product);
            });
            m.placed({52, 5, 42}, 0.8f, 0, [&] { stock(m, resource, 3); });
            m.placed({16, 5, 72}, 1, 0, [&] { barrel(m, 10, 22); });
        }
    });
}

// Even levels are planted or packed, odd ones give; obstacles are older, darker and overgrown.
void source(Model& m, const Resource& resource, int level)
{
    // Levels from 6 up are obstacles. Amount starts at 1 for level 6 and is raised by 2 for wild
    // and boulders, capped at the 5 they are meant for.
    if (level >= 6) {
        const int amount = level - 5;
        m.placed({}, 0.9f + 0.07f * amount, 0, [&] {
            if (resource.nature == Nature::Rocks) { // grey, with the ore in it
                boulders(m, stone.tinted(0x9492a8), std::min(5, amount + 2), level);
                for (int i = 0; i < 3 + amount; ++i)
                    m.rock(Vector3{-2, 0, -2} + spread(i, 11.5f, 42 - 6.0f * i), {20, 17, 20}, i,
                        {resource.stuff.rgb, Grain::Rock, 0.4f});
                // This leaves the lambda, not source, so the rock and sprouts below are still
                // added. The same holds for the return of wild two lines on.
                return;
            }
            if (resource.nature != Nature::Trees) return wild(m, resource, std::min(5, amount + 2), level);
            for (int i = 1; i < std::min(amount, 3); ++i)
                m.placed(around(0.4f + 0.5f * i, 27), 0.64f, 0, [&] { pine(m, 0x2c9460); });
            m.placed({-4, 0, -4}, 0.95f, 0, [&] { pine(m, 0x1f8458); });
        });
        m.rock({10, 0, 34}, {20, 12, 20}, level, stone);
        sprout(m, {34, 0, 20}, 15), sprout(m, {-16, 0, 38}, 13);
    } else if (level & 1) {
        mound(m, 24 + 3.0f * level);
        // Levels 1, 3 and 5 give amounts 1, 2 and 3 at scales of about 0.71, 0.88 and 1.05, so
        // both the number and the size grow.
        m.placed({0, 2, 0}, 0.62f + 0.085f * level, 0, [&] { wild(m, resource, 1 + level / 2, level); });
    } else {
        // Levels 0, 2 and 4 get a crate, a basket and a barrel, 20, 30 and 40 high. The soil and
        // the plant are placed from these same two values and so follow the container.
        const float height = 20 + 5.0f * level, radius = 18 + 2.2f * level;
        if (level == 0) crate(m, 38, height);
        if (level == 2)
            m.rod({0, 0, 0}, {0, height, 0}, radius - 3, radius + 3, wicker),
                m.drum({0, height - 3, 0}, radius + 5, 5, timber);
        if (level == 4) barrel(m, radius, height);
        // The soil must fit each container: radius 16 in the crate, the full 22.4 in the basket
        // and 20.8 in the barrel.
        m.drum({0, height, 0}, radius - (level == 2 ? 0 : level ? 6 : 2), 2.4f, soil.tinted(0x6e4428));
        m.placed({0, height + 2, 0}, 0.42f + 0.05f * level, 0, [&] {
            // && binds tighter than ?:, so the seedling sign is for trees at level 0 alone; other
            // cases draw wild, with a single tree or an amount of 2.
            resource.nature == Nature::Trees&& level == 0
                ? m.glyph({}, 86, "🌱", false)
                : wild(m, resource, resource.nature == Nature::Trees ? 1 : 2, level);
        });
    }
}

void mine(Model& m, const Resource& resource, bool resting)
{
    const Stuff rock = stone.tinted(mixed(0xa4a2bc, resource.stuff.rgb, 0.14f));
    m.ball({-8, 0, 52}, 42, soil.tinted(0xdcb87c), 0.08f);
    m.rock({-12, 0, -26}, {138, 122, 128}, 3, rock);
    m.rock({46, 0, -30}, {80, 74, 90}, 8, rock);
    m.rock({-58, 0, 20}, {62, 62, 70}, 12, rock);
    m.rock({30, 0, 20}, {50, 46, 50}, 5, rock);
    m.placed({-12, 88, -26}, 0.8f, 0, [&] { wild(m, resource, 3, 1); });
    m.placed({54, 48, -26}, 0.62f, 0, [&] { wild(m, resource, 2, 2); });
    m.box({-12, 0, 22}, {46, 54, 44}, soot);
    // The posts reach z 48, 4 in front of the dark box between them, so the tunnel looks set back
    // in its frame.
    for (const float x : {-37.0f, 13.0f}) m.box({x, 0, 30}, {9, 56, 36}, planks.tinted(0xb87840));
    m.box({-12, 54, 30}, {70, 10, 42}, staves.tinted(0xdc9c54));
    // A resting mine is boarded up: two planks cross at the middle of the tunnel, at x -12 and
    // height 28, just in front of the posts. The return skips the track, the cart and the stock
    // outside.
    if (resting) {
        for (const float rise : {-14.0f, 14.0f}) m.beam({-42, 28 - rise, 50}, {18, 28 + rise, 50}, 3, 10, timber);
        return;
    }
    // The heights build on each other: sleepers end at 6, where the rails start, and the load
    // starts at 31, just under the cart's rim at 32.
    for (int i = 0; i < 4; ++i) m.box({-12, 3, 50 + 11.0f * i}, {38, 3, 6}, darkTimber);
    for (const float x : {-23.0f, -1.0f}) m.box({x, 6, 62}, {3, 3, 52}, silver);
    m.box({-12, 13, 68}, {28, 17, 30}, iron);
    m.box({-12, 28, 68}, {32, 4, 34}, iron.tinted(resource.tint));
    for (const float z : {59.0f, 77.0f}) m.rod({0, 13, z}, {4, 13, z}, 5.5f, soot.tinted(0x44405a));
    m.placed({-12, 31, 68}, 0.52f, 0, [&] { stock(m, resource, 2); });
    m.placed({52, 2, 52}, 0.62f, 90, [&] { stock(m, resource, 2); });
}

}
