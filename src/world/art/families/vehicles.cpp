/*
 * Builds six vehicles from simple solids, from a kick scooter at level 0 to a bus at level 5. The
 * entry point uses the level to pick a builder and a turn from two parallel arrays, then runs the
 * builder inside a placement. The builders put the ground at y = 0 and the front toward positive
 * x. Paint follows the solid it is meant for, so the order of the calls decides where windows and
 * stripes land.
 */
#include "world/art/families/families.h"
#include "world/art/kit/props.h"

#include <array>

// Vehicles drive along x and show the player the side that faces z.
namespace quarrytide::toy {

namespace {
constexpr unsigned windowPane = 0xa4e4ff;

void handlebar(Model& m, Vector3 centre, float width, unsigned grips)
{
    // The grips cover the outer fifth at both ends: on a bar 30 wide they run from 9 to 15 on
    // either side of the centre.
    m.rod(centre - Vector3{0, 0, width / 2}, centre + Vector3{0, 0, width / 2}, 2, silver);
    for (const float side : {-1.0f, 1.0f})
        m.limb(centre + Vector3{0, 0, side * width * 0.3f}, centre + Vector3{0, 0, side * width / 2}, 3, {grips});
}

// The axles are two places along x, and the track is the distance between wheel centres in z. Hubs
// sit one radius up, so the tyres stand on the ground.
void fourTyres(Model& m, Vector2 axles, float track, float radius, unsigned hub = 0xe8eef6)
{
    for (const float x : {axles.x, axles.y})
        for (const float z : {-track / 2, track / 2}) tyre(m, {x, radius, z}, radius, radius * 0.75f, hub);
}

void headlamps(Model& m, Vector3 right, float radius)
{
    // The caller gives the lamp on the positive z side, and the sign of z yields the other. The
    // glowing ball reaches 0.45 + 0.78 = 1.23 radii forward, so it bulges out of the silver one,
    // which stays visible as a rim.
    for (const float side : {-1.0f, 1.0f}) {
        const Vector3 at{right.x, right.y, right.z * side};
        m.ball(at, radius, silver);
        m.ball(at + Vector3{radius * 0.45f, 0, 0}, radius * 0.78f, lamp);
    }
}

void kickScooter(Model& m)
{
    const Stuff frame = lacquer(Tint::sky);
    tyre(m, {-23, 8, 0}, 8, 6, Tint::yellow), tyre(m, {23, 8, 0}, 8, 6, Tint::yellow);
    m.softBox({-3, 6, 0}, {34, 5, 15}, 2.5f, frame);
    m.paint(Shape::box({-16, -4.5f, 24, 9}, 3), 0x28407c, Model::From::Top);
    m.curve({-16, 11, 0}, {-21, 22, 0}, {-30, 16, 0}, 2.6f, 2.2f, frame);
    m.limb({11, 9, 0}, {20, 23, 0}, 3.2f, frame);
    m.limb({22, 15, 0}, {19, 32, 0}, 3.6f, frame);
    m.rod({19, 32, 0}, {15, 55, 0}, 2.3f, silver);
    handlebar(m, {15, 55, 0}, 30, Tint::red);
}

void bicycle(Model& m)
{
    const Stuff frame = lacquer(Tint::red);
    const Vector3 rear{-25, 18, 0}, front{26, 18, 0}, crank{-3, 16, 0}, seat{-11, 42, 0}, head{18, 44, 0};
    for (const Vector3 hub : {rear, front}) spokedWheel(m, hub, 18, 2.3f, rubber, silver);
    // The tubes share five named joints, so moving a joint moves the tubes that end there. The
    // shift of 2 in z brings the frame toward the player's side of the wheels.
    for (const auto& [from, to] :
        {std::pair{rear, crank}, {rear, seat}, {crank, seat}, {crank, head}, {seat, head}, {head, front}})
        m.limb(from + Vector3{0, 0, 2}, to + Vector3{0, 0, 2}, 2.4f, frame);
    m.rod(crank, crank + Vector3{0, 0, 5}, 5.5f, silver);
    m.box(crank + Vector3{4, -7, 8}, {7, 2.5f, 7}, rubber);
    m.rod(seat, seat + Vector3{-2, 7, 0}, 1.8f, silver);
    m.egg(seat + Vector3{-2, 9, 0}, {9, 3.4f, 6}, darkTimber);
    m.rod(head, head + Vector3{-3, 13, 0}, 2, silver);
    handlebar(m, head + Vector3{-3, 13, 0}, 30, Tint::cream);
    m.placed(head + Vector3{11, -2, 0}, 1, 0, [&] { basket(m, 8.5f, 11); });
}

void motorScooter(Model& m)
{
    const Stuff body = lacquer(0x38d0b4);
    tyre(m, {-25, 11, 0}, 11, 9), tyre(m, {29, 11, 0}, 11, 9);
    // The clip drops what lies below its plane, so the rear body ends at y = 12 and the lower part
    // of the tyre stays in view.
    m.clipped({0, 12, 0}, {0, -1, 0}, [&] { m.egg({-21, 19, 0}, {23, 19, 15}, body); });
    m.clipped({0, 15, 0}, {0, -1, 0}, [&] { m.egg({29, 15, 0}, {15, 12, 8.5f}, body); });
    m.softBox({4, 9, 0}, {30, 5, 24}, 2.5f, {Tint::cream});
    // Leaning 6 degrees over a height of 38 takes the top of the shield about 4 back, where it
    // meets the steering column.
    m.tilted({19, 10, 0}, {0, 0, 1}, 6, [&] { m.softBox({}, {8, 38, 27}, 4, body); });
    m.softBox({-19, 35, 0}, {34, 9, 18}, 4.5f, {0xa86038});
    m.limb({17, 44, 0}, {15, 57, 0}, 4, body);
    handlebar(m, {14, 58, 0}, 36, 0xa86038);
    m.ball({18, 58, 0}, 7.5f, body);
    m.ball({22, 58, 0}, 5.4f, lamp);
    m.ball({-43, 24, 0}, 3.4f, lacquer(Tint::red));
}

void car(Model& m)
{
    const Stuff body = lacquer(Tint::red);
    m.softBox({0, 7, 0}, {86, 25, 44}, 11, body);
    m.softBox({-6, 18, 0}, {52, 37, 39}, 13, body);
    m.paint(Shape::box({-25, 34, 17, 13}, 4) | Shape::box({-5, 34, 18, 13}, 4), windowPane);
    // Seen from the side, a shape's first coordinate is z rather than x, so this pane spans z from
    // -13 to 13.
    m.paint(Shape::box({-13, 34, 26, 14}, 4), windowPane, Model::From::Side);
    // These are the wheel arches. Their x and the axles passed to fourTyres belong together and
    // have to move together.
    for (const float x : {-24.0f, 25.0f})
        for (const float z : {-18.0f, 18.0f})
            m.clipped({0, 12, 0}, {0, -1, 0}, [&] { m.egg({x, 13, z}, {16, 15, 8}, body); });
    fourTyres(m, {-24, 25}, 45, 11);
    for (const float x : {-43.0f, 43.0f}) m.limb({x, 11, -16}, {x, 11, 16}, 3.2f, silver);
    headlamps(m, {39, 23, 13}, 5.4f);
    m.box({-2, 27, 22}, {6, 1.8f, 2}, silver);
}

void jeep(Model& m)
{
    const Stuff body = lacquer(0xffb424);
    m.softBox({0, 15, 0}, {88, 25, 46}, 4, body);
    // The five slots must be painted before the cabin is added, while the lower body is still the
    // latest solid.
    for (int i = -2; i <= 2; ++i) m.paint(Shape::line({4.0f * i, 24}, {4.0f * i, 35}, 2), Tint::ink, Model::From::Side);
    m.softBox({-13, 34, 0}, {58, 30, 44}, 4, body);
    m.paint(Shape::box({-37, 43, 21, 15}, 2.5f) | Shape::box({-12, 43, 23, 15}, 2.5f), windowPane);
    m.paint(Shape::box({-17, 43, 34, 15}, 2.5f), windowPane, Model::From::Side);
    m.softBox({-13, 62, 0}, {62, 5, 48}, 2.5f, {Tint::cream});
    m.softBox({-22, 67, 0}, {26, 11, 30}, 3, {Tint::teal});
    m.rod({1, 72, -16}, {1, 72, 16}, 6, {Tint::red});
    // One slab for each axle is 57 wide in z, enough to serve as the mudguard of both its wheels.
    for (const float x : {-26.0f, 27.0f}) m.pyramid({x, 26, 0}, {38, 7, 57}, rubber, 0.8f);
    fourTyres(m, {-26, 27}, 47, 14, Tint::cream);
    m.softBox({46, 13, 0}, {6, 7, 50}, 2.5f, iron);
    headlamps(m, {43, 31, 16}, 5);
}

void bus(Model& m)
{
    m.softBox({0, 10, 0}, {172, 66, 64}, 12, lacquer(0x38a4f0));
    m.band(39, 67, Tint::cream);
    m.band(31, 35, Tint::yellow);
    // The cream band is already there, and the windows go over it. The last one starts at 26 and
    // ends at 47, which leaves 6 before the door at 53.
    for (int i = 0; i < 5; ++i) m.paint(Shape::box({-74 + 25.0f * i, 43, 21, 20}, 4), 0x5cc0f0);
    m.paint(Shape::box({53, 16, 21, 47}, 3), 0x28508c);
    m.paint(Shape::box({55.5f, 30, 7, 30}, 2) | Shape::box({64.5f, 30, 7, 30}, 2), windowPane);
    m.paint(Shape::box({-23, 42, 46, 22}, 5), 0x5cc0f0, Model::From::Side);
    m.paint(Shape::box({-10, 22, 20, 7}, 2), 0x28508c, Model::From::Side);
    for (const float x : {-44.0f, 2.0f}) m.softBox({x, 74, 0}, {32, 7, 32}, 3, silver);
    m.softBox({70, 72, 0}, {10, 13, 34}, 3, lacquer(Tint::red));
    // This strip belongs to the red sign just added, which spans y from 72 to 85, and not to the
    // bus body.
    m.paint(Shape::box({-12, 77, 24, 5}, 1), lamp.rgb, Model::From::Side);
    fourTyres(m, {-50, 32}, 57, 15);
    m.limb({86, 15, -26}, {86, 15, 26}, 4, silver);
    headlamps(m, {83, 27, 20}, 6);
}
}

void vehicle(Model& m, int level)
{
    constexpr std::array vehicles{&kickScooter, &bicycle, &motorScooter, &car, &jeep, &bus};
    // Long vehicles turn less, so that the player sees more of their side; the bus does not turn
    // at all. The level indexes both arrays directly and must lie from 0 to 5.
    constexpr std::array turns{36.0f, 38.0f, 34.0f, 8.0f, 4.0f, 0.0f};
    m.placed({-4, 0, 2}, level == 0 ? 1.12f : 1, turns[level], [&] { vehicles[level](m); });
}

}
