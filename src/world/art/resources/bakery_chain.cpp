/*
 * Builds the seven steps of the bakery chain, from a single brick to a large bakery. bakeryChain
 * picks a builder by level, and that builder adds its parts to the Model it is given. Small props
 * such as loaf, pretzel and domedOven are built around the origin, so that buildings can put them
 * at a place, scale and turn of their own. Places are plain numbers worked out from neighbouring
 * parts: whoever moves or resizes a wall or an oven must also move what touches it.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a brick to the bakery: red walls, golden roofs, domed ovens and bread.
namespace quarrytide::toy {

namespace {
constexpr unsigned bakerGold = 0xf8a830;
constexpr Stuff crust{0xe49440, Grain::Plain, 0.3f};

void loaf(Model& m)
{
    m.egg({0, 6, 0}, {19, 10, 11}, crust);
    for (const float x : {-9.0f, 0.0f, 9.0f})
        m.paint(Shape::line({x - 2, 5}, {x + 2, -5}, 3.2f), 0xffe8b0, Model::From::Top);
}

// The bakers' sign. It stands in x and y and is 70 wide.
void pretzel(Model& m)
{
    const Stuff dough = lacquer(0xd88030);
    m.rod({0, 22, -7}, {0, 22, -3}, 36, {.rgb = Tint::red, .glow = 0.5f});
    m.paint(Shape::disc({0, 22}, 32.5f), Tint::white);
    // Half of the knot is built and mirrored. Each curve starts at the point and radius where the
    // last one ended, so the dough has no steps. The third one runs on to x = -15 and comes
    // forward to z = 5, so the two ends cross in front of the loop.
    m.mirrored([&] {
        m.curve({0, 4, 0}, {25, 4, 0}, {24, 26, 0}, 6.5f, 5, dough);
        m.curve({24, 26, 0}, {22, 44, 0}, {7, 37, 0}, 5, 4.4f, dough);
        m.curve({7, 37, 0}, {0, 30, 3}, {-15, 9, 5}, 4.4f, 3.8f, dough);
        // The first entry has to name Vector3, because the type of the list is deduced from it.
        for (const Vector3 salt : {Vector3{5, 6, 6}, {21, 14, 5}, {23, 30, 4.5f}, {13, 40, 4}})
            m.ball(salt, 1.5f, {Tint::white});
    });
}

void breadBasket(Model& m)
{
    basket(m, 13, 15);
    for (int i = 0; i < 3; ++i)
        m.aimed(around(i / 3.0f, 4, 8), around(i / 3.0f, 12, 40), [&] {
            m.egg({0, 14, 0}, {5, 19, 5}, crust);
            for (const float y : {14.0f, 20.0f, 26.0f}) m.band(y, y + 2, 0xffe8b0);
        });
}

void flourSack(Model& m)
{
    // The fixed color gives the sack the plain signature that put needs.
    sack(m, 0xfff4e0);
}

void domedOven(Model& m)
{
    m.drum({}, 34, 10, masonry);
    m.clipped({0, 10, 0}, {0, -1, 0}, [&] { m.ball({0, 10, 0}, 32, brickwork, 1.25f); });
    // The porch has its axis at 18 and a radius of 17, so it would reach down to 1. The clip cuts
    // it off at 10, level with the top of the base.
    m.clipped({0, 10, 0}, {0, -1, 0}, [&] { m.rod({0, 18, 10}, {0, 18, 33}, 17, brickwork); });
    m.box({0, 0, 28}, {40, 10, 20}, masonry);
    fireMouth(m, {0, 10, 33}, {22, 21});
    smokestack(m, {-2, 40, -8}, 7.5f, 30, brickwork, Tint::cream);
}

void oneBrick(Model& m)
{
    put(m, &brick, {}, 1.45f);
}

void someBricks(Model& m)
{
    m.placed({}, 1.1f, 0, [&] { stacked(m, &brick, 3, {23, 13}); });
}

// So many bricks in a line along x, the first of them at the given place.
void brickCourse(Model& m, Vector3 first, int count)
{
    // A step of 21 for bricks of 20 leaves a joint of 1. The tone depends on the height of the
    // course and the place in it, so neighbours differ.
    for (int i = 0; i < count; ++i)
        m.box(first + Vector3{21.0f * i, 0, 0}, {20, 10.4f, 11},
            firedClay.tinted(mixed(firedClay.rgb, 0xf89060, 0.6f * scatter(below(first.y), i))));
}

void brickConstruction(Model& m)
{
    onPlot(m, {76, 76}, paving, [&] {
        for (int row = 0; row < 5; ++row) { // The two walls take the corner in turns.
            const float y = 11.0f * row;
            // Integer division steps the walls down towards their free ends: over the five rows
            // longer is 3, 3, 2, 2, 1 and shorter is 3, 2, 2, 1, 1. The wall that starts at -25.5
            // fills the corner in its row, and the other starts 11.5 further in, a brick's width
            // and a joint.
            const int longer = 3 - row / 2, shorter = 3 - (row + 1) / 2;
            const bool odd = row % 2;
            brickCourse(m, {odd ? -14.0f : -25.5f, y, -30}, odd ? shorter : longer);
            m.placed({}, 1, -90, [&] { brickCourse(m, {odd ? -25.5f : -14.0f, y, 30}, odd ? longer : shorter); });
        }
        m.placed({4, 0, 12}, 0.58f, 0, [&] {
            pail(m, lacquer(Tint::sky));
            heap(m, {0, 28, 0}, 19, 10, cement);
            shovel(m, {0, 26, 0}, {16, 70, -10});
        });
    });
}

void furnace(Model& m)
{
    put(m, &domedOven, {0, 0, -2}, 1.12f, 12);
    // The smoke isn't tied to the oven. The stack ends at 40 + 30 = 70, which the scale of 1.12
    // lifts to about 78, and the turn of 12 brings it to about x = -4 and z = -10.
    smoke(m, {-4, 80, -10}, 6.5f);
}

void breadShop(Model& m)
{
    onPlot(m, oneCell, paving, [&] {
        m.placed({0, 0, -7}, 1, 0, [&] { house(m, {60, 48, 56}, brickwork, bakerGold, false); });
        chimney(m, {17, 56, -20}, 26);
        m.box({0, 14, 22}, {50, 24, 6}, soot.tinted(0x6c3820));
        m.box({0, 0, 30}, {54, 15, 16}, planks);
        awning(m, {0, 47, 22}, 54, Tint::red);
        // At this scale a loaf is about 20 long but has only 16 to itself, so it is turned to
        // point out of the shop.
        for (const float x : {-16.0f, 0.0f, 16.0f}) put(m, &loaf, {x, 15, 32}, 0.52f, 70);
        put(m, &pretzel, {0, 54, 33}, 0.48f, 15);
    });
}

void smallBakery(Model& m)
{
    onPlot(m, twoCells, paving, [&] {
        m.placed({-44, 0, -5}, 1, 0, [&] { house(m, {74, 68, 60}, brickwork, bakerGold); });
        put(m, &pretzel, {-42, 72, 39}, 0.62f, 15);
        // Turned by 90, the wing is 40 wide and 48 deep. It starts at x = -8 and so overlaps the
        // main house, which ends at -7, by 1.
        m.placed({12, 0, -10}, 1, 90, [&] { house(m, {48, 42, 40}, brickwork, bakerGold, false); });
        awning(m, {14, 38, 15}, 36, Tint::red);
        m.box({14, 0, 27}, {36, 13, 15}, planks);
        for (const float x : {5.0f, 22.0f}) put(m, &loaf, {x, 13, 28}, 0.52f, 70);
        put(m, &domedOven, {60, 0, -6}, 0.82f, 10);
        smoke(m, {57, 58, -12}, 6);
        put(m, &breadBasket, {-78, 0, 33}, 0.75f);
    });
}

void bakery(Model& m)
{
    onPlot(m, fourCells, paving, [&] {
        smokestack(m, {-4, 0, -72}, 12, 170, brickwork, Tint::cream);
        smoke(m, {-4, 172, -72}, 10);
        m.placed({-40, 0, -6}, 1.2f, 0, [&] { house(m, {74, 70, 104}, brickwork, bakerGold); });
        put(m, &pretzel, {-38, 88, 75}, 0.85f, 15);
        // The scaled house is about 125 deep, which puts its front at z = 56.4, just behind the
        // awnings.
        for (const float x : {-70.0f, -10.0f}) awning(m, {x, 42, 57}, 27, Tint::red);
        m.box({44, 0, -36}, {80, 68, 76}, brickwork); // The bakehouse, which carries the great loaf.
        // The cornice starts 2 below the top of the wall and juts out by 3 on each side, so no
        // seam shows between them.
        m.box({44, 66, -36}, {86, 6, 82}, plaster);
        m.box({44, 72, -36}, {74, 3, 70}, {Tint::red, Grain::Stripes});
        put(m, &loaf, {46, 79, -36}, 2.3f, 60);
        onSideWall(m, {84, 0, -36}, [&] {
            shopWindow(m, {0, 14, 0}, {60, 28});
            awning(m, {0, 56, -6}, 63, Tint::red);
        });
        windowRow(m, {46, 42, 2}, 3);
        put(m, &domedOven, {52, 0, 34}, 0.92f, 15);
        put(m, &breadBasket, {-72, 0, 76}, 0.9f);
        put(m, &flourSack, {2, 0, 74}, 0.42f);
        put(m, &flourSack, {20, 0, 78}, 0.34f);
    });
}
}

void bakeryChain(Model& m, int level)
{
    // The index is the level itself, so it must be from 0 to 6: operator[] doesn't check it. A new
    // step goes in at its place in this order.
    constexpr std::array levels{
        &oneBrick, &someBricks, &brickConstruction, &furnace, &breadShop, &smallBakery, &bakery};
    levels[level](m);
}

}
