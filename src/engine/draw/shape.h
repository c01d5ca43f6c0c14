#pragma once

#include "engine/core/vector.h"

#include <functional>
#include <vector>

namespace quarrytide {

// An outline to paint: it knows how far any point lies outside it (below zero: inside), never too far. Coordinates
// are the painter's, y up.
class Shape {
public:
    using Distance = std::function<float(Vector2)>;
    Shape(Rect bounds, Distance distance);

    static Shape box(Rect place, float cornerRadius = 0);
    static Shape disc(Vector2 centre, float radius);
    static Shape ellipse(Rect place);
    static Shape line(Vector2 from, Vector2 to, float width); // with round ends
    static Shape polygon(std::vector<Vector2> points, float cornerRadius = 0); // the corners are rounded outwards
    static Shape star(Vector2 centre, float outerRadius, float innerRadius, int points, float cornerRadius = 0);
    static Shape ring(Vector2 centre, float radius, float width);

    Shape grown(float by) const; // A negative amount shrinks the shape.
    Shape moved(Vector2 by) const;
    Shape turned(float degrees, Vector2 about) const;
    Shape turned(float degrees) const { return turned(degrees, bounds().centre()); }
    friend Shape operator|(const Shape& a, const Shape& b); // The union.
    friend Shape operator&(const Shape& a, const Shape& b); // The intersection.
    friend Shape operator-(const Shape& a, const Shape& b); // The difference.

    float distance(Vector2 point) const { return distanceOf(point); }
    const Rect& bounds() const { return place; }

private:
    Rect place;
    Distance distanceOf;
};

}
