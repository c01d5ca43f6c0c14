/*
 * Draws the sandstone models and passes them as function pointers to SourceLook and MineLook,
 * whose build picks what a level needs. stepPyramid serves both the small pyramids of the source
 * and the great one of the mine, and sandstoneBlock recurs in the barrow, the cart and the mine's
 * cargo. Sizes drive the source and obstacle shapes: higher ones add steps or further mesas. Lapis
 * blue marks the worked pieces throughout.
 */
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Sandstone is piled into pyramids and is found as striped mesas among cacti. Its mine is a great pyramid.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr unsigned lapis = 0x3868d8;
constexpr Stuff brokenSandstone{0xf8c474, Grain::Rock, 0, 2.5f}, desertSand{0xfce0a4};

void sandstoneLadle(Model& m)
{
    // The clip takes off what lies above height 22, leaving a bowl of a ball that would reach 43.
    // The silver ring at the same height covers the cut edge.
    m.clipped({0, 22, 0}, {0, 1, 0}, [&] { m.ball({4, 21, 4}, 22, lacquer(lapis)); });
    m.ring({4, 22, 4}, {0, 1, 0}, 21, 2.2f, silver);
    m.limb({-8, 21, 20}, {-22, 36, 34}, 2.8f, silver);
    m.limb({-16, 30, 28}, {-27, 42, 39}, 4, darkTimber);
    lumps(m, {4, 20, 4}, 19, 4, brokenSandstone);
}

void sandstoneBarrow(Model& m)
{
    m.placed({0, 0, -2}, 1, 205, [&] { // It faces the other way than the barrows of iron and cement.
        barrow(m, planks.tinted(0x5080e8));
        // x also serves as the turn, so the two blocks lie askew by -13 and 10 degrees.
        for (const float x : {-13.0f, 10.0f}) put(m, &sandstoneBlock, {x, 36, 0}, 0.76f, x);
    });
}

void sandstoneCart(Model& m)
{
    for (const float z : {-14.0f, 14.0f}) m.limb({-20, 24, z}, {-48, 6, z}, 2.6f, darkTimber);
    tray(m, {4, 22, 0}, {66, 20, 46}, planks.tinted(0x5080e8), brokenSandstone);
    for (const float z : {-26.0f, 26.0f}) spokedWheel(m, {6, 20, z}, 20, 3.2f, darkTimber, timber);
    m.placed({4, 36, 0}, 0.95f, 0, [&] { stacked(m, &sandstoneBlock, 2, {28, 22}); });
}

void stepPyramid(Model& m, Vector3 foot, int steps, float base, float stepHeight)
{
    for (int i = 0; i < steps; ++i) {
        // Dividing by steps + 1 keeps the last tier wide enough to carry the tip. Five steps on a
        // base of 122 give 122, 101.7, 81.3, 61 and 40.7, then a tip cut from 20.3. The cast
        // matters, as integer division would make each tier full width.
        const float side = base * (1 - static_cast<float>(i) / (steps + 1));
        m.pyramid(foot + Vector3{0, stepHeight * i, 0}, {side, stepHeight, side},
            sandstoneBlocks.tinted(mixed(0xf0b468, 0xfcdc98, static_cast<float>(i) / steps)), 0.92f);
    }
    const float top = base / (steps + 1);
    m.pyramid(foot + Vector3{0, stepHeight * steps, 0}, {top * 1.3f, top * 1.2f, top * 1.3f}, lacquer(lapis));
}

void smallPyramid(Model& m, int size)
{
    patch(m, {}, 38 + 5.0f * size, desertSand);
    stepPyramid(m, {-3, 2, -3}, 2 + size, 50 + 10.0f * size, 18 + size);
    pickaxe(m, {30, 36, 12}, {34, 2, 30});
}

