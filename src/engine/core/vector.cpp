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

Vector2 Transform2::undo(Vector2 p) const
{
    const float area = right.x * up.y - right.y * up.x;
    if (area == 0) return {};
    const Vector2 d = p - origin;
    return {(d.x * up.y - d.y * up.x) / area, (right.x * d.y - right.y * d.x) / area};
}

}
