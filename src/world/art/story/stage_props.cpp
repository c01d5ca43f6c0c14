/*
 * Builds the small things that make a stage look lived in. Each function adds its parts to the
 * model it is given and keeps nothing between calls, so the same colour and seed give the same
 * prop. Heights count from y = 0, and a box is centred on its x and z but stands on its y. A
 * parameter without a name has no effect on that prop.
 */
#include "world/art/story/stage_props.h"

#include "world/art/animals/animals.h"
#include "world/art/families/families.h"
#include "world/art/island/wild_plants.h"
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>

namespace quarrytide::toy {

void cottage(Model& m, unsigned roof, int seed)
{
    // The seed picks several traits at once. Seed 3 gives an upper floor, masonry and pink
    // blossoms, while seed 2 gives a low house with plaster and yellow blossoms.
    const bool hasUpperFloor = seed % 2 == 1;
    const float height = hasUpperFloor ? 64 : 38;
    m.box({0, 0, 4}, {84, 3, 92}, paving);
    // Lifted by 3, the thickness of the paving, on which the house stands.
    m.placed({0, 3, 0}, 1, 0, [&] {
        house(m, {64, height, 66}, seed % 3 == 0 ? masonry : plaster, roof);
        chimney(m, {15, height, -14}, 40);
    });
    for (const float x : {-26.0f, 26.0f}) blossom(m, {x, 9, 42}, 7, seed % 2 ? Tint::pink : Tint::yellow);
}

void picketFence(Model& m, unsigned paint, int)
{
    // Fifteen pales, 11 apart and 6.5 wide, leave gaps of 4.5. The outermost end at 80.25, just
    // inside the rails, which reach 82.
    for (int i = -7; i <= 7; ++i) {
        m.box({11.0f * i, 0, 0}, {6.5f, 22, 3}, {paint});
        m.pyramid({11.0f * i, 22, 0}, {6.5f, 5, 3}, {paint});
    }
    for (const float y : {6.0f, 15.0f}) m.box({0, y, -2.5f}, {164, 4, 2.5f}, {paint});
}

void bench(Model& m, unsigned paint, int)
{
    for (const float z : {-6.0f, 1.0f, 8.0f}) m.box({0, 14, z}, {56, 3, 6}, {paint});
    for (const float y : {21.0f, 29.0f}) m.box({0, y, -11}, {56, 6, 3}, {paint});
    // The legs end at 14, where the seat begins. The posts behind go on to 37 and so rise just
    // above the upper slat of the back, which ends at 35.
    for (const float x : {-22.0f, 22.0f}) {
        m.box({x, 0, 0}, {4, 14, 20}, iron);
        m.box({x, 14, -12}, {4, 23, 3}, iron);
    }
}

void signpost(Model& m, unsigned boards, int)
{
    // The board begins 6 behind the post's axis, so it crosses the post before it points away
    // along x.
    const Shape arrow = Shape::polygon({{-6, -7}, {36, -7}, {46, 0}, {36, 7}, {-6, 7}}, 1);
    m.rod({}, {0, 84, 0}, 3.5f, darkTimber);
    m.ball({0, 86, 0}, 5, gold);
    for (const auto& [height, degrees] : {std::pair{72.0f, 30.0f}, {54.0f, 205.0f}, {36.0f, 60.0f}})
        m.placed({0, height, 0}, 1, degrees, [&] {
            m.slab({0, 0, 4}, arrow, 4, {boards, Grain::Planks});
            m.paint(Shape::line({4, 2}, {28, 2}, 2) | Shape::line({4, -2.5f}, {20, -2.5f}, 2), 0x6c4428);
        });
}

void streetLamp(Model& m, unsigned light, int)
{
    m.drum({}, 7, 5, iron);
    m.rod({}, {0, 82, 0}, 3, 2, iron);
    m.rod({0, 82, 0}, {0, 100, 0}, 6, 9, lamp.tinted(light));
    m.rod({0, 100, 0}, {0, 109, 0}, 11, 2, iron);
    m.limb({-11, 74, 0}, {11, 74, 0}, 1.6f, iron);
}

void bunting(Model& m, unsigned, int seed)
{
    constexpr std::array colors{Tint::red, Tint::yellow, Tint::sky, Tint::green, Tint::pink};
    constexpr float half = 105, top = 128;
    m.mirrored([&] {
        m.rod({half, 0, 0}, {half, top + 4, 0}, 3, timber);
        m.ball({half, top + 6, 0}, 4.5f, gold);
    });
    // A parabola: the cord hangs at 102 in the middle and reaches 128 at the poles, where x is 105
    // or -105.
    const auto cord = [&](float x) { return Vector3{x, top - 26 + 26 * x * x / (half * half), 0}; };
    constexpr int flags = 11;
    for (int i = 0; i < flags; ++i) {
        // Each flag hangs in the middle of its own piece of cord. A step is about 19.1, so the
        // first piece runs from -105 to -85.9 and its flag hangs at -95.5. Neighbouring pieces
        // share their end points, which leaves no gap in the cord.
        const float step = 2 * half / flags, x = step * (i + 0.5f) - half;
        m.rod(cord(x - step / 2), cord(x + step / 2), 1, {Tint::cream});
        m.slab(cord(x), Shape::polygon({{-8, 0}, {8, 0}, {0, -17}}, 0.5f), 1.5f, {colors[(i + seed) % colors.size()]});
    }
}

void smoke(Model& m, unsigned rgb, int seed)
{
    constexpr int billows = 34;
    for (int i = 0; i < billows; ++i) {
        const float rise = (i + 0.5f) / billows, size = 7 + 17 * rise;
        // The squares keep the smoke steep at first and bend it later: halfway up it has drifted
        // by 15, a quarter of the full 60. It starts at a height of 60, not at the ground.
        const Vector3 drift{60 * rise * rise, 60 + 130 * rise, -60 * rise * rise};
        m.ball(drift + around(0.382f * i, size * 0.75f, size * (scatter(seed, i) - 0.5f)), size,
            {mixed(rgb, Tint::white, 0.65f * rise + 0.2f * scatter(i, 2)), Grain::Plain, 0, 2, 0.35f});
    }
}

void gull(Model& m, unsigned, int)
{
    m.rod({}, {0, 54, 0}, 6, 5, darkTimber);
    // The bird is built with its feet at the origin and looks along x, so it can be scaled and
    // turned on top of the post.
    m.placed({0, 54, 0}, 1.25f, 20, [&] {
        for (const float z : {-2.5f, 2.5f}) m.rod({0, 0, z}, {0, 6, z}, 0.9f, {Tint::orange});
        m.egg({-2, 13, 0}, {13, 8, 8}, {Tint::white});
        // The grey is a little wider than the body, 8.8 against 8, and lies higher. It therefore
        // shows as wings on both sides and leaves the belly white.
        m.egg({-6, 14.5f, 0}, {12, 5.5f, 8.8f}, {0xb8c4d8});
        m.limb({-14, 14, 0}, {-22, 14, 0}, 2.6f, 1.2f, {0x505868});
        m.ball({8, 23, 0}, 6.4f, {Tint::white});
        m.rod({13, 22.5f, 0}, {20, 21, 0}, 2.2f, 0.6f, {Tint::orange});
        for (const float z : {-4.6f, 4.6f}) m.ball({10.5f, 24.5f, z}, 1.5f, {Tint::ink});
    });
}

void hammock(Model& m, unsigned cloth, int)
{
    for (const float side : {-1.0f, 1.0f})
        m.placed({side * 92, 0, 0}, 1.25f, side < 0 ? 200 : 20, [&] { WildPlants::palm(m, 0x4cc040, 0); });
    constexpr int pieces = 14;
    // The cloth hangs from 50 at both ends down to 28 in the middle.
    const auto sag = [](int i) {
        return Vector3{-60 + 120.0f * i / pieces, 28 + 22 * std::pow(2.0f * i / pieces - 1, 2.0f), 0};
    };
    // The sine gathers the cloth at its ends: the first piece is about 8 wide, and those in the
    // middle are about 38.
    for (int i = 0; i < pieces; ++i)
        m.beam(sag(i), sag(i + 1), 34 * std::sin(radians(180 * (i + 0.5f) / pieces)) + 4, 3,
            {i % 2 ? cloth : Tint::cream});
    m.mirrored([&] { m.rod({60, 50, 0}, {88, 58, 0}, 1.2f, {Tint::cream}); });
}

void beachBar(Model& m, unsigned thatch, int)
{
    m.box({}, {120, 4, 92}, planks);
    // The posts end at 92, 4 above the foot of the roof, so no gap shows between them.
    for (const Vector2 post : {Vector2{-52, -36}, {52, -36}, {-52, 36}, {52, 36}})
        m.rod({post.x, 0, post.y}, {post.x, 92, post.y}, 4, bark.tinted(0xc08a50));
    m.box({0, 4, 32}, {104, 34, 12}, staves.tinted(0xe0a860));
    m.box({0, 38, 33}, {116, 5, 22}, darkTimber);
    m.box({0, 4, -34}, {104, 56, 5}, planks.tinted(0xd0904c));
    m.pyramid({0, 88, 0}, {152, 34, 124}, straw.tinted(thatch), 0.35f);
    m.pyramid({0, 120, 0}, {62, 16, 50}, straw.tinted(mixed(thatch, Tint::white, 0.2f)), 0.2f);
    // The glasses stand on the counter, whose top is at 38 + 5 = 43. The blossoms below follow the
    // front edge of the roof, at half its depth of 124.
    for (int i = 0; i < 3; ++i) m.placed({36.0f * i - 36, 43, 34}, 0.62f, 0, [&] { cocktail(m, i + 1); });
    for (int i = 0; i < 5; ++i) blossom(m, {24.0f * i - 48, 90, 62}, 7, i % 2 ? Tint::pink : Tint::orange);
    for (const float x : {-30.0f, 24.0f}) {
        m.rod({x, 0, 62}, {x, 24, 62}, 2.6f, darkTimber);
        m.drum({x, 24, 62}, 12, 5, {Tint::red});
    }
}

void ridingFlamingo(Model& m, unsigned paint, int)
{
    constexpr float deck = 7, puddle = 2.5f; // The bird on the board stands in a puddle, which stays away.
    m.placed({}, 1, 30, [&] {
        // What lies on the side to which the normal points is cut away. Here that is everything
        // above 7, which turns the egg into a board with a flat deck.
        m.clipped({0, deck, 0}, {0, 1, 0}, [&] { m.egg({0, 5, 0}, {84, 7, 23}, lacquer(Tint::white)); });
        m.paint(Shape::box({-90, -6, 180, 12}), paint, Model::From::Top);
        m.paint(Shape::box({-90, -2, 180, 4}), Tint::yellow, Model::From::Top);
    });
    // This cut takes away what lies below 2.5 in the bird's own model. Set down at 7 - 2.5 = 4.5,
    // the bird meets the deck exactly at the cut.
    m.placed({0, deck - puddle, 0}, 1, 0, [&] { m.clipped({0, puddle, 0}, {0, -1, 0}, [&] { birdChain(m, 5); }); });
}

}
