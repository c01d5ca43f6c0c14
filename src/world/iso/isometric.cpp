/*
 * Turns iso vectors into screen vectors and back with one rotation matrix, built on first use so
 * that the constants below can already call IsoToScreen() while they are initialised.
 */
#include "world/iso/isometric.h"

#include <cmath>

namespace quarrytide {

namespace {
const Isometric::Matrix& isoMatrix()
{
    static const Isometric::Matrix _isoMatrix = Isometric::GetIsoMatrix(Isometric::IsoAngle);
    return _isoMatrix;
}

Vector3 reciprocalOf(Vector3 v)
{
    return {1 / v.x, 1 / v.y, 1 / v.z};
}

float heightCorrection()
{
    const Vector3 forward = Isometric::IsoToScreen({0, 0, 1}), right = Isometric::IsoToScreen({1, 0, 0});
    return (std::abs(forward.x) + std::abs(forward.z) + std::abs(right.x) + std::abs(right.z)) / 2;
}
}

// A ground step along z shows at about (-0.71, 0.41), one along x at (0.71, 0.41). Multiplied by
// the reciprocals, the unwanted axis cancels and the wanted one counts twice, hence the half.
const Vector3 Isometric::IsoWorldForward = reciprocalOf(IsoToScreen({0, 0, 1}));
const Vector3 Isometric::IsoWorldRight = reciprocalOf(IsoToScreen({1, 0, 0}));
const float Isometric::IsoWorldYCorrection = heightCorrection();

Vector3 Isometric::IsoToScreen(Vector3 isoVector)
{
    const auto along = [isoVector](
                           Vector3 axis) { return axis.x * isoVector.x + axis.y * isoVector.y + axis.z * isoVector.z; };
    const auto& [right, up, away] = isoMatrix();
    return {along(right), along(up), along(away)};
}

Vector3 Isometric::ScreenToIso(Vector3 vector)
{
    const auto& [right, up, away] = isoMatrix();
    // The axes are unit vectors at right angles, so summing them by weight undoes IsoToScreen()
    // without an inverse matrix.
    return right * vector.x + up * vector.y + away * vector.z;
}

Vector3 Isometric::GetIsometricRotation(float isoAngle)
{
    // The angle must stay within 45 degrees either way, or asin() gets a value beyond 1. An angle
    // of 30 gives a tilt of about 35.26.
    return {-std::asin(std::tan(radians(isoAngle))) / radians(1), -45, 0};
}

Isometric::Matrix Isometric::GetIsoMatrix(float isoAngle)
{
    const float tilt = radians(-GetIsometricRotation(isoAngle).x);
    const float diagonal = std::sqrt(0.5f); // the sine and the cosine of the turn
    const float rise = std::sin(tilt), reach = std::cos(tilt);
    return {{diagonal, 0, -diagonal}, {diagonal * rise, reach, diagonal * rise},
        {diagonal * reach, -rise, diagonal * reach}};
}

}
