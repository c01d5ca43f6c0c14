/*
 * Builds the hats of the mayor and the captain, both as pieces on the board and as something for
 * the figures to wear. topHat, peakedCap and captainsCap are shared with the figures, so a change
 * to them shows in both places. The captain's pieces wrap caps in rests and emblems, and
 * captainPiece picks one by level, which must be 0 to 3. The hats are built upwards from about
 * height 0, and whoever uses them moves, tilts and scales them.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// The mayor's top hat and the captain's caps.
namespace quarrytide::toy {

namespace {
constexpr unsigned navy = 0x284888;

void anchorEmblem(Model& m, Vector3 centre, float height)
{
    // The anchor is drawn about the origin and scaled by height / 20, so a height of 14 shrinks it
    // to 0.7, thickness included.
    const Shape anchor = Shape::line({0, -8}, {0, 6}, 2.8f) | Shape::line({-4, 3}, {4, 3}, 2.4f)
        | Shape::disc({0, 7.5f}, 2.6f) | stroke({-7.5f, -2.5f}, {0, -14}, {7.5f, -2.5f}, 2.8f);
    m.placed(centre, height / 20, 0, [&] { m.slab({}, anchor, 3, {gold.rgb, Grain::Plain, 1, 1, 0.3f}); });
}

void sailorsCap(Model& m)
{
    m.rod({}, {0, 11, 0}, 21, 24, bright(Tint::white));
    m.band(2, 4.6f, Tint::blue), m.band(6.4f, 9, Tint::blue);
    // The blue disc lies on the flat top of the brim, so it is painted before the ball of the
    // crown is built.
    m.paint(Shape::disc({}, 20.6f), 0x90a8d8, Model::From::Top);
    m.ball({0, 10, 0}, 19, {0xf0f2fa}, 1.1f);
    m.ball({0, 31, 0}, 3, {Tint::blue});
    m.tilted({0, 20, 17}, {1, 0, 0}, -26, [&] { anchorEmblem(m, {}, 14); });
}

void bosunsCap(Model& m)
{
    for (const float z : {0.0f, 9.0f}) m.beam({-16, 5, z / 2}, {-37 + z / 2, 1.5f, 8 + 1.6f * z}, 7, 2, {navy});
    m.drum({}, 22, 11, {navy});
    m.band(4, 6.5f, gold.rgb);
    m.egg({0, 15, 0}, {28, 7.5f, 27}, bright(Tint::white));
    m.paint(Shape::ring({}, 24, 2.4f), Tint::blue, Model::From::Top);
    m.ball({0, 26, 0}, 7, {Tint::red, Grain::Fur});
}

// The officers' caps lean back on a rest, so that their emblems show.
void deputysCap(Model& m)
{
    m.drum({}, 22, 10, wicker);
    // The radius falls by a third of the height, from about 23.8 at 3.5 to 21.8 at 9.5, so the
    // basket narrows upwards.
    for (const float y : {3.5f, 9.5f}) m.ring({0, y, 0}, {0, 1, 0}, 25 - y / 3, 3.8f, wicker);
    m.tilted({0, 15, -2}, {1, 0, 0}, -10, [&] {
        peakedCap(m, 0x3868b8, Tint::white, 18);
        anchorEmblem(m, {0, 11, 26}, 14);
    });
}

void captainsCapOnLifebuoy(Model& m)
{
    m.drum({}, 22, 14, {navy});
    m.ring({0, 8, 0}, {0, 1, 0}, 27, 8, lacquer(Tint::white));
    // Two strips cross over the middle and reach 40 each way, past the outer edge of the ring at
    // 35. What lands on the ring is four red patches. They come before the cap, which would take
    // the paint otherwise.
    for (const float degrees : {45.0f, 135.0f})
        m.paint(Shape::box({-40, -8, 80, 16}).turned(degrees), Tint::red, Model::From::Top);
    m.tilted({0, 19, -3}, {1, 0, 0}, -12, [&] { captainsCap(m); });
}
}

void topHat(Model& m)
{
    const Stuff silk{0x6c54b8, Grain::Plain, 0.5f, 3};
    m.drum({}, 27, 3.5f, silk);
    m.ring({0, 3, 0}, {0, 1, 0}, 26.5f, 2.2f, silk);
    m.lathe({}, smoothed({{18.5f, 2}, {16.5f, 18}, {21, 35}, {20, 37}, {17, 37}}), silk);
    m.rod({0, 4, 0}, {0, 13, 0}, 19, 18, {0xe8483c});
    // The smaller box is cut out of the larger, so the red band shows through the buckle.
    m.slab({0, 8.5f, 19}, Shape::box({-5.5f, -5.5f, 11, 11}, 2) - Shape::box({-2.6f, -2.8f, 5.2f, 5.6f}), 2.6f, gold);
}

void peakedCap(Model& m, unsigned crownRgb, unsigned bandRgb, float height)
{
    m.tilted({0, 2.5f, 14}, {1, 0, 0}, 15, [&] { m.egg({}, {20, 2.2f, 18}, lacquer(0x302c44)); });
    // The height covers the side of the crown only. It ends 2 below that, and the flattened egg on
    // top rises above it.
    m.rod({0, 7, 0}, {0, height - 2, 0}, 22, 27, {crownRgb});
    m.tilted(
        {0, height - 2, 0}, {1, 0, 0}, -4, [&] { m.egg({}, {28, 6.5f, 27}, {crownRgb, Grain::Plain, 0, 2, 0.15f}); });
    m.drum({}, 22.6f, 8, {bandRgb});
}

void captainsCap(Model& m)
{
    peakedCap(m, Tint::white, navy, 20);
    m.mirrored([&] {
        m.curve({20, 4, 11}, {14, 3.6f, 24}, {0, 3.6f, 23.5f}, 1.5f, 1.5f, gold);
        m.ball({20, 4, 11}, 2.6f, gold);
        // Three leaves climb on each side of the emblem, each one further out, higher and further
        // back than the last, to follow the round of the cap.
        for (int i = 0; i < 3; ++i)
            wisp(m, {7 + 3.5f * i, 9.5f + i, 24.0f - i}, {11 + 3.8f * i, 15.0f + i, 24.5f - 1.5f * i}, 3.4f, gold);
    });
    m.egg({0, 13, 24.5f}, {7.5f, 8.5f, 2.6f}, {navy});
    anchorEmblem(m, {0, 13, 27}, 13);
}

void mayorPiece(Model& m, int)
{
    // The mayor has a single hat, so the level is ignored.
    m.placed({}, 1.08f, 30, [&] { topHat(m); });
}

void captainPiece(Model& m, int level)
{
    constexpr std::array caps{&sailorsCap, &bosunsCap, &deputysCap, &captainsCapOnLifebuoy};
    // Each level adds a tenth to the size, up to 1.3 at level 3.
    m.placed({}, 1 + 0.1f * level, 30, [&] { caps[level](m); });
}

}
