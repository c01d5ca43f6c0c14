/*
 * Combines outlines in x and y and lays solids and paint from them for bodies. Paint goes on in
 * layers, each covering the last, so the order of the calls in an eye decides what shows.
 */
#include "world/art/kit/body_parts.h"

namespace quarrytide::toy {

Shape oval(Vector2 centre, float halfWidth, float halfHeight)
{
    return Shape::ellipse({centre.x - halfWidth, centre.y - halfHeight, 2 * halfWidth, 2 * halfHeight});
}

Shape stroke(Vector2 from, Vector2 towards, Vector2 to, float width)
{
    // Eight straight pieces follow a quadratic curve that bends to the middle point without
    // reaching it: halfway, the weights are 0.25, 0.5 and 0.25.
    constexpr int pieces = 8;
    const auto point = [&](int i) {
        const float t = static_cast<float>(i) / pieces;
        return from * ((1 - t) * (1 - t)) + towards * (2 * t * (1 - t)) + to * (t * t);
    };
    Shape line = Shape::line(from, point(1), width);
    for (int i = 1; i < pieces; ++i) line = line | Shape::line(point(i), point(i + 1), width);
    return line;
}

Shape withMirrorImage(const Shape& outline)
{
    const Rect& box = outline.bounds();
    // The old right edge becomes the left one: a box from 10 to 18 turns into -18 to -10. The
    // outline is captured by value, since the new shape outlives this call.
    const Rect mirroredBox{-box.x - box.width, box.y, box.width, box.height};
    return outline | Shape(mirroredBox, [outline](Vector2 point) { return outline.distance({-point.x, point.y}); });
}

void wisp(Model& m, Vector3 from, Vector3 to, float width, const Stuff& stuff, float flatness)
{
    const float half = (to - from).length() / 2;
    m.aimed(from, to, [&] { m.egg({0, half, 0}, {width / 2, half, width / 2 * (1 - flatness)}, stuff); });
}

void paintEye(Model& m, Vector2 centre, float radius, unsigned iris)
{
    m.paint(Shape::disc(centre, radius + 0.6f), Tint::ink);
    // Sunk by 0.2, the iris leaves 1.0 of ink above and 0.6 below, like a lid.
    m.paint(Shape::disc(centre - Vector2{0, 0.2f}, radius - 0.2f), iris);
    m.paint(Shape::disc(centre + Vector2{0, 0.08f} * radius, radius * 0.64f), Tint::ink);
    m.paint(Shape::disc(centre + Vector2{-0.3f, 0.36f} * radius, radius * 0.32f), Tint::white);
}

void paintEyes(Model& m, Vector2 right, float radius, unsigned iris)
{
    paintEye(m, right, radius, iris);
    paintEye(m, {-right.x, right.y}, radius, iris);
}

}
