/*
 * Turns a button's state into a look on its target sprite and a smooth squeeze of its object.
 * Pointer callbacks only record the press; everyFrame() then picks the look and moves the scale.
 * Switching the button off also switches off its collider, while a sleeping object leaves the
 * collider as it is.
 */
#include "engine/ui/button.h"

#include "engine/core/clock.h"
#include "engine/input/collider.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"

#include <cmath>

namespace quarrytide {

namespace {
constexpr float squeezeSpeed = 22; // how fast a button gives way and stands up again
}

void Button::created()
{
    if (const auto widget = object()->component<Widget>()) widget->ensureCollider();
    if (!target) target = object()->component<Sprite>();
    // A component that begins switched off gets created() but no disabled(), so its collider and
    // look are set here.
    if (isEnabled()) return;
    disabled();
}

void Button::enabled()
{
    if (const auto collider = object()->component<Collider>()) collider->setEnabled(true);
    showState();
}

void Button::disabled()
{
    standUp();
    isDown = false;
    if (isEnabled()) return; // only its object sleeps
    if (const auto collider = object() ? object()->component<Collider>() : Ref<Collider>()) collider->setEnabled(false);
    showState();
}

void Button::setPicture(const Own<Picture>& picture)
{
    for (Look& look : looks) look.picture = picture;
}

Button::State Button::state() const
{
    if (!isEnabled()) return State::Disabled;
    if (isDown) return State::Pressed;
    const auto collider = object()->component<Collider>();
    const auto camera = Camera::drawing(object()->layer());
    const bool mayHover = collider && camera && collider->covers(camera->screenToWorld(Input::mousePosition()));
    return mayHover && Pointer::hovered() == object() ? State::Hover : State::Normal;
}

void Button::pressed(bool down)
{
    isDown = down;
    if (down) lastPress = Clock::gameSeconds();
}

void Button::everyFrame()
{
    showState();
    giveWay();
}

void Button::showState()
{
    if (!target) return;
    const Look& now = look(state());
    target->statePicture = now.picture;
    target->stateColor = now.color;
}

void Button::giveWay()
{
    const float wanted = isDown ? pressedScale : 1;
    if (squeeze == wanted) return;
    const Vector3 scale = object()->localScale();
    // A scale other than the one written last came from elsewhere and becomes the new resting
    // scale.
    if (scale != squeezedScale) restingScale = scale; // somebody else scales it, too
    // The exponential makes the speed independent of the frame rate. A frame of 0.016 s covers
    // about 30% of the way, so 1 goes to about 0.982 when 0.94 is wanted.
    squeeze += (wanted - squeeze) * (1 - std::exp(-squeezeSpeed * Clock::frameSeconds()));
    // Without this snap the approach would creep on, and the early return above would wait for
    // exact equality.
    if (std::abs(squeeze - wanted) < 0.002f) squeeze = wanted;
    squeezedScale =
        squeeze == 1 ? restingScale : Vector3(restingScale.x * squeeze, restingScale.y * squeeze, restingScale.z);
    object()->setLocalScale(squeezedScale);
}

void Button::standUp()
{
    // Restores the scale only if it is still the squeezed one, so a scale set by other code
    // survives.
    if (squeeze != 1 && object() && object()->localScale() == squeezedScale) object()->setLocalScale(restingScale);
    squeeze = 1;
}

}
