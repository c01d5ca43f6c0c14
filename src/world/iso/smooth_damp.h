#pragma once

#include "engine/core/vector.h"

#include <limits>

namespace quarrytide {

// A critically damped spring: a value glides to its target without passing it.
struct SmoothDamp {
    float smoothTime; // about the seconds that it takes
    float maxSpeed = std::numeric_limits<float>::infinity();

    // The value one frame later. The velocity is the spring's memory: keep it from step to step.
    Vector3 step(Vector3 current, Vector3 target, Vector3& velocity, float frameSeconds) const;
    float step(float current, float target, float& velocity, float frameSeconds) const;
};

Vector3 limitedTo(Vector3 vector, float length);

}
