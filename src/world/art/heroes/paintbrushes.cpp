/*
 * Builds one model for each of nine levels by combining a puddle or a vessel with one to three
 * brushes. designerPiece picks a builder by level, and the builder lays the vessel around the
 * origin first and then sets the brushes into it through leaning. The three brush makers draw
 * upright from about y = 0, so one maker serves several levels with other colors, widths and
 * handles.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// The designer's brushes. Their names tell only colors, so each also gets a shape and a vessel of its own.
namespace quarrytide::toy {

namespace {
constexpr Stuff bristles{0xf8e4b8, Grain::Straw};

void puddle(Model& m, float radius, unsigned rgb)
{
    m.ball({}, radius, lacquer(rgb), 0.16f);
    // Six blobs centred at 0.9 of the radius break up the round edge. For a radius of 30 they sit
    // 27 out and are at least 7.2 in size, so they reach past it.
    for (int i = 0; i < 6; ++i)
        m.ball(around(i / 6.0f + 0.05f * scatter(i), radius * 0.9f), radius * (0.24f + 0.16f * scatter(i, 3)),
            lacquer(rgb), 0.4f);
}

// Paint runs down from its rim.
void paintPot(Model& m, float radius, float height, const Stuff& tin, unsigned rgb)
{
    m.drum({}, radius, height, tin);
    for (int i = -2; i <= 2; ++i) {
        const float x = radius * 0.34f * i;
        m.paint(Shape::line({x, height}, {x, height * (0.85f - 0.5f * scatter(i, 5))}, radius * 0.3f), rgb);
    }
    m.ring({0, height, 0}, {0, 1, 0}, radius - 0.6f, 1.9f, tin);
    // The surface stays 1.5 inside the pot's radius, so that the rim frames it.
    m.ball({0, height, 0}, radius - 1.5f, lacquer(rgb), 0.1f);
}

void flatBrush(Model& m, const Stuff& handle, unsigned rgb, float width)
{
    const float half = width / 2;
    // The neck widens from 4 at y = 26 to width - 4 at y = 39. It starts inside the oval, which
    // ends at 33, so the union has no gap.
    const Shape neck = Shape::polygon({{-2, 26}, {2, 26}, {half - 2, 39}, {2 - half, 39}}, 2);
    m.slab({}, oval({0, 16}, 5, 17) | neck, 6, handle);
    m.softBox({0, 46, 0}, {width + 1, 24, 7}, 3, bristles);
    // A width of 19 gives strokes at x = -7, -2.4, 2.2 and 6.8. They start at 72, above the
    // bristles' top at 70, so that the tip is covered.
    for (float x = 2.5f - half; x < half; x += 4.6f)
        m.paint(Shape::line({x, 72}, {x, 62 - 5 * scatter(below(x))}, 5.4f), rgb);
    m.box({0, 39, 0}, {width + 2, 9, 8.5f}, silver);
}

void fanBrush(Model& m, const Stuff& handle, unsigned rgb)
{
    m.limb({0, 2, 0}, {0, 40, 0}, 2.6f, 4, handle);
    // Seven wisps share a root at y = 44 and spread from -45 to 45 degrees. The band is set inside
    // the tilt, so it is measured along the wisp and the painted edge follows the fan.
    for (int i = -3; i <= 3; ++i)
        m.tilted(
            {0, 44, 0}, {0, 0, 1}, 15.0f * i, [&] { wisp(m, {}, {0, 29, 0}, 8, bristles, 0.3f), m.band(17, 30, rgb); });
    m.rod({0, 38, 0}, {0, 50, 0}, 4.4f, 5.6f, silver);
}

void leaning(Model& m, Vector3 foot, float scale, float degrees, const Model::Build& build)
{
    // The tilt goes round the foot and the scale is applied inside it, so the foot stays put
    // whatever the size or angle.
    m.tilted(foot, {0, 0, 1}, degrees, [&] { m.placed({}, scale, 0, build); });
}

void palette(Model& m, Vector3 centre, float radius, const Stuff& board)
{
    constexpr unsigned dabs[] = {Tint::red, Tint::orange, Tint::green, Tint::sky, Tint::violet};
    m.tilted(centre, {1, 0, 0}, -22, [&] {
        m.placed({}, radius / 30, 0, [&] {
            m.slab({}, oval({}, 32, 26) - Shape::disc({27, -17}, 10) - Shape::disc({10, -9}, 4.5f), 4, board);
            // The dabs lie at 50, 93, 136, 179 and 222 degrees on an ellipse, which leaves the
            // lower right free for the two cut-outs.
            for (int i = 0; i < 5; ++i) {
                const float angle = radians(50 + 43 * i);
                m.egg({21 * std::cos(angle), 16 * std::sin(angle), 2}, {5.6f, 5.2f, 3}, lacquer(dabs[i]));
            }
        });
    });
}

void redBrush(Model& m)
{
    puddle(m, 17, Tint::red);
    leaning(m, {-8, 1, 0}, 0.85f, -22, [&] { paintbrush(m, timber, Tint::red, 13); });
}

void orangeBrush(Model& m)
{
    puddle(m, 22, Tint::orange);
    leaning(m, {-8, 1, 0}, 0.88f, -20, [&] { flatBrush(m, lacquer(Tint::orange), Tint::orange, 19); });
}

void yellowBrush(Model& m)
{
    paintPot(m, 17, 18, lacquer(Tint::white), Tint::yellow);
    leaning(m, {-3, 8, 0}, 1.05f, -16, [&] { paintbrush(m, lacquer(Tint::yellow), Tint::yellow, 17); });
}

void lightBlueBrush(Model& m)
{
    paintPot(m, 20, 22, lacquer(Tint::white), 0x68d4fc);
    leaning(m, {-3, 10, 0}, 1.02f, -14, [&] { fanBrush(m, lacquer(0x68d4fc), 0x68d4fc); });
}

void blueBrush(Model& m)
{
    paintPot(m, 23, 28, silver, 0x3064e8);
    leaning(m, {-3, 16, 0}, 1.08f, -14, [&] { flatBrush(m, lacquer(0x3064e8), 0x3064e8, 32); });
}

void violetBrush(Model& m)
{
    puddle(m, 30, Tint::violet);
    paintPot(m, 24, 32, silver, Tint::violet);
    leaning(m, {-4, 20, 0}, 0.95f, 22, [&] { flatBrush(m, timber, Tint::violet, 18); });
    leaning(m, {2, 18, 2}, 1.25f, -14, [&] { paintbrush(m, lacquer(Tint::violet), Tint::violet, 19); });
}

void pinkBrush(Model& m)
{
    puddle(m, 33, Tint::pink);
    paintPot(m, 26, 34, lacquer(Tint::white), Tint::pink);
    leaning(m, {-6, 22, 0}, 1, 28, [&] { paintbrush(m, timber, Tint::pink, 14); });
    leaning(m, {6, 22, 0}, 0.95f, -30, [&] { flatBrush(m, timber, Tint::pink, 16); });
    leaning(m, {0, 22, 4}, 1.25f, 0, [&] { fanBrush(m, lacquer(Tint::pink), Tint::pink); });
    bow(m, {0, 20, 27}, 26, 0xe83880);
}

void goldBrush(Model& m)
{
    palette(m, {-8, 36, -12}, 40, timber);
    m.placed({10, 0, 12}, 1, 0, [&] { paintPot(m, 22, 26, gold, 0xffe468); });
    leaning(m, {8, 16, 12}, 1.45f, -10, [&] { paintbrush(m, gold, gold.rgb, 19); });
}

void premiumBrush(Model& m)
{
    constexpr unsigned rainbow[] = {Tint::red, Tint::orange, Tint::yellow, Tint::green, Tint::sky, Tint::violet};
    m.clipped({0, 34, 0}, {0, -1, 0}, [&] {
        for (int i = 0; i < 6; ++i) m.ring({0, 34, -12}, {0, 0.25f, 1}, 48 - 4.6f * i, 3, bright(rainbow[i]));
    });
    m.mirrored([&] {
        for (const Vector3 at : {Vector3{30, 28, -6}, {40, 31, -7}, {48, 27, -7}}) m.ball(at, 8, bright(Tint::white));
    });
    m.lathe({0, 0, 4}, smoothed({{22, 0}, {20, 5}, {7, 9}, {22, 18}, {26, 36}}), gold);
    m.ball({0, 36, 4}, 23, lacquer(Tint::violet), 0.1f);
    gem(m, {0, 25, 28}, 6, Tint::red);
    leaning(m, {0, 26, 4}, 1.4f, -5, [&] {
        flatBrush(m, gold, Tint::white, 28);
        // The strokes spread from ±12 at the bottom to ±12.5 at the top. With a radius of 3.2
        // around z = 1.5 they stick out of the bristles, whose front is at 3.5.
        for (int i = 0; i < 6; ++i)
            m.limb({-12 + 4.8f * i, 60, 1.5f}, {-12.5f + 5 * i, 69, 1}, 3.2f, lacquer(rainbow[i]));
        gem(m, {0, 43.5f, 4.5f}, 3.6f, Tint::sky);
    });
}
}

void paintbrush(Model& m, const Stuff& handle, unsigned paintRgb, float width)
{
    // Thickness follows from the width. For 19 the handle ends at a radius of 5.7, the collar
    // grows from 6.27 to 6.84 and the bristles have 9.5, so each part stands out from the one
    // below.
    const float half = width / 2;
    m.limb({0, 2, 0}, {0, 36, 0}, 2.4f, half * 0.6f, handle);
    m.rod({0, 35, 0}, {0, 46, 0}, half * 0.66f, half * 0.72f, silver);
    m.ball({0, 51, 0}, half, bristles, 1.1f);
    m.band(51, 70, paintRgb);
    m.curve({0, 54, 0}, {0, 65, 0}, {4, 71, 0}, half * 0.9f, 0.8f, lacquer(paintRgb));
}

void designerPiece(Model& m, int level)
{
    // The order is that of the levels. The level is used as an index as it stands, so it must be
    // from 0 to 8.
    constexpr std::array brushes{&redBrush, &orangeBrush, &yellowBrush, &lightBlueBrush, &blueBrush, &violetBrush,
        &pinkBrush, &goldBrush, &premiumBrush};
    m.placed({}, 1, 34, [&] { brushes[level](m); });
}

}
