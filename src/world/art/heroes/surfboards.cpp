/*
 * Builds six surfboards, one for each level from 0 to 5, from mirrored outlines, and sets them in
 * a heap that grows with the level. The deck is painted inside an outline shrunk by 2.8, which
 * leaves the rail color as a rim, and wide patterns are cut to the same shape. surferPiece adds a
 * star from level 2 and a wave from level 4.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// Surfboards stick upright in a heap of sand, with their decks towards z.
namespace quarrytide::toy {

namespace {
// The edge is a list of {half width, height} from the tail to the nose.
Shape boardOutline(const std::vector<Vector2>& edge)
{
    std::vector<Vector2> corners = smoothed(edge);
    // The edge gives the right side, and this adds the left side from nose to tail. The walk
    // starts one before the last point because the nose, at x = 0, would otherwise appear twice.
    for (size_t i = corners.size() - 1; i-- > 0;) corners.push_back({-corners[i].x, corners[i].y});
    return Shape::polygon(std::move(corners), 1);
}

void deck(Model& m, const Shape& outline, unsigned railRgb, unsigned deckRgb)
{
    m.slab({}, outline, 6, {railRgb, Grain::Plain, 0.4f, 3, 0.2f});
    m.paint(outline.grown(-2.8f), deckRgb);
}

void fishBoard(Model& m)
{
    // The triangle starts at y = -2, below the tail, so that the cut opens through the edge. It is
    // taken off before deck runs, so the rim follows the notch as well.
    const Shape swallowTail = Shape::polygon({{-9, -2}, {9, -2}, {0, 14}});
    deck(m, boardOutline({{12, 0}, {9, 13}, {21, 32}, {12, 54}, {0, 62}}) - swallowTail, Tint::white, Tint::orange);
    for (const float y : {24.0f, 33.0f}) m.paint(stroke({-10, y + 3}, {0, y - 4}, {10, y + 3}, 3), Tint::white);
    paintEye(m, {2, 47}, 3.6f, Tint::white);
}

void hybridBoard(Model& m)
{
    const Shape outline = boardOutline({{9, 0}, {21, 26}, {21, 62}, {9, 84}, {0, 88}});
    deck(m, outline, Tint::white, Tint::violet);
    m.paint(outline.grown(-2.8f) & Shape::polygon({{-25, 0}, {25, 0}, {25, 62}, {-25, 34}}), Tint::yellow);
    // The patch's slanted edge is at about 37.9 for x = -18 and 58.1 for x = 18, so this line runs
    // along it.
    m.paint(Shape::line({-18, 38}, {18, 58}, 4), Tint::white);
}

void gunBoard(Model& m)
{
    deck(m, boardOutline({{2, 0}, {17, 32}, {18, 64}, {8, 94}, {0, 110}}), Tint::yellow, Tint::red);
    m.paint(Shape::polygon({{-2, 86}, {7, 86}, {2, 62}, {9, 62}, {-5, 22}, {-1, 52}, {-9, 52}}, 0.6f), Tint::yellow);
}

void funboard(Model& m)
{
    deck(m, boardOutline({{11, 0}, {23, 30}, {24, 84}, {13, 111}, {0, 112}}), Tint::white, Tint::pink);
    // Here z is the flower's size, not a depth: 15 gives a star of 15 and 9 with a middle of 4.2.
    for (const Vector3 flower : {Vector3{0, 84, 15}, {-6, 54, 10}, {6, 32, 8}}) {
        m.paint(Shape::star(flower, flower.z, flower.z * 0.6f, 5, flower.z * 0.32f), Tint::white);
        m.paint(Shape::disc(flower, flower.z * 0.28f), Tint::yellow);
    }
}

void longboard(Model& m)
{
    const Shape outline = boardOutline({{14, 0}, {24, 28}, {25, 108}, {16, 134}, {0, 135}});
    deck(m, outline, gold.rgb, 0xd8904c);
    m.paint(outline.grown(-2.8f) & Shape::box({-9, 0, 18, 140}), Tint::cream);
    m.paint(outline.grown(-2.8f) & Shape::box({-4.5f, 0, 9, 140}), Tint::teal);
    m.paint(Shape::star({0, 92}, 20, 14, 12, 0.5f), Tint::red);
    m.paint(Shape::disc({0, 92}, 11.5f), Tint::yellow);
}

// It rolls up behind the board from the left, and its crest falls over to the right.
void breakingWave(Model& m, float height)
{
    // The wave is drawn 50 high, as the large disc's top is at 22 + 28, and then scaled. Level 4
    // asks for 44, which gives 0.88.
    m.placed({-4, 0, -17}, height / 50, 0, [&] {
        const Shape swell = (Shape::disc({-12, 22}, 28) | oval({0, 0}, 44, 22)) - Shape::disc({2, 26}, 13);
        m.slab({}, swell & Shape::box({-50, 0, 100, 60}), 12, {0x38b4f0, Grain::Plain, 0.5f, 5, 0.3f});
        m.paint(Shape::ring({-8, 22}, 24, 3), 0xa8ecff);
        for (int i = 0; i < 6; ++i) {
            const float angle = radians(180 - 22 * i);
            m.ball({-12 + 27 * std::cos(angle), 22 + 27 * std::sin(angle), 2}, 4 + 0.6f * i, bright(Tint::white));
        }
        for (const Vector3 foam : {Vector3{27, 17, 3}, {35, 12, 3}, {42, 5, 3}})
            m.ball(foam, 5.4f, bright(Tint::white));
    });
}
}

void shortboard(Model& m)
{
    const Shape outline = boardOutline({{7, 0}, {16, 22}, {17, 50}, {8, 70}, {0, 80}});
    deck(m, outline, Tint::white, Tint::sky);
    m.paint(outline.grown(-2.8f) & Shape::box({-20, 46, 40, 6}), Tint::yellow);
    m.paint(outline.grown(-2.8f) & Shape::box({-20, 37, 40, 6}), Tint::red);
}

void surferPiece(Model& m, int level)
{
    constexpr std::array boards{&fishBoard, &shortboard, &hybridBoard, &gunBoard, &funboard, &longboard};
    // The heap grows from 21 at level 0 to 34 at level 5. The star's place is derived from it, so
    // the star moves outwards with the sand.
    const float heap = 21 + 2.6f * level;
    m.ball({}, heap, {0xfbe0a0}, 0.24f);
    m.placed({}, 1, 32, [&] {
        m.tilted({-3, 1, 0}, {0.6f, 0, 1}, -11, [&] { boards[level](m); });
        if (level >= 2) m.tilted({-heap * 0.55f, 6, heap * 0.5f}, {1, 0, 0}, -62, [&] { star(m, {}, 8, {0xf86848}); });
        if (level >= 4) breakingWave(m, 10.0f * level + 4);
    });
}

}
