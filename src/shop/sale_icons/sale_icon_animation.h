#pragma once

#include "shell/tween/tweenable.h"

namespace quarrytide {

// Every 20 to 30 seconds an icon crouches, jumps, lands and wiggles. Durations are in seconds.
class SaleIconAnimation final : public Component {
public:
    // Set by the layout.
    Ref<UTweenManager> manager;
    Ref<UTweenable> node;
    float wiggleDuration = 0.13f; // One swing.
    float rotateFactor = 8; // The swing's angle, in degrees.
    float inAirDelay = 0.15f, inGroundDelay = 0.15f;
    Vector2 beforeJumpSquashScale{1, 1}, squashScaleIn{1, 1}; // The squashes before the jump and on landing.
    float beforeJumpSquashDuration = 0, squashScaleDuration = 0; // Half of each squash.
    Vector2 startPoint, jumpPoint;
    float jumpDuration = 0; // One way.

    void runAnimation();

private:
    void initAnimation();
    UTweenAction::Step animationSequence() const;
    UTweenAction::Step beforeJumpSquash() const;
    UTweenAction::Step wiggleTweenAction() const;
    static UTweenAction::Step squashAction(float halfDuration, Vector2 scale);
};

}
