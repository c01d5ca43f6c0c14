/*
 * Turns the disc, either by hand or in a spin that ends on the sector in `category`, and lets the
 * pointer flick at the pegs. A press and its drags rotate the disc directly, and a fast release
 * raises the same signal as the button. Neither starts a spin by itself: that takes a call of
 * startWheelAnimation, with `category` set beforehand. The spin disables input, runs the tween,
 * celebrates the winner and raises signalOnWheelEnd. While animation_running is set, everyFrame
 * reads direction and speed off the disc's rotation, so hand and tween drive the pointer alike.
 */
#include "shop/wheel/wheel.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/waits.h"
#include "engine/input/pointer.h"
#include "engine/scene/camera.h"
#include "shell/tools/sound_manager.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/gg_button.h"
#include "shop/wheel/fortune_wheel_category.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace quarrytide {

namespace {
constexpr float fullTurn = 360;
constexpr float idleTurns = 5 * fullTurn; // Each spin makes these before it looks for its sector.
// 1200 degrees take 5 seconds, so a spin of 1800 to 2160 degrees lasts 7.5 to 9 seconds.
constexpr float secondsPerDegree = 5.0f / 1200;
// Half a sector is 22.5 degrees, so a stop stays at least 8.5 degrees away from the pegs.
constexpr float widestStopFromCentre = 14;
constexpr float topSpeed = 500, flingSpeed = 200;

float withinTurn(float angle)
{
    const float rest = std::fmod(angle, fullTurn);
    // fmod keeps the sign, so -90 becomes 270 here. The second fmod catches a tiny negative rest
    // that rounds up to a full 360, which getSector would turn into a sector 8.
    return rest < 0 ? std::fmod(rest + fullTurn, fullTurn) : rest;
}

// From 350 to 10 this gives 20, and from 10 to 350 it gives -20.
float shortestTurn(float from, float to)
{
    const float turn = withinTurn(to - from);
    return turn > fullTurn / 2 ? turn - fullTurn : turn;
}

Ease slowingToAStop()
{
    // Static, because the returned pointer has to outlive this call.
    static const Curve curve = Easing::createSimpleCurve(2.9711289f, 0);
    return &curve;
}
}

void Wheel::created()
{
    spinnerButton->signalOnClick.AddListener(signalOnWheelClick);
}

int Wheel::getSector(float angle)
{
    return static_cast<int>(withinTurn(angle) / SECTOR_ANGLE);
}

// Sector 1 gives 22.5, and sector 0 gives -22.5. This isn't the inverse of getSector, which
// returns 0 for 22.5.
float Wheel::getSectorCenter(int sector)
{
    return (static_cast<float>(sector % SECTORS) - 0.5f) * SECTOR_ANGLE;
}

void Wheel::setEnabled(bool isEnabled)
{
    spinnerButton->setEnabled(isEnabled);
    is_tracking_touch = isEnabled;
    // Folding the angle into one turn keeps it from growing with each spin. The disc looks the
    // same, and shortestTurn sees no movement in it.
    wheelBackground->setRotation(withinTurn(wheelBackground->getRotation()));
}

void Wheel::setClickable(bool isClickable)
{
    spinner->setAlphaWidget(isClickable ? 1 : 0.5f);
    setEnabled(isClickable);
}

// ---- A spin ---------------------------------------------------------------------------------------------------------

Task<> Wheel::startWheelAnimation()
{
    try {
        if (!skipClick)
            co_await spin();
        else if (!std::exchange(isSignalOnSkipFirstClickInvoked, true))
            signalOnSkipFirstClick.Invoke();
    } catch (const std::exception& error) {
        logException(std::string("Exception in Wheel::startWheelAnimation: ") + error.what());
    }
}

Task<> Wheel::spin()
{
    // A further request during the spin or the celebration ends here and raises no signal.
    if (std::exchange(wheel_started, true)) co_return;
    setEnabled(false);
    signalOnAnimationStarted.Invoke();
    animation_running = true;
    // `category` is read here and again in celebrateWinner, so it must not change before the spin
    // ends.
    const float turn = turnTowardsWinner();
    const auto turning =
        UTweenAction::RotateTo(std::abs(turn) * secondsPerDegree, wheelBackground->getRotation() + turn);
    co_await UTweenTaskExtensions::runActionAndWait(
        tween, wheelBackground, UTweenAction::Ease(slowingToAStop(), turning));
    animation_running = false;
    co_await celebrateWinner();
    // Cleared before the signal, so that a listener can ask for the next spin straight from it.
    wheel_started = false;
    onWheelResult();
}

// The disc goes on in the direction in which it last moved.
float Wheel::turnTowardsWinner() const
{
    const float stop = getSectorCenter(category) + Random::range(-widestStopFromCentre, widestStopFromCentre);
    // With the disc at 90 and the stop at 112.5, the way is 22.5. Forwards that makes a turn of
    // 1822.5, backwards one of -2137.5, and both end at 112.5.
    const float way = withinTurn(stop - wheelBackground->getRotation());
    return wheel_direction >= 0 ? way + idleTurns : way - fullTurn - idleTurns;
}

