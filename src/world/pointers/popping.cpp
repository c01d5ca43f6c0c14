/*
 * Scales its object from 0.6 to 1 within 0.2 seconds after it appears, with the age advanced frame
 * by frame.
 */
#include "world/pointers/popping.h"

#include "engine/core/clock.h"
#include "engine/scene/scene_object.h"
#include "shell/tween/easing.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr float POP_SECONDS = 0.2f, POP_FIRST_SCALE = 0.6f;
}

void Popping::enabled()
{
    if (hiddenInFrame != Clock::frame()) popAgain();
}

void Popping::popAgain()
{
    age = 0;
    showAge();
}

void Popping::disabled()
{
    hiddenInFrame = Clock::frame();
}

void Popping::everyFrame()
{
    if (age >= POP_SECONDS) return;
    age += Clock::frameSeconds();
    showAge();
}

void Popping::showAge()
{
    const float grown = Easing::EaseOutBack()->evaluate(std::min(age / POP_SECONDS, 1.0f));
    // EaseOutBack runs past 1 before it settles, so the object is briefly larger than its final
    // size.
    const float scale = POP_FIRST_SCALE + (1 - POP_FIRST_SCALE) * grown;
    object()->setLocalScale({scale, scale, 1});
}

}
