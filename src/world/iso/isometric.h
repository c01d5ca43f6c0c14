#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

// The projection between iso space and the screen plane. In iso space x and z run along the ground and y is the height,
// so the board point (x, y) on a tile of height h lies at (x, h, y). On the screen plane x runs to the right, y up and
// z away from the viewer.
struct Isometric {
    // A rotation, given by the three axes of the screen as iso space sees them.
    struct Matrix {
        Vector3 right, up, away;
    };

    static constexpr float IsoAngle = 30; // degrees between the ground's axes and the horizontal

    // Unit steps on the ground, as (x, z).
    static constexpr Vector2 North{1, 0}, South{-1, 0}, East{0, -1}, West{0, 1};
    static constexpr Vector2 NorthEast{1, -1}, NorthWest{1, 1}, SouthEast{-1, -1}, SouthWest{-1, 1};

    // Half the dot product of a screen point with these gives its z and its x on the ground.
    static const Vector3 IsoWorldForward, IsoWorldRight;
    // How far the point on the ground shifts along both axes for each unit of a tile's height.
    static const float IsoWorldYCorrection;

    static Vector3 IsoToScreen(Vector3 isoVector);
    static Vector3 ScreenToIso(Vector3 vector);

    // The view turns by y degrees about the vertical axis, and then tilts by x degrees.
    static Vector3 GetIsometricRotation(float isoAngle);
    static Matrix GetIsoMatrix(float isoAngle);
};

}
