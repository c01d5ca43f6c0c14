/*
 * Builds the model for one level of the fast food series: fastFoodChain uses the level as an index
 * into a table of builders and calls the chosen one on the Model. The early builders draw raw
 * concrete pieces, while the later ones compose diner, servingHatch and windows on a plot and put
 * snack models on the roof. The diner is itself a flatBlock with trim, so a change to flatBlock
 * reaches every eatery. Positions of doors, awnings and rooftop snacks are plain numbers derived
 * from the block's foot and size, and they have to be moved along with it.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a concrete block to the restaurant: flat roofs, red and yellow trim, and ever larger snacks on top.
namespace quarrytide::toy {

namespace {
// The two sauces double as the red and yellow trim of the buildings, so changing them recolours
// both.
constexpr Stuff castConcrete{0xe4e0e0, Grain::Blocks}, tarmac{0xa4a8c0},
    ketchup = lacquer(Tint::red), mustard = lacquer(Tint::yellow), bun{0xf0a848, Grain::Plain, 0.4f};

// The snacks are about 60 wide.
void hamburger(Model& m)
{
    m.drum({}, 27, 9, bun.rounded(5));
    m.drum({0, 9, 0}, 29, 9, {0x7c4028, Grain::Plain, 0, 4});
    // The slice is square, with corners about 34.6 from the centre, so they stick out over the
    // round patty of radius 29.
    m.box({0, 18, 0}, {49, 2.5f, 49}, mustard);
    m.drum({0, 20, 0}, 27.5f, 5, ketchup);
    for (int i = 0; i < 12; ++i) m.ball(around(i / 12.0f, 24, 26), 8, leaf.tinted(0x68d038), 0.4f);
    // Cuts the squashed ball just below its centre, which leaves a dome with a flat underside
    // resting among the leaves.
    m.clipped({0, 28, 0}, {0, -1, 0}, [&] { m.ball({0, 30, 0}, 28, bun, 0.72f); });
    for (int i = 0; i < 12; ++i) {
        const Vector3 seed = spread(i, 6.2f);
        // Solves the squashed sphere for y so that a seed sits on its surface: at the centre y is
        // 30 + 0.72 * 28, about 50.2, and at a distance of 10 it is about 48.8. Seeds must stay
        // within 28 of the centre for the root to exist.
        m.spot(seed + Vector3{0, 30 + 0.72f * std::sqrt(28 * 28 - dot(seed, seed)), 0}, 1.7f, Tint::cream);
    }
}

void hotDog(Model& m)
{
    for (const float z : {-7.0f, 7.0f}) m.limb({-18, 9, z}, {18, 9, z}, 9, bun);
    m.limb({-26, 16, 0}, {26, 16, 0}, 6.5f, lacquer(0xd84c34));
    for (int i = 0; i < 7; ++i) {
        // The sign of z flips at each step and every piece ends at -z, exactly where the next
        // begins: the first runs from (-21, -3) to (-15, 3). That makes one unbroken zigzag.
        const float x = 6.0f * i - 21, z = i % 2 ? 3 : -3;
        m.limb({x, 22, z}, {x + 6, 22, -z}, 1.8f, mustard);
    }
}

void frenchFries(Model& m)
{
    for (int i = 0; i < 10; ++i) {
        // Two rows of five. The feet start at y = 14, hidden in the carton, and the tops spread by
        // 1.45, so the outer ones lean from x = 12 to 17.4. The back row is taller so that it
        // shows over the front one.
        const Vector3 foot{6.0f * (i % 5 - 2), 14, i < 5 ? -4.0f : 4.0f};
        m.beam(foot, {foot.x * 1.45f, (i < 5 ? 48 : 40) + 9 * scatter(i), foot.z}, 5.5f, 5.5f,
            {mixed(Tint::yellow, 0xfff0a0, scatter(i, 1)), Grain::Plain, 0, 1});
    }
    // Half a turn around the point at y = 28 puts the pyramid upside down, with its wide base as
    // the carton's mouth and the narrower end, 0.74 as large, on the ground.
    m.tilted({0, 28, 0}, {1, 0, 0}, 180, [&] { m.pyramid({}, {42, 28, 22}, ketchup, 0.74f); });
    m.paint(Shape::star({0, 15}, 9, 4.5f, 5, 0.5f), Tint::white);
}

void softDrink(Model& m)
{
    m.rod({}, {0, 42, 0}, 12, 17, lacquer(Tint::white));
    m.band(13, 28, Tint::sky);
    m.drum({0, 41, 0}, 18.5f, 5, ketchup);
    pipework(m, {{0, 44, 0}, {2, 60, -2}, {10, 66, -8}}, 2.4f, mustard);
}

void parasolTable(Model& m)
{
    m.drum({}, 1.8f, 40, silver);
    m.drum({0, 13, 0}, 11, 3, lacquer(Tint::white));
    for (const float x : {-16.0f, 16.0f}) m.drum({x, 0, 0}, 5, 9, ketchup);
    m.rod({0, 36, 0}, {0, 46, 0}, 20, 1, {Tint::red, Grain::Stripes});
}

void ironBars(Model& m, Vector3 foot)
{
    // Using -x for z sets the two bars on a diagonal. The foot is the top of the concrete they
    // stick out of.
    for (const float x : {-3.0f, 3.0f}) m.drum(foot + Vector3{x, 0, -x}, 1.7f, 11, {0xc86438});
}

// Walls of concrete under a flat roof with a rim.
void flatBlock(Model& m, Vector3 foot, Vector3 size, const Stuff& rim)
{
    m.box(foot, size, castConcrete);
    // The tray starts 2 below the wall top, is 8 high and overhangs by 3 on each side, so its rim
    // ends at size.y + 6. Rooftop items allow for this: the little restaurant has walls of 56 and
    // sets its hamburger at 59.
    tray(m, foot + Vector3{0, size.y - 2, 0}, {size.x + 6, 8, size.z + 6}, rim, tarmac.tinted(0xb0b4c8));
}

// A block with a painted plinth, a yellow stripe and wide windows on the side.
void diner(Model& m, Vector3 foot, Vector3 size)
{
    flatBlock(m, foot, size, ketchup);
    m.box(foot, {size.x + 2, 9, size.z + 2}, ketchup);
    m.box(foot + Vector3{0, size.y - 6, 0}, {size.x + 3, 4, size.z + 3}, mustard);
    // Only the +x side gets a window here; the front is left to the caller. A block 52 high and 54
    // deep gets a window 40 by 30 that ends at y = 42, 4 below the stripe. The size must exceed 22
    // in height and 14 in depth.
    onSideWall(m, foot + Vector3{size.x / 2, 12, 0}, [&] { shopWindow(m, {}, {size.z - 14, size.y - 22}); });
}

// The foot belongs on the front face of the wall, which is the block's z plus half its depth: -8 +
// 27 = 19 for the eatery.
void servingHatch(Model& m, Vector3 foot, float width)
{
    m.box(foot + Vector3{0, 14, 0}, {width - 4, 22, 3}, lamp.tinted(0xffd880));
    m.box(foot + Vector3{0, 12, 6}, {width, 4, 16}, lacquer(Tint::white));
    awning(m, foot + Vector3{0, 43, 0}, width, Tint::red);
}

void oneBlock(Model& m)
{
    put(m, &hollowBlock, {}, 1.25f);
}

void concreteBlocks(Model& m)
{
    pallet(m, {62, 54});
    m.placed({0, 8, 0}, 1.1f, 0, [&] { stacked(m, &hollowBlock, 2, {26, 20}); });
}

void concreteStructure(Model& m)
{
    m.box({}, {68, 8, 68}, cement);
    // Each pass turns the same corner by 90 degrees. Pass 0 leaves its column short, and only
    // passes 2 and 3 add a beam, so the frame looks half built. The bars start at the column tops,
    // 8 + 20 = 28 or 8 + 46 = 54.
    for (int side = 0; side < 4; ++side)
        m.placed({}, 1, 90.0f * side, [&] {
            m.box({25, 8, 25}, {12, side == 0 ? 20.0f : 46.0f, 12}, cement);
            ironBars(m, {25, side == 0 ? 28.0f : 54.0f, 25});
            if (side >= 2) m.box({0, 43, 25}, {60, 10, 11}, cement);
        });
}

void concreteBox(Model& m)
{
    onPlot(m, {76, 76}, tarmac, [&] {
        tray(m, {}, {62, 50, 62}, castConcrete, cement.tinted(0x9898b0));
        m.box({-8, 0, 30}, {22, 34, 4}, soot.tinted(0x484460));
        m.box({-8, 34, 30}, {30, 5, 7}, lacquer(Tint::orange));
        m.box({30, 20, 0}, {4, 18, 28}, soot.tinted(0x484460));
        // The extra eighth of a turn moves the bars from the middle of the walls to the corners,
        // about 27.6 along both axes, on the wall top at y = 50.
        for (int i = 0; i < 4; ++i) ironBars(m, around(i / 4.0f + 0.125f, 39, 50));
    });
}

void concreteBuilding(Model& m)
{
    onPlot(m, oneCell, tarmac, [&] {
        flatBlock(m, {0, 0, -2}, {66, 72, 62}, cement);
        m.box({0, 36, -2}, {70, 5, 66}, cement);
        shopWindow(m, {-14, 0, 29}, {22, 30}, Tint::red);
        shopWindow(m, {16, 11, 29}, {22, 19});
        shopWindow(m, {0, 46, 29}, {50, 19});
        onSideWall(m, {33, 0, -2}, [&] {
            for (const float y : {11.0f, 46.0f}) shopWindow(m, {0, y, 0}, {46, 19});
        });
        m.box({-8, 74, -10}, {22, 12, 22}, silver);
        // Seen from the top, the two coordinates are x and z, so they repeat the position of the
        // box beneath.
        m.paint(Shape::disc({-8, -10}, 8) - Shape::star({-8, -10}, 7.5f, 1.5f, 4), iron.rgb, Model::From::Top);
    });
}

void eatery(Model& m)
{
    onPlot(m, oneCell, tarmac, [&] {
        diner(m, {0, 0, -8}, {66, 52, 54});
        servingHatch(m, {0, 0, 19}, 54);
        put(m, &hotDog, {0, 58, -8}, 1.25f, 20);
        for (const float x : {-18.0f, 0.0f, 18.0f}) m.drum({x, 0, 35}, 5, 9, mustard);
    });
}

void bigEatery(Model& m)
{
    onPlot(m, {88, 88}, tarmac, [&] {
        diner(m, {0, 0, -6}, {76, 64, 66});
        servingHatch(m, {-12, 0, 27}, 45);
        shopWindow(m, {25, 0, 28}, {19, 36}, Tint::yellow);
        put(m, &frenchFries, {-14, 67, 2}, 1.05f, 25);
        put(m, &softDrink, {19, 67, -19}, 0.82f);
    });
}

void littleRestaurant(Model& m)
{
    onPlot(m, twoCells, tarmac, [&] {
        diner(m, {-30, 0, -6}, {108, 56, 62});
        shopWindow(m, {-48, 12, 25}, {60, 26});
        awning(m, {-48, 48, 24}, 63, Tint::red);
        shopWindow(m, {4, 0, 26}, {28, 40}, Tint::yellow);
        put(m, &hamburger, {-22, 59, -6}, 1.05f);
        put(m, &softDrink, {-66, 59, -6}, 0.75f);
        put(m, &parasolTable, {62, 0, -18}, 1.1f);
        put(m, &parasolTable, {54, 0, 22});
    });
}

void fastFoodRestaurant(Model& m)
{
    onPlot(m, fourCells, tarmac, [&] {
        diner(m, {-16, 0, -26}, {138, 58, 116});
        shopWindow(m, {-52, 12, 32}, {54, 28});
        shopWindow(m, {30, 12, 32}, {34, 28});
        for (const Vector2 xAndWidth : {Vector2{-52, 54}, {30, 36}})
            awning(m, {xAndWidth.x, 50, 31}, xAndWidth.y, Tint::red);
        archway(m, {-6, 0, 34}, {26, 44}, mustard, glass);
        // The upper storey stands at 60, within the rim of the lower roof at 58. Its front is at
        // -36 + 42 = 6, which leaves a strip of roof for the fries.
        diner(m, {-26, 60, -36}, {100, 46, 84});
        shopWindow(m, {-26, 72, 6}, {84, 24});
        put(m, &hamburger, {-26, 109, -36}, 1.7f);
        put(m, &frenchFries, {36, 61, 12}, 0.85f, 30);
        m.drum({72, 0, -62}, 4, 100, silver);
        // The plate covers the mast's top at 100 and ends at 102, where the drink stands.
        m.drum({72, 98, -62}, 16, 4, mustard);
        put(m, &softDrink, {72, 102, -62}, 1.05f);
        for (const Vector3 at : {Vector3{-60, 0, 68}, {22, 0, 70}, {68, 0, 52}}) put(m, &parasolTable, at, 0.95f);
    });
}
}

void fastFoodChain(Model& m, int level)
{
    // The order here defines the levels, 0 to 8, and level is used as the index without
    // conversion.
    constexpr std::array levels{&oneBlock, &concreteBlocks, &concreteStructure, &concreteBox, &concreteBuilding,
        &eatery, &bigEatery, &littleRestaurant, &fastFoodRestaurant};
    levels[level](m);
}

}
