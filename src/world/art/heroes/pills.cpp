/*
 * Builds three pill models, picked by level from 0 to 2, out of two shared shapes: a flat tablet
 * and a long capsule that its caller aims between two points.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"

#include <array>

namespace quarrytide::toy {

namespace {
// It lies flat, with a groove across it.
void tablet(Model& m, Vector3 foot, float radius, unsigned rgb)
{
    m.placed(foot, radius / 20, 55, [&] {
        m.drum({}, 20, 11, lacquer(Tint::white).rounded(3));
        // The box covers x from -21 to 0, so one half gets the color, and it passes the radius of
        // 20 to reach the edge.
        m.paint(Shape::box({-21, -21, 21, 42}), rgb, Model::From::Top);
        m.paint(Shape::line({0, -20}, {0, 20}, 2.6f), mixed(rgb, Tint::ink, 0.3f), Model::From::Top);
    });
}

// It lies along y, from the middle of its white end.
void capsule(Model& m, float radius, float length)
{
    m.limb({}, {0, length / 2, 0}, radius, lacquer(Tint::white));
    m.ball({0, length, 0}, radius + 0.8f, lacquer(0xf04858));
    m.rod({0, length / 2, 0}, {0, length, 0}, radius + 0.8f, lacquer(0xf04858).rounded(0.01f));
}

void smallPill(Model& m)
{
    m.tilted({0, 5, 0}, {1, 0, 0.5f}, 12, [&] { tablet(m, {}, 22, 0xf85868); });
}

void mediumPill(Model& m)
{
    m.aimed({-17, 15, 4}, {17, 33, -4}, [&] { capsule(m, 15, 38); });
}

void bigPill(Model& m)
{
    m.aimed({-12, 21, -2}, {14, 66, -10}, [&] {
        capsule(m, 21, 50);
        m.paint(medicalCross({0, 39}, 9.5f), Tint::white);
        // The ring spans 22 to 27 and covers the joint at 25. Its radius of 22.6 clears the red
        // half's 21.8.
        m.drum({0, 22, 0}, 22.6f, 5, gold);
    });
    tablet(m, {-30, 0, 20}, 11, Tint::sky);
    tablet(m, {-6, 0, 28}, 10, Tint::yellow);
}
}

Shape medicalCross(Vector2 centre, float radius)
{
    // For a radius of 9.5 the bar is 19 by 6.84.
    const Shape bar = Shape::box({centre.x - radius, centre.y - radius * 0.36f, 2 * radius, radius * 0.72f}, 1);
    return bar | bar.turned(90);
}

void doctorPiece(Model& m, int level)
{
    constexpr std::array pills{&smallPill, &mediumPill, &bigPill};
    m.placed({}, 1, 34, [&] { pills[level](m); });
}

}
