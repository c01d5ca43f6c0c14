/*
 * Builds three farm animals from eggs, balls and rods, with shared helpers for legs and eyes.
 * Paired parts are given for the right side and mirrored across x, so a change there reaches both
 * sides. Bodies overlap legs and heads on purpose, which hides the joints.
 */
#include "world/art/resources/livestock.h"

#include "world/art/kit/stuffs.h"

namespace quarrytide::toy {

namespace {
// The hip gives the side, the leg's length and the distance to front and back; two legs and the
// mirror make four. The hoof band belongs inside the loop, directly after its leg. Length must
// reach into the body: the pig's legs end at 10 and its belly starts at 4.5.
void fourLegs(Model& m, Vector3 hip, float radius, const Stuff& stuff, unsigned hoofRgb)
{
    m.mirrored([&] {
        for (const float z : {-hip.z, hip.z}) {
            m.drum({hip.x, 0, z}, radius, hip.y, stuff);
            m.band(0, 2.5f, hoofRgb);
        }
    });
}

void beadyEyes(Model& m, Vector3 rightEye, float radius)
{
    m.mirrored([&] { m.ball(rightEye, radius, lacquer(Tint::ink)); });
}
}

void farmPig(Model& m)
{
    const Stuff skin{.rgb = 0xffc0c4, .glow = 0.2f}, snout{0xf890a0};
    fourLegs(m, {7.5f, 10, 9}, 4, skin, 0xb86070);
    m.egg({0, 18, -2}, {15, 13.5f, 19}, skin);
    m.ball({0, 21, 12}, 12.5f, skin);
    m.rod({0, 19, 20}, {0, 20.5f, 27}, 5.8f, snout);
    for (const float x : {-2.3f, 2.3f}) m.spot({x, 20.5f, 27}, 1.4f, 0x984058);
    beadyEyes(m, {5.6f, 27.5f, 20.4f}, 1.9f);
    m.mirrored([&] { m.limb({7, 30, 11}, {11.5f, 36, 14}, 4.2f, 1.4f, snout); });
    m.curve({0, 24, -19}, {0, 26, -28}, {2, 31, -22}, 1.8f, 1.3f, snout);
}

void farmSheep(Model& m)
{
    const Stuff fleece{.rgb = 0xfffcf4, .glow = 0.15f}, face{0x887090};
    fourLegs(m, {7, 14, 8}, 3, face, Tint::ink);
    m.egg({0, 22, -2}, {13, 11, 16}, fleece);
    for (int i = 0; i < 14; ++i) {
        // Falls from 0.95 to -0.35 over the 14 tufts, so wool covers the back and flanks but not
        // the belly. It must stay within -1 and 1 for the square root below.
        const float rise = 1 - 1.4f * (i + 0.5f) / 14;
        // Steps of 0.382 of a turn, the golden angle, keep tufts from lining up.
        const Vector3 out = around(i * 0.382f, std::sqrt(1 - rise * rise), rise);
        m.ball({out.x * 10, 22 + out.y * 8, out.z * 13 - 2}, 7, fleece);
    }
    m.egg({0, 26, 18}, {8, 8.5f, 9.5f}, face);
    for (const float x : {-4.2f, 4.2f}) m.spot({x, 30, 24.5f}, 2.9f, Tint::white), m.spot({x, 30, 25}, 1.5f, Tint::ink);
    m.spot({0, 25, 27.5f}, 1.8f, Tint::pink);
    m.mirrored([&] { m.egg({10, 28, 16}, {5.5f, 2.4f, 3}, face); });
    m.ball({0, 34, 15}, 6.5f, fleece, 0.8f);
}

void farmCow(Model& m)
{
    const Stuff hide{Tint::white};
    constexpr unsigned patches = 0x484058;
    fourLegs(m, {8, 16, 12}, 4.2f, hide, patches);
    m.egg({0, 25, -3}, {15, 14, 23}, hide);
    // The spots lie near the hide's surface and follow the body's egg at once, before the head is
    // added.
    for (const Vector3 at : {Vector3{13, 30, -10}, {-3, 39, 2}, {14, 21, 6}, {-14, 27, -6}}) m.spot(at, 7.5f, patches);
    m.ball({0, 35, 20}, 11.5f, hide);
    m.spot({-8, 43, 20}, 6, patches);
    m.egg({0, 30, 28}, {9, 6.2f, 6}, {0xffb0bc});
    for (const float x : {-3.5f, 3.5f}) m.spot({x, 32.5f, 33}, 1.4f, 0x984058);
    beadyEyes(m, {5, 40, 28.3f}, 1.9f);
    m.mirrored([&] {
        m.egg({13, 38, 18}, {5.5f, 2.6f, 3}, {patches});
        m.limb({5, 44, 19}, {8, 51, 19}, 2.4f, 1.2f, {0xffe0a0});
    });
    m.ball({0, 19, 22}, 3.6f, gold);
}

}
