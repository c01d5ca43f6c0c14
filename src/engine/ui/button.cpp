#include "engine/ui/button.h"

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/input/collider.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float squeezeSpeed = 22; // how fast a button gives way and stands up again

void ensureCollider(SceneObject& object)
{
    const auto widget = object.component<Widget>();
    if (!widget || object.component<Collider>()) return;
    object.addComponent<BoxCollider>();
    widget->sizesCollider = true;
}
}

// ---- Buttons ------------------------------------------------------------------------------------------------------

void Button::created()
{
    ensureCollider(*object());
    if (!target) target = object()->component<Sprite>();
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
    if (scale != squeezedScale) restingScale = scale; // somebody else scales it, too
    squeeze += (wanted - squeeze) * (1 - std::exp(-squeezeSpeed * Clock::frameSeconds()));
    if (std::abs(squeeze - wanted) < 0.002f) squeeze = wanted;
    squeezedScale =
        squeeze == 1 ? restingScale : Vector3(restingScale.x * squeeze, restingScale.y * squeeze, restingScale.z);
    object()->setLocalScale(squeezedScale);
}

void Button::standUp()
{
    if (squeeze != 1 && object() && object()->localScale() == squeezedScale) object()->setLocalScale(restingScale);
    squeeze = 1;
}

// ---- Toggles and progress bars --------------------------------------------------------------------------------------

void Toggle::created()
{
    ensureCollider(*object());
    if (mark) mark->alpha = on ? 1 : 0;
}

void Toggle::setValue(bool value, bool notify)
{
    const bool changed = std::exchange(on, value) != value;
    if (mark) mark->alpha = on ? 1 : 0;
    if (changed && notify) onChange.Invoke();
}

void ProgressBar::created()
{
    if (!foreground) foreground = object()->component<Sprite>();
    show();
}

void ProgressBar::setValue(float value)
{
    const float held = std::clamp(value, 0.0f, 1.0f);
    if (std::exchange(current, held) == held) return;
    show();
    onChange.Invoke();
}

void ProgressBar::show() const
{
    if (!foreground) return;
    foreground->type = Sprite::Type::Filled;
    foreground->fillAmount = current;
}

// ---- Text input -----------------------------------------------------------------------------------------------------

void TextInput::created()
{
    ensureCollider(*object());
    if (!label) label = object()->componentInChildren<Label>(true);
    if (label) label->style.codes = TextCodes::None; // players' brackets are only brackets
}

void TextInput::setText(const std::string& text)
{
    std::u32string letters = characters(text);
    if (maxLength > 0 && letters.size() > maxLength) letters.resize(maxLength);
    std::string shortened = utf8(letters);
    if (shortened == written) return;
    written = std::move(shortened);
    onChange.Invoke();
}

bool TextInput::hasFocus() const
{
    return Pointer::textTarget() == object();
}

void TextInput::setFocus(bool focus)
{
    if (focus)
        Pointer::sendTextTo(object());
    else if (hasFocus())
        Pointer::sendTextTo({});
}

void TextInput::typed(const std::string& input)
{
    if (input == "\n") {
        setFocus(false);
        return onSubmit.Invoke();
    }
    if (input != "\b") return setText(written + input);
    std::u32string letters = characters(written);
    if (!letters.empty()) letters.pop_back();
    setText(utf8(letters));
}

void TextInput::everyFrame()
{
    if (!label) return;
    const bool caret = hasFocus() && std::fmod(Clock::realSeconds(), 1.0) < 0.5;
    label->text = written.empty() && !hasFocus() ? hint : written + (caret ? "|" : " ");
    label->alpha = written.empty() && !hasFocus() ? 0.5f : 1;
}

}
