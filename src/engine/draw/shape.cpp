/*
 * Builds flat outlines as a bounding box paired with a function for the signed distance to the
 * edge, below zero inside. Makers of basic forms supply both parts, while the operators and the
 * growing, moving and turning methods wrap existing functions in a new one. The wrapped functions
 * are copied, so a result outlives its operands. A query runs down through the wrappers to the
 * basic forms.
 */
#include "engine/draw/shape.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace quarrytide {

namespace {
// Needs at least one point, as the first one starts both corners.
Rect boxAround(const std::vector<Vector2>& points)
{
    Vector2 low = points.front(), high = low;
    for (const Vector2 point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect widened(const Rect& rect, float by)
{
    return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}

float flatDot(Vector2 a, Vector2 b)
{
    return a.x * b.x + a.y * b.y;
}

float flatCross(Vector2 a, Vector2 b)
{
    return a.x * b.y - a.y * b.x;
}

float lengthOf(Vector2 v)
{
    return std::sqrt(flatDot(v, v)); // millions of these make a picture
}

Vector2 wayToLine(Vector2 point, Vector2 from, Vector2 to)
{
    const Vector2 along = to - from, offset = point - from;
    const float length = flatDot(along, along);
    // The clamp keeps the nearest spot between the ends: from (0, 0) to (10, 0), the point (12, 3)
    // gets 120 / 100, cut to 1, and the way (2, 3). A line without length acts as a point.
    const float share = length == 0 ? 0 : std::clamp(flatDot(offset, along) / length, 0.0f, 1.0f);
    return offset - along * share;
}

float distanceToLine(Vector2 point, Vector2 from, Vector2 to)
{
    return lengthOf(wayToLine(point, from, to));
}

float distanceToPolygon(Vector2 point, const std::vector<Vector2>& points)
{
    float nearestSquare = std::numeric_limits<float>::max();
    bool inside = false;
    // j trails i and starts at the last corner, so the closing edge is covered too.
    for (size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
        const Vector2 a = points[i], b = points[j], way = wayToLine(point, a, b);
        nearestSquare = std::min(nearestSquare, flatDot(way, way));
        // Each edge crossed on the way towards greater x flips the side. The uneven comparison
        // counts a shared corner properly and skips level edges, which would divide by zero.
        if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    const float nearest = std::sqrt(nearestSquare);
    return inside ? -nearest : nearest;
}
}

Shape::Shape(Rect bounds, Distance distance)
    : place(bounds)
    , distanceOf(std::move(distance))
{
}

Shape Shape::box(Rect place, float cornerRadius)
{
    // A larger radius would turn half negative: a 10 by 4 box with radius 5 gets radius 2 and half
    // (3, 0).
    const float radius = std::min({cornerRadius, place.width / 2, place.height / 2});
    const Vector2 centre = place.centre(), half{place.width / 2 - radius, place.height / 2 - radius};
    return {place, [=](Vector2 p) {
                const Vector2 beyond{std::abs(p.x - centre.x) - half.x, std::abs(p.y - centre.y) - half.y};
                const Vector2 outside{std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)};
                return lengthOf(outside) + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius;
            }};
}

Shape Shape::disc(Vector2 centre, float radius)
{
    return {{centre.x - radius, centre.y - radius, 2 * radius, 2 * radius},
        [=](Vector2 p) { return lengthOf(p - centre) - radius; }};
}

Shape Shape::ellipse(Rect place)
{
    const Vector2 centre = place.centre(), radius{place.width / 2, place.height / 2};
    return {place, [=](Vector2 p) {
                const Vector2 d = p - centre;
                const float relative = lengthOf({d.x / radius.x, d.y / radius.y});
                const float slope = lengthOf({d.x / (radius.x * radius.x), d.y / (radius.y * radius.y)});
                // The slope turns the relative distance into a length: with radii 4 and 2, the
                // offset (6, 0) has relative 1.5 and slope 0.375, which gives 2. The slope
                // vanishes at the centre, so the shorter radius scales the value there.
                if (relative < 0.5f || slope == 0) return (relative - 1) * std::min(radius.x, radius.y);
                return relative * (relative - 1) / slope;
            }};
}

Shape Shape::line(Vector2 from, Vector2 to, float width)
{
    return {
        widened(boxAround({from, to}), width / 2), [=](Vector2 p) { return distanceToLine(p, from, to) - width / 2; }};
}

Shape Shape::polygon(std::vector<Vector2> points, float cornerRadius)
{
    // The box is taken before the lambda moves the points away.
    const Rect bounds = widened(boxAround(points), cornerRadius);
    return {bounds,
        [points = std::move(points), cornerRadius](Vector2 p) { return distanceToPolygon(p, points) - cornerRadius; }};
}

// All edges of a star mirror each other, so a point is as far from it as its mirrored image is from the first edge.
Shape Shape::star(Vector2 centre, float outerRadius, float innerRadius, int points, float cornerRadius)
{
    std::vector<Vector2> corners, toTips;
    for (int i = 0; i < 2 * points; ++i) {
        const float angle = radians(180 * static_cast<float>(i) / static_cast<float>(points));
        const Vector2 direction{std::sin(angle), std::cos(angle)};
        // The corners are drawn in by the corner radius, which the distance adds again, so a tip
        // still ends at outerRadius.
        corners.push_back(direction * ((i % 2 ? innerRadius : outerRadius) - cornerRadius));
        if (i % 2 == 0) toTips.push_back(direction);
    }
    const Vector2 tip = corners[0], notch = corners[1];
    const Rect around = widened(boxAround(corners), cornerRadius);
    return {{around.x + centre.x, around.y + centre.y, around.width, around.height},
        [=, toTips = std::move(toTips)](Vector2 p) {
            const Vector2 way = p - centre;
            Vector2 mirrored{0, -1};
            // The largest share of the way marks the nearest tip. Measured across and along it,
            // the point lands beside the first edge, from the upright tip to its notch.
            for (const Vector2 toTip : toTips)
                if (const float along = flatDot(way, toTip); along > mirrored.y)
                    mirrored = {std::abs(flatCross(way, toTip)), along};
            const float distance = distanceToLine(mirrored, tip, notch);
            // A negative cross product means inside: with tip (0, 10) and notch (3, 4), the centre
            // gives 3 * -10 = -30.
            return (flatCross(notch - tip, mirrored - tip) < 0 ? -distance : distance) - cornerRadius;
        }};
}

Shape Shape::ring(Vector2 centre, float radius, float width)
{
    return disc(centre, radius) - disc(centre, radius - width);
}

Shape Shape::grown(float by) const
{
    return {widened(place, by), [inner = distanceOf, by](Vector2 p) { return inner(p) - by; }};
}

Shape Shape::moved(Vector2 by) const
{
    return {{place.x + by.x, place.y + by.y, place.width, place.height},
        [inner = distanceOf, by](Vector2 p) { return inner(p - by); }};
}

// The new box surrounds the turned old box, not the shape itself, so it can grow with repeated
// turns: a square of side 2 turned by 45 degrees gets a box 2.83 wide.
Shape Shape::turned(float degrees, Vector2 about) const
{
    const Transform2 turn = Transform2::turned(degrees);
    std::vector<Vector2> corners;
    for (const Vector2 corner : {Vector2{place.x, place.y}, Vector2{place.x + place.width, place.y},
             Vector2{place.x, place.y + place.height}, Vector2{place.x + place.width, place.y + place.height}})
        corners.push_back(about + turn.apply(corner - about));
    return {boxAround(corners),
        [inner = distanceOf, turn, about](Vector2 p) { return inner(about + turn.undo(p - about)); }};
}

Shape operator|(const Shape& a, const Shape& b)
{
    const Rect &p = a.place, &q = b.place;
    return {boxAround({{p.x, p.y}, {p.x + p.width, p.y + p.height}, {q.x, q.y}, {q.x + q.width, q.y + q.height}}),
        [a = a.distanceOf, b = b.distanceOf](Vector2 point) { return std::min(a(point), b(point)); }};
}

// The result keeps the box of a even if b is much smaller, so the order of the operands matters
// for the bounds.
Shape operator&(const Shape& a, const Shape& b)
{
    return {a.place, [a = a.distanceOf, b = b.distanceOf](Vector2 point) { return std::max(a(point), b(point)); }};
}

Shape operator-(const Shape& a, const Shape& b)
{
    return {a.place, [a = a.distanceOf, b = b.distanceOf](Vector2 point) { return std::max(a(point), -b(point)); }};
}

}
