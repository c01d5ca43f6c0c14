#pragma once

#include "engine/audio/audio.h"
#include "engine/core/task.h"
#include "engine/input/pointer_listener.h"
#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class FortuneWheelCategory;
class GGButton;
class UTweenable;
class UTweenManager;

// The disc of the fortune wheel, with a pointer that flicks at each peg. The player may turn the disc and fling it. It
// decides nothing: a spin is steered to the sector in `category`. Angles are degrees, counter-clockwise.
class Wheel : public Component, public PointerListener {
public:
    static constexpr int SECTORS = 8;
    static constexpr float SECTOR_ANGLE = 360.0f / SECTORS;

    // Set by the layout.
    Ref<UTweenManager> tween;
    Ref<UTweenable> wheelBackground; // The disc.
    Ref<UTweenable> spinner; // The pointer.
    std::vector<Ref<FortuneWheelCategory>> fortuneWheelCategories; // In the order of the sectors.
    Ref<GGButton> spinnerButton;
    AudioClip spinnerSound, categorySelectSound;
    bool skipClick = false; // The wheel doesn't turn, and the first request raises signalOnSkipFirstClick.

    SignalVoid signalOnWheelClick; // The button or a fling asks for a spin.
    SignalVoid signalOnAnimationStarted, signalOnWheelEnd, signalOnSkipFirstClick;
    int category = 0;

    Task<> startWheelAnimation(); // It leaves the wheel disabled.
    void setEnabled(bool isEnabled);
    void setClickable(bool isClickable); // The pointer also turns pale while it isn't.
    void startLoadingNoAnimation();
    void startLoadingAnimation(); // The disc turns for ever.
    void hideWheel();

    static int getSector(float angle); // It changes wherever a peg passes the pointer.
    static float getSectorCenter(int sector); // The disc's rotation at which the sector stands under the pointer.
    static float getFortuneAngle(Vector2 from, Vector2 to);

    void created() override;
    void disabled() override { animation_running = false; }
    void everyFrame() override;
    void pressed(bool down) override { down ? touchStarted() : touchEnded(); }
    void pressLost() override;
    void dragged(Vector2) override { touchMoved(); }

private:
    Task<> spin();
    float turnTowardsWinner() const;
    Task<> celebrateWinner();
    void onWheelResult() { signalOnWheelEnd.Invoke(); }
    void measureMovement();
    void flickPointer();

    Vector2 getTouchPoint() const;
    void touchStarted();
    void touchMoved();
    void touchEnded();

    bool isSignalOnSkipFirstClickInvoked = false;
    bool animation_running = false; // The pointer follows the disc.
    bool wheel_started = false;
    float fortune_previous_angle = 0;
    int wheel_direction = -1; // That of the last movement: 1 is counter-clockwise.
    float wheel_speed = 0; // In degrees a second.
    int old_sector = SECTORS - 1; // It stood under the pointer at the last flick.
    bool is_tracking_touch = true, is_touch_active = false;
    Vector2 touch_position; // From the wheel's centre.
};

}
