/*
 * Builds the farmer's seven carts, from loose parts at level 0 to a decorated wagon at level 6.
 * The entry point picks a builder by level and gives it a common placement and turn. The finished
 * carts are put together from the same helpers for shafts, an open bed and pairs of wheels, while
 * the two covered wagons add canvas. The helpers know nothing of each other, so the heights of
 * bed, load, canvas and wheels have to be matched by hand in each builder.
 */
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// The farmer's carts roll along x, with their shafts ahead.
namespace quarrytide::toy {

namespace {
void wheelPair(Model& m, float x, float track, float radius, const Stuff& rim = darkTimber)
{
    m.rod({x, radius, -track / 2}, {x, radius, track / 2}, 2.4f, iron);
    for (const float z : {-track / 2, track / 2}) {
        // The ring's middle line is 2.4 inside the radius and its tube is 2.6 thick, so the wheel
        // just reaches the ground.
        m.ring({x, radius, z}, {0, 0, 1}, radius - 2.4f, 2.6f, rim);
        // A rod runs right through the hub, so four of them at 45 degrees make eight spokes.
        for (int i = 0; i < 4; ++i)
            m.tilted({x, radius, z}, {0, 0, 1}, 45.0f * i + 10,
                [&] { m.rod({0, 2 - radius, 0}, {0, radius - 2, 0}, 1.4f, {0xf8d090}); });
        m.ball({x, radius, z}, 3.8f, rim);
    }
}

void shafts(Model& m, Vector3 from, float length)
{
    // The shafts come down to y = 4 at the front and close in to 0.8 of their distance.
    for (const float side : {-1.0f, 1.0f})
        m.limb({from.x, from.y, from.z * side}, {from.x + length, 4, from.z * side * 0.8f}, 2.3f, darkTimber);
}

// An open box with a post at each corner.
void cartBed(Model& m, Vector3 foot, Vector3 size, const Stuff& boards, const Stuff& posts = darkTimber)
{
    m.box(foot, {size.x, 3, size.z}, planks);
    // One pass makes a long side, an end and two posts, so two passes close the box. The posts
    // start 1 lower and are 4 higher than the boards, and thus stand 3 above them.
    for (const float side : {-1.0f, 1.0f}) {
        m.box(foot + Vector3{0, 0, side * size.z / 2}, {size.x, size.y, 3}, boards);
        m.box(foot + Vector3{side * size.x / 2, 0, 0}, {3, size.y, size.z}, boards);
        for (const float end : {-1.0f, 1.0f})
            m.box(foot + Vector3{end * size.x / 2, -1, side * size.z / 2}, {5, size.y + 4, 5}, posts);
    }
}

void pumpkin(Model& m, Vector3 centre, float radius)
{
    // The balls sit at 0.42 of the radius and measure 0.6 of it, so together they swell to about
    // the full radius with grooves between them.
    for (int i = 0; i < 7; ++i) m.ball(centre + around(i / 7.0f, radius * 0.42f), radius * 0.6f, {Tint::orange}, 1.3f);
    m.rod(centre, centre + Vector3{1, radius * 1.15f, 0}, 2, {0x488830});
}

// Canvas over hoops, open at the front.
void wagonTilt(Model& m, Vector3 foot, float length, float radius, unsigned stripeRgb)
{
    // The canvas is a cylinder whose axis lies 0.4 of the radius above the foot, cut off at the
    // foot. With a radius of 25 it rises 35 above the cart's edge.
    const Vector3 middle = foot + Vector3{0, radius * 0.4f, 0}, half{length / 2, 0, 0};
    m.clipped(foot, {0, -1, 0}, [&] {
        m.rod(middle - half, middle + half, radius, bright(Tint::cream));
        for (int i = -2; i <= 2; ++i)
            m.paint(Shape::box({middle.x + length * (i / 5.5f - 0.04f), foot.y, length * 0.08f, 60}), stripeRgb);
        // The dark opening stays 5 inside the canvas, which leaves a pale edge around it.
        m.paint(Shape::disc({0, middle.y}, radius - 5) & oval({0, foot.y}, radius * 0.6f, radius * 1.2f), 0x6a4434,
            Model::From::Side);
    });
}

void cartPieces(Model& m)
{
    m.beam({-26, 2.5f, 12}, {26, 2.5f, 14}, 11, 5, timber);
    m.beam({-20, 7, 22}, {24, 7, -4}, 11, 4, planks);
    // A track of 0.1 brings both wheels together, so the pair looks like one loose wheel leaning
    // on the pile.
    m.tilted({-6, 0, -2}, {1, 0, 0}, -20, [&] { wheelPair(m, 0, 0.1f, 19); });
}

void cartFrame(Model& m)
{
    wheelPair(m, -8, 38, 15);
    for (const float z : {-12.0f, 12.0f}) m.beam({-32, 24, z}, {36, 7, z}, 5, 5, timber);
    // The beams drop 17 over a length of 68, a quarter for each unit of x. Taking away x / 4
    // therefore keeps the slats on the slope.
    for (const float x : {-27.0f, -9.0f, 9.0f}) m.box({x, 18.5f - x / 4, 0}, {6, 3.5f, 33}, timber);
}

void smallCart(Model& m)
{
    shafts(m, {10, 19, 12}, 32);
    cartBed(m, {-8, 19, 0}, {44, 16, 30}, planks);
    m.placed({-10, 20, 0}, 0.48f, 0, [&] { sack(m, 0xf0dcb0); });
    wheelPair(m, -8, 40, 16);
}

void largeCart(Model& m)
{
    shafts(m, {16, 22, 14}, 30);
    cartBed(m, {-7, 22, 0}, {56, 18, 36}, planks);
    m.egg({-7, 42, 0}, {29, 23, 20}, straw);
    // The wisps start in a narrow ring at the top and end in a wide one 14 lower, so the straw
    // hangs down over the heap.
    for (int i = 0; i < 9; ++i)
        wisp(m, Vector3{-7, 56, 0} + around(i / 9.0f, 8), Vector3{-7, 42, 0} + around(i / 9.0f, 25), 8, straw);
    wheelPair(m, -7, 46, 20);
}

void openWagon(Model& m)
{
    shafts(m, {28, 18, 7}, 22);
    cartBed(m, {-3, 21, 0}, {68, 23, 38}, planks.tinted(0x48a8d8), {Tint::cream});
    for (const Vector3 at : {Vector3{-24, 48, 2}, {-2, 47, 6}, {19, 47, 0}, {-11, 61, -4}, {8, 60, -5}})
        pumpkin(m, at, 13);
    wheelPair(m, -22, 48, 17), wheelPair(m, 20, 48, 14);
}

void coveredWagon(Model& m)
{
    shafts(m, {32, 18, 7}, 20);
    cartBed(m, {-2, 22, 0}, {74, 20, 40}, planks);
    // The canvas must start where the boards end: the bed's foot at 22 plus its height of 20 gives
    // 42.
    wagonTilt(m, {-6, 42, 0}, 66, 25, 0xe4cca0);
    m.box({36, 42, 0}, {12, 4, 36}, timber);
    wheelPair(m, -23, 50, 19), wheelPair(m, 23, 50, 15);
}

void grandWagon(Model& m)
{
    shafts(m, {34, 20, 7}, 18);
    cartBed(m, {-2, 25, 0}, {78, 27, 44}, planks.tinted(0xdc4438), gold);
    wagonTilt(m, {-6, 52, 0}, 72, 29, Tint::red);
    // The hoops repeat the canvas's numbers: its ends are at -6 - 36 and -6 + 36, and its axis is
    // at 52 + 0.4 * 29 = 63.6. Change them along with the wagonTilt call above.
    for (const float x : {-42.0f, 30.0f})
        m.clipped({0, 52, 0}, {0, -1, 0}, [&] { m.ring({x, 63.6f, 0}, {1, 0, 0}, 28.5f, 2.4f, gold); });
    m.softBox({39, 50, 0}, {13, 6, 40}, 3, {Tint::green});
    m.placed({0, 30, 26}, 1, 0, [&] { star(m, {0, 10, -1}, 9); });
    m.drum({38, 56, 22}, 1.5f, 10, gold), m.ball({38, 70, 22}, 5.4f, lamp),
        m.rod({38, 73, 22}, {38, 80, 22}, 6, 0.5f, gold);
    // The canvas reaches up to 92.6, so a pole that starts at 90 is rooted in it.
    m.drum({-6, 90, 0}, 1.5f, 24, gold);
    m.slab({-6, 107, 0}, Shape::polygon({{0, 6}, {-20, 0}, {0, -6}}, 1), 2.4f, {Tint::green});
    wheelPair(m, -26, 54, 21, gold), wheelPair(m, 26, 54, 17, gold);
}
}

void farmerPiece(Model& m, int level)
{
    constexpr std::array carts{&cartPieces, &cartFrame, &smallCart, &largeCart, &openWagon, &coveredWagon, &grandWagon};
    m.placed({-3, 0, 0}, 1, 12, [&] { carts[level](m); });
}

}