// The pop-up may go down with its scene at any wait, and its parts with it.
Task<> Wheel::celebrateWinner()
{
    // An index outside the list throws, and startWheelAnimation logs it. An empty entry just skips
    // the effect.
    const auto category = fortuneWheelCategories.at(static_cast<size_t>(this->category));
    const Ref<UTweenable> winner = category ? category->tweenable : nullptr;
    if (winner) SoundManager::playEffect(categorySelectSound);
    for (const auto& [scale, ease] : {std::pair(1.5f, Easing::EaseInBack()), std::pair(1.0f, Easing::EaseOutBack())})
        if (winner && tween)
            co_await UTweenTaskExtensions::runActionAndWait(
                tween, winner, UTweenAction::Ease(ease, UTweenAction::ScaleTo(0.25f, scale)));
    co_await delay(300);
}

void Wheel::startLoadingNoAnimation()
{
    setEnabled(false);
    animation_running = true;
}

void Wheel::startLoadingAnimation()
{
    startLoadingNoAnimation();
    const auto turn = UTweenAction::Ease(Easing::EaseOut(), UTweenAction::RotateBy(2, -fullTurn));
    tween->runAction(wheelBackground, UTweenAction::RepeatForever(turn));
}

void Wheel::hideWheel()
{
    // The wheel may be gone when the fade ends, so the callback holds a Ref that it can test.
    const auto switchOff = UTweenAction::CallFunc([self = Ref(this)] {
        if (self) self->object()->setActive(false);
    });
    tween->runAction(wheelBackground, UTweenAction::FadeToWidget(0.5f, 0)->then(switchOff));
    tween->runAction(spinner, UTweenAction::FadeToWidget(0.5f, 0));
}

// ---- The pointer ----------------------------------------------------------------------------------------------------

void Wheel::everyFrame()
{
    if (!animation_running) return;
    measureMovement();
    // The pointer's tilt counts: with the disc at 50 and the pointer at 10, the sector is still 0.
    const int sector = getSector(wheelBackground->getRotation() - spinner->getRotation());
    const int expectedDirection = sector == (old_sector + 1) % SECTORS ? 1 : -1;
    // A change against the disc's direction comes from the pointer swinging back over a peg, and
    // isn't a new flick.
    if (sector == old_sector || expectedDirection != wheel_direction) return;
    old_sector = sector;
    flickPointer();
}

void Wheel::measureMovement()
{
    const float angle = wheelBackground->getRotation();
    const float moved = shortestTurn(std::exchange(fortune_previous_angle, angle), angle);
    // A disc at rest keeps its last direction, while its speed falls to 0. Holding it still before
    // the release therefore prevents a fling.
    if (moved != 0) wheel_direction = moved > 0 ? 1 : -1;
    if (Clock::frameSeconds() > 0) wheel_speed = std::min(std::abs(moved) / Clock::frameSeconds(), topSpeed);
}

// A faster disc throws the pointer further, but hardly beyond 50 degrees.
void Wheel::flickPointer()
{
    const float pointer = spinner->getRotation();
    const float push = wheel_speed * 0.05f * static_cast<float>(wheel_direction);
    // At top speed the push is 25. From 0 the share is 0.5 and the target 18.75. From 40 the share
    // is 1.3, its square is capped at 0.95, and the target is 41.25.
    const float shareOfLimit = (pointer + push) / 50;
    const float target = pointer + push * (1 - std::min(shareOfLimit * shareOfLimit, 0.95f));
    // Otherwise the last flick's swing back would pull against this one.
    tween->stopAllActions(spinner);
    tween->runAction(spinner,
        UTweenAction::Ease(Easing::EaseOut(), UTweenAction::RotateTo(0.05f, target))
            ->then(UTweenAction::RotateTo(0.3f, 0)));
    SoundManager::playEffectVolume(spinnerSound, std::min(2 * wheel_speed / topSpeed, 1.0f));
}

// ---- Turning it by hand ---------------------------------------------------------------------------------------------

Vector2 Wheel::getTouchPoint() const
{
    return object()->toLocal(Camera::drawing(object()->layer())->screenToWorld(Pointer::position()));
}

float Wheel::getFortuneAngle(Vector2 from, Vector2 to)
{
    // The signed angle between the two points as seen from the centre: from (1, 0) to (0, 1) it is
    // 90. Zero covers a point in the centre itself.
    const float across = from.x * to.y - from.y * to.x, along = from.x * to.x + from.y * to.y;
    return across == 0 ? 0 : std::atan2(across, along) * 180 / std::numbers::pi_v<float>;
}

void Wheel::touchStarted()
{
    if (!is_tracking_touch || is_touch_active) return;
    touch_position = getTouchPoint();
    animation_running = is_touch_active = true;
    wheel_direction = 1;
    wheel_speed = 0;
}

void Wheel::touchMoved()
{
    if (!is_tracking_touch || !is_touch_active) return;
    const Vector2 from = std::exchange(touch_position, getTouchPoint());
    wheelBackground->setRotation(wheelBackground->getRotation() + getFortuneAngle(from, touch_position));
}

// That is no fling, however fast the disc turns.
void Wheel::pressLost()
{
    wheel_speed = 0;
    touchEnded();
}

void Wheel::touchEnded()
{
    if (!std::exchange(is_touch_active, false)) return;
    // A release during a spin must not stop the pointer from following the disc.
    animation_running = wheel_started;
    if (wheel_speed > flingSpeed) signalOnWheelClick.Invoke();
}

}
