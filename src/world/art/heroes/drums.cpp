/*
 * Builds the drums for hawaiianPiece, which picks one by level and turns it 40 degrees. Each drum
 * is put together from solids in the shared Model, and the flat patterns are painted straight
 * after the solid that carries them. The two larger drums hand their tops to lacedSkin. The level
 * indexes the array directly, so it must be 0, 1 or 2.
 */
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/nature.h"

#include <array>

namespace quarrytide::toy {

namespace {
constexpr Stuff drumSkin{0xfff0d0};

// A skin on a hoop, laced down to a second hoop.
void lacedSkin(Model& m, Vector2 upper, Vector2 lower, int laces, unsigned hoopRgb)
{
    // In both Vector2 arguments x is a radius and y a height. The skin starts 4 below upper.y: for
    // smallDrum's 40 it spans 36 to 41, with the upper hoop at 36.
    m.drum({0, upper.y - 4, 0}, upper.x, 5, drumSkin);
    for (const Vector2 hoop : {Vector2{upper.x, upper.y - 4}, lower})
        m.ring({0, hoop.y, 0}, {0, 1, 0}, hoop.x, 2.3f, {hoopRgb});
    // Each turn of i makes a V from one point on the upper hoop to half a step either way on the
    // lower. With 8 laces, lace 1 starts at 0.125 of a turn and ends at 0.0625 and 0.1875, where
    // its neighbours end too, so the zigzag closes.
    for (int i = 0; i < laces; ++i)
        for (const float way : {-0.5f, 0.5f})
            m.rod(around(1.0f * i / laces, upper.x + 1.5f, upper.y - 4),
                around((i + way) / laces, lower.x + 1.5f, lower.y), 1.2f, drumSkin);
}

void timbrel(Model& m)
{
    m.tilted({0, 9, 0}, {1, 0, 0}, 20, [&] {
        m.drum({}, 24, 11, lacquer(0xf06848));
        m.drum({0, 2, 0}, 21.5f, 9.5f, drumSkin);
        m.paint(Shape::star({}, 11, 6.5f, 5, 3.4f), Tint::pink, Model::From::Top);
        m.paint(Shape::disc({}, 3), Tint::yellow, Model::From::Top);
        for (int i = 0; i < 8; ++i)
            for (const float y : {3.5f, 6.5f}) m.ball(around(i / 8.0f + 0.06f, 24, y), 5, gold, 0.25f);
    });
}

void smallDrum(Model& m)
{
    m.rod({}, {0, 38, 0}, 19, 25, staves.tinted(0xf07850));
    lacedSkin(m, {25.5f, 40}, {21, 7}, 8, Tint::teal);
    m.rod({-34, 2, 16}, {-22, 42, 14}, 1.9f, darkTimber);
    m.ball({-22, 43, 14}, 5, {Tint::red});
}

void bigDrum(Model& m)
{
    m.lathe({}, smoothed({{25, 0}, {24, 5}, {14, 24}, {30, 42}, {31, 74}}), staves.tinted(0xb86438));
    m.band(4, 14, Tint::teal);
    for (int i = -2; i <= 2; ++i)
        m.paint(Shape::polygon({{9.0f * i - 4, 5}, {9.0f * i + 4, 5}, {9.0f * i, 13}}), Tint::yellow);
    lacedSkin(m, {32, 77}, {28, 43}, 9, Tint::red);
    // Seven blossoms run from 0.02 to 0.47 of a turn, so the garland covers just under half of the
    // drum.
    for (int i = 0; i < 7; ++i) blossom(m, around(0.02f + i * 0.075f, 30, 40), 7.5f, i & 1 ? Tint::white : Tint::pink);
}
}

void hawaiianPiece(Model& m, int level)
{
    constexpr std::array drums{&timbrel, &smallDrum, &bigDrum};
    m.placed({}, 1, 40, [&] { drums[level](m); });
}

}
