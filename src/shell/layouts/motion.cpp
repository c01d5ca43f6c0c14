/*
 * Small components that move, scale or order the object they sit on. The three animated ones
 * derive their state from the game clock through periodShare(), so they need no timers, and
 * objects with the same period move in step.
 */
#include "shell/layouts/motion.h"

#include "engine/core/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/panel.h"

#include <cmath>
#include <numbers>
#include <utility>

namespace quarrytide {

namespace {
// From 0 to 1, once every so many seconds.
float periodShare(float every)
{
    // The period must not be zero. With 3 seconds, the game time 7.5 gives 1.5 / 3 = 0.5.
    return static_cast<float>(std::fmod(Clock::gameSeconds(), every)) / every;
}
}

void Turning::everyFrame()
{
    object()->setLocalRotation({0, 0, periodShare(360 / degreesPerSecond) * 360});
}

void Beckoning::everyFrame()
{
    constexpr float busy = 0.25f; // the part of the time in which it moves
    const float now = std::min(periodShare(every) / busy, 1.0f);
    // The first frame at rest still passes, because moving is true, and sets the scale back to 1.
    if (now == 1 && !std::exchange(moving, false)) return; // at rest it leaves the scale to others
    if (now < 1) moving = true;
    const float wave = std::sin(now * 2 * std::numbers::pi_v<float>);
    const float scale = 1 + by * wave * wave;
    object()->setLocalScale({scale, scale, 1});
}

void Floating::everyFrame()
{
    const float now = height * std::sin(periodShare(every) * 2 * std::numbers::pi_v<float>);
    const Vector2 place = object()->localPosition();
    // Adds just the change since the last frame, so a move made by other code is kept.
    object()->move({place.x, place.y + now - offset});
    offset = now;
}

void PanelInFront::start()
{
    const auto panel = object()->component<Panel>();
    if (const auto outer = panel->panelAbove()) panel->depth = outer->depth + 1;
}

}
