/*
 * Takes square roots for lengths, builds rotations from degrees and inverts transforms.
 */
#include "engine/core/vector.h"

#include <cmath>

namespace quarrytide {

float Vector2::length() const
{
    return std::sqrt(x * x + y * y);
}
float Vector3::length() const
{
    return std::sqrt(x * x + y * y + z * z);
}

Transform2 Transform2::turned(float degrees, Vector2 origin)
{
    const float sine = std::sin(radians(degrees)), cosine = std::cos(radians(degrees));
    return {{cosine, sine}, {-sine, cosine}, origin};
}

Vector2 Transform2::undo(Vector2 p) const
{
    // The determinant of both axes, by which Cramer's rule divides. It is zero when the axes are
    // parallel or one has no length.
    const float area = right.x * up.y - right.y * up.x;
    if (area == 0) return {};
    const Vector2 d = p - origin;
    return {(d.x * up.y - d.y * up.x) / area, (right.x * d.y - right.y * d.x) / area};
}

}
