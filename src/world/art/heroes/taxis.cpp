/*
 * Builds eight taxis, picked by level from 0 to 7. A Cab holds the measures and colors, and its
 * build lays the hull, then the cabin, then wheels, lamps and bumpers. The sign is a separate call
 * with a place and length of its own. Heights come from waist and top, so what is set on the roof
 * follows when the measures change. The front is at positive x.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/props.h"

#include <array>

// Taxis drive along x. All are yellow, with a chequered band and a sign on the roof.
namespace quarrytide::toy {

namespace {
constexpr unsigned cabYellow = 0xffd024, cabWindow = 0x80d4fc, cabBlack = 0x403a54;

struct Cab {
    Vector3 hull; // Length, height and width.
    Vector2 cabin; // Length and height above the hull.
    float cabinShift = -4, roundness = 8, wheel = 10;
    int windows = 2;
    unsigned roofRgb = cabYellow;
    Stuff trim = silver;

    // The hull hangs at 0.7 of the wheel radius above the ground. With a wheel of 10 and a hull 20
    // high the waist is at 27, and a cabin of 18 puts the top at 45.
    float waist() const { return wheel * 0.7f + hull.y; }
    float top() const { return waist() + cabin.y; }

    void build(Model& m) const { buildHull(m), buildCabin(m), buildFittings(m); }

    void buildHull(Model& m) const
    {
        m.softBox({0, wheel * 0.7f, 0}, hull, roundness, lacquer(cabYellow));
        const Rect band{-hull.x / 2 + 5, waist() - 12, hull.x - 14, 8};
        m.paint(Shape::box(band), Tint::white), m.paint(chequers(band, 4), Tint::ink);
        // From the side, the shape's x runs along the car's width, so the measures come from
        // hull.z.
        m.paint(Shape::box({-hull.z * 0.16f, waist() - 13, hull.z * 0.32f, 6}, 2), cabBlack, Model::From::Side);
    }

    void buildCabin(Model& m) const
    {
        // The step from pane to pane includes a gap of 3, and the 9 taken off leaves 6 free at
        // both ends. A cabin of 40 with two windows gives steps of 15.5 and panes 12.5 wide.
        const float width = hull.z - 5, pane = (cabin.x - 9) / windows, paneHeight = cabin.y - 7;
        // The cabin starts 12 below the waist, so that its rounded lower edge is sunk in the hull.
        m.softBox({cabinShift, waist() - 12, 0}, {cabin.x, cabin.y + 12, width}, roundness, lacquer(roofRgb));
        for (int i = 0; i < windows; ++i)
            m.paint(
                Shape::box({cabinShift - cabin.x / 2 + 6 + pane * i, waist() + 1, pane - 3, paneHeight}, 3), cabWindow);
        m.paint(Shape::box({5 - width / 2, waist() + 1, width - 10, paneHeight}, 3), cabWindow, Model::From::Side);
    }

    void buildFittings(Model& m) const
    {
        for (const float side : {-1.0f, 1.0f}) {
            for (const float end : {-1.0f, 1.0f})
                tyre(m, {end * hull.x * 0.29f, wheel, side * (hull.z / 2 - 1)}, wheel, 7, trim.rgb);
            m.ball({hull.x / 2 - 3, waist() - 9, side * hull.z * 0.3f}, 4.4f, lamp);
            // In this line side picks the front or the back, not the left or the right, so the
            // loop makes both bumpers.
            m.limb({side * hull.x / 2, wheel, -hull.z * 0.38f}, {side * hull.x / 2, wheel, hull.z * 0.38f}, 2.8f, trim);
        }
    }

    void buildSign(Model& m, float x, float length) const
    {
        m.pyramid({x, top() - 1, 0}, {length, 11, 9}, {Tint::white, Grain::Plain, 0, 2, 0.5f}, 0.8f);
        m.paint(chequers({x - length * 0.36f, top() + 1, length * 0.72f, 7}, 3.5f), Tint::ink);
    }
};

void miniTaxi(Model& m)
{
    const Cab cab{.hull = {44, 18, 30}, .cabin = {30, 16}, .cabinShift = -3, .roundness = 9, .wheel = 7, .windows = 1};
    cab.build(m), cab.buildSign(m, -3, 15);
}

void plainTaxi(Model& m)
{
    const Cab cab{.hull = {58, 19, 33}, .cabin = {40, 17}, .cabinShift = -7, .wheel = 8.5f, .roofRgb = Tint::teal};
    cab.build(m), cab.buildSign(m, -6, 19);
}

void upgradedTaxi(Model& m)
{
    const Cab cab{.hull = {72, 20, 36}, .cabin = {40, 18}, .roundness = 6, .roofRgb = cabBlack};
    cab.build(m), cab.buildSign(m, -4, 24);
}

void superTaxi(Model& m)
{
    const Cab cab{
        .hull = {80, 19, 40}, .cabin = {40, 16}, .wheel = 12, .roofRgb = Tint::red, .trim = lacquer(Tint::red)};
    cab.build(m), cab.buildSign(m, -3, 24);
    for (const float z : {-11.0f, 11.0f}) m.beam({-33, 24, z}, {-38, 42, z}, 3, 5, rubber);
    m.box({-39, 41, 0}, {13, 3.5f, 44}, lacquer(Tint::red));
    m.softBox({26, 25, 0}, {15, 9, 16}, 3, silver);
}

void comfortableTaxi(Model& m)
{
    const Cab cab{.hull = {80, 24, 42},
        .cabin = {58, 23},
        .cabinShift = -9,
        .roundness = 11,
        .wheel = 11,
        .roofRgb = Tint::cream};
    cab.build(m), cab.buildSign(m, 7, 20);
    m.softBox({-20, cab.top() - 1, 0}, {24, 10, 28}, 3, {0xb06838});
    // The first bag ends at top() - 1 + 10, which is where this one starts.
    m.softBox({-20, cab.top() + 9, 0}, {18, 8, 20}, 3, {Tint::teal});
}

void enlargedTaxi(Model& m)
{
    const Cab cab{.hull = {90, 29, 46}, .cabin = {78, 27}, .cabinShift = -6, .wheel = 11.5f, .windows = 4};
    cab.build(m), cab.buildSign(m, 2, 38);
    m.softBox({-30, cab.top() - 1, 0}, {16, 6, 24}, 2.5f, silver);
}

void stellarTaxi(Model& m)
{
    const Cab cab{.hull = {94, 25, 46}, .cabin = {54, 23}, .wheel = 12, .windows = 3, .roofRgb = Tint::blue};
    cab.build(m);
    for (const float z : {-19.0f, 19.0f}) {
        m.slab({0, cab.waist() - 4, z}, Shape::polygon({{-22, 0}, {-45, 0}, {-51, 20}}, 1.5f), 5, lacquer(Tint::blue));
        m.ball({-50, cab.waist() + 13, z}, 3.4f, lacquer(Tint::red));
    }
    cab.buildSign(m, -4, 30);
    facingPlayer(m, {-4, cab.top() + 8, 0}, 1, [&] { star(m, {0, 14, 0}, 17); });
}

void premiumTaxi(Model& m)
{
    const Cab cab{.hull = {98, 28, 48},
        .cabin = {62, 28},
        .cabinShift = -13,
        .roundness = 7,
        .wheel = 13,
        .windows = 3,
        .roofRgb = cabBlack,
        .trim = gold};
    cab.build(m);
    // These places repeat the wheels' own: 0.29 of 98 is about 28.5, half of 48 less 1 is 23, and
    // 13 is the wheel radius. They must be changed together with the measures above.
    for (const float x : {-28.5f, 28.5f})
        for (const float z : {-23.0f, 23.0f})
            m.clipped({0, 13, 0}, {0, -1, 0}, [&] { m.ring({x, 13, z}, {0, 0, 1}, 15.5f, 4, lacquer(cabBlack)); });
    m.softBox({48, 15, 0}, {6, 24, 17}, 3, gold);
    m.ball({44, 42, 0}, 3.6f, gold);
    m.box({-13, cab.top() - 1, 0}, {48, 3, 28}, gold);
    const Shape coronet = Shape::polygon({{-15, 0}, {15, 0}, {21, 24}, {9, 13}, {0, 28}, {-9, 13}, {-21, 24}}, 2);
    facingPlayer(
        m, {-13, cab.top() + 3, 0}, 1, [&] { m.slab({}, coronet, 8, gold), gem(m, {0, 8, 4}, 4.4f, Tint::red); });
}
}

Shape chequers(Rect place, float side)
{
    // The value is the distance to the nearest grid line, negative in filled squares and positive
    // in empty ones. With a side of 4, a point at {1, 1} from the corner gives -1 and one at {6,
    // 1} gives 1. Place and side are copied, since the shape is used after this call returns.
    const Shape squares(place, [=](Vector2 point) {
        const float x = (point.x - place.x) / side, y = (point.y - place.y) / side;
        const float toEdge = std::min(std::abs(x - std::round(x)), std::abs(y - std::round(y))) * side;
        return (below(x) + below(y)) & 1 ? toEdge : -toEdge;
    });
    return squares & Shape::box(place).grown(-0.3f);
}

void taxiDriverPiece(Model& m, int level)
{
    constexpr std::array taxis{
        &miniTaxi, &plainTaxi, &upgradedTaxi, &superTaxi, &comfortableTaxi, &enlargedTaxi, &stellarTaxi, &premiumTaxi};
    m.placed({-2, 0, 0}, 1, 10, [&] { taxis[level](m); });
}

}