// A steep rock with a flat top, whose layers show.
void mesa(Model& m, Vector3 foot, float width, float height, int seed)
{
    constexpr std::array layers{0xe09050u, 0xfcdca0u, 0xd47c48u, 0xf8c888u};
    m.clipped(foot + Vector3{0, height, 0}, {0, 1, 0},
        [&] { m.rock(foot, {width, 2.1f * height, width}, seed, brokenSandstone.tinted(0xf0b068)); });
    // A layer is drawn if it ends at least 1 below the top. At height 40 the bands are 7 to 13 and
    // 22 to 28; a third would end at 43.
    for (int i = 0; 15 * i + 14 < height; ++i) m.band(15.0f * i + 7, 15.0f * i + 13, layers[i % 4]);
    // This band straddles the cut, so the flat top gets the pale colour as well as its edge.
    m.band(height - 1.5f, height + 1, 0xf4c884);
}

void cactus(Model& m)
{
    const Stuff skin{0x38a060};
    m.limb({}, {0, 32, 0}, 6, skin);
    pipework(m, {{0, 13, 0}, {8, 14, -8}, {8.5f, 24, -8.5f}}, 3.8f, skin);
    pipework(m, {{0, 18, 0}, {-8, 19, 8}, {-8.5f, 28, 8.5f}}, 3.8f, skin);
    blossom(m, {1, 38, 1}, 5, Tint::pink);
}

void mesas(Model& m, int size)
{
    patch(m, {}, 37 + 3.0f * size, desertSand);
    mesa(m, {-8, 0, -8}, 62 + 3.0f * size, 40 + 17.0f * size, 3);
    if (size >= Medium) mesa(m, {22, 0, -12}, 42, 16 + 14.0f * size, 8);
    if (size >= Big) mesa(m, {-16, 0, 22}, 42, 8 + 9.0f * size, 12);
    // Height 90 suits the main mesa at this size alone; at size 2 it rises to just 74, and the
    // cactus would float.
    if (size == Huge) put(m, &cactus, {-8, 90, -8}, 0.7f);
    put(m, &cactus, {22, 2, 22}, 0.8f + 0.07f * size);
}

void obelisk(Model& m)
{
    m.box({}, {24, 10, 24}, sandstoneBlocks);
    m.pyramid({0, 10, 0}, {18, 78, 18}, desertSand, 0.68f);
    // Boxes and discs take turns up the shaft, 14 apart. The box starts at x -3 and is 6 wide,
    // which centres it.
    for (int i = 0; i < 4; ++i)
        m.paint(i % 2 ? Shape::disc({0, 28 + 14.0f * i}, 3) : Shape::box({-3, 24 + 14.0f * i, 6, 7}), lapis);
    // The cap sits where the shaft ends, 10 + 78 = 88. There the shaft has narrowed to 12.2, so a
    // width of 12.5 covers its top.
    m.pyramid({0, 88, 0}, {12.5f, 12, 12.5f}, gold);
}

void greatPyramid(Model& m)
{
    stepPyramid(m, {-20, 0, -28}, 5, 122, 27);
    put(m, &obelisk, {62, 0, -56}, 1.2f);
    put(m, &cactus, {54, 0, -8}, 1.1f);
}

void templePortal(Model& m)
{
    m.pyramid({0, 0, -19}, {76, 58, 46}, sandstoneBlocks.tinted(0xfcdc98), 0.88f);
    m.box({0, 56, -19}, {74, 9, 46}, desertSand);
    m.band(58, 62, lapis);
    // The faces step forward so that none hides the next: the wall's base ends at z 4, the dark
    // opening at 4.5, the blue posts at 5.5 and the gold lintel at 6.
    m.box({0, 0, 0}, {44, 48, 9}, soot);
    m.mirrored([&] { m.box({25, 0, 2}, {6, 50, 7}, lacquer(lapis)); });
    m.box({0, 47, 2}, {58, 6, 8}, gold);
}

void sandstoneCargo(Model& m)
{
    m.placed({}, 0.78f, 0, [&] { stacked(m, &sandstoneBlock, 2, {28, 22}); });
}
}

void sandstoneSource(Model& m, int level)
{
    SourceLook{{&sandstoneLadle, &sandstoneBarrow, &sandstoneCart}, &smallPyramid, &mesas, &weeds}.build(m, level);
}

void sandstoneMine(Model& m, int level)
{
    MineLook{&greatPyramid, &templePortal, &sandstoneCargo, lapis, desertSand.rgb}.build(m, level);
}

}
