/*
 * Moves a value towards a target by one frame of a damped spring, while the caller keeps the
 * velocity between calls. The vector step does the work, and the scalar one runs it along x.
 */
#include "world/iso/smooth_damp.h"

#include <algorithm>

namespace quarrytide {

Vector3 limitedTo(Vector3 vector, float length)
{
    const float own = vector.length();
    return own > length ? vector * (length / own) : vector;
}

Vector3 SmoothDamp::step(Vector3 current, Vector3 target, Vector3& velocity, float frameSeconds) const
{
    // The floor on the time keeps omega finite when smoothTime is 0.
    const float time = std::max(smoothTime, 0.0001f), omega = 2 / time, x = omega * frameSeconds;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    // The spring pulls from a limited distance: a maxSpeed of 10 and a time of 0.5 allow at most 5
    // units.
    const Vector3 change = limitedTo(current - target, maxSpeed * time);
    const Vector3 push = (velocity + change * omega) * frameSeconds;
    velocity = (velocity - push * omega) * decay;
    const Vector3 result = current - change + (change + push) * decay;

    // A positive dot product means that the result has passed the target, so the step ends exactly
    // there, at rest.
    const Vector3 ahead = target - current, beyond = result - target;
    if (ahead.x * beyond.x + ahead.y * beyond.y + ahead.z * beyond.z <= 0) return result;
    velocity = {};
    return target;
}

float SmoothDamp::step(float current, float target, float& velocity, float frameSeconds) const
{
    Vector3 along{velocity, 0};
    const float result = step(Vector3{current, 0}, Vector3{target, 0}, along, frameSeconds).x;
    velocity = along.x;
    return result;
}

}
