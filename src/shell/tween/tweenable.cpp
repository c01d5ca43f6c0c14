/*
 * Connects steps with the object they move. The runner attaches a step, which is then listed in
 * _actions, and bind() gives it the getter and setter for its field. On detaching, the step loses
 * its node and its listeners learn whether it finished. When the node is destroyed, its last
 * runner stops what still runs.
 */
#include "shell/tween/tweenable.h"

#include <algorithm>

namespace quarrytide {

void UTweenable::setPosition(Vector2 value)
{
    // The rectangle only moves by a difference: from (10, 0) to (15, 0) it is moved by (5, 0).
    if (AnchoredUIWidgetMode)
        uirect()->moveBy(value - getPosition());
    else
        object()->move(value);
}

// The object's angle is read on the first call only. After that the remembered one counts, so a
// turn made past this class goes unnoticed.
float UTweenable::getRotation()
{
    if (!std::exchange(_has_virtual_rotation, true)) _virtual_rotation = object()->localRotation().z;
    return _virtual_rotation;
}

void UTweenable::setRotation(float degrees)
{
    // Set here too, or the next getRotation() would replace the new angle, say 370, by what the
    // object reports.
    _has_virtual_rotation = true;
    _virtual_rotation = degrees;
    const Vector3 old = object()->localRotation();
    object()->setLocalRotation({old.x, old.y, degrees});
}

void UTweenable::setScale(Vector2 value)
{
    object()->setLocalScale({value.x, value.y, object()->localScale().z});
}

void UTweenable::setColorSprite(float value)
{
    Color& color = sprite()->color;
    color = {value, value, value, color.a};
}

void UTweenable::UpdateAnchors()
{
    if (uirect()) uirect()->updateAnchors();
}

void UTweenable::destroyed()
{
    // Steps still attached end with success false, so whoever waits for them is released.
    if (_manager) _manager->stopAllActions(this);
    _manager = nullptr;
}

void UTweenable::onActionAttachOnNode(const UTweenAction::Step& action)
{
    _actions.push_back(action);
    action->start(this);
}

void UTweenable::onActionDetachFromNode(const UTweenAction::Step& action, bool success)
{
    // The reference may point into _actions, from which the step is erased below.
    const UTweenAction::Step kept = action;
    // Cleared before the listeners run, so they meet a step that no longer has a node.
    kept->_node = nullptr;
    kept->onEnd.Invoke(success);
    std::erase(_actions, kept);
}

bool UTweenable::has(const UTweenAction::Step& action) const
{
    return std::ranges::find(_actions, action) != _actions.end();
}

// The functions hold a bare this. That works because the runner moves a step only while its _node
// is set, and detaching clears it.
void UTweenable::bind(UTweenAction& action)
{
    using Field = UTweenAction::Field;
    const auto drive = [&](float (UTweenable::*get)(), void (UTweenable::*set)(float)) {
        action._float_getter = [this, get] { return (this->*get)(); };
        action._float_setter = [this, set](float value) { (this->*set)(value); };
    };
    switch (static_cast<Field>(action._field)) {
    case Field::Position:
        action._vector_getter = [this] { return getPosition(); };
        action._vector_setter = [this](Vector2 value) { setPosition(value); };
        break;
    case Field::Scale:
        action._vector_getter = [this] { return getScale(); };
        action._vector_setter = [this](Vector2 value) { setScale(value); };
        break;
    case Field::Rotation:
        return drive(&UTweenable::getRotation, &UTweenable::setRotation);
    case Field::AlphaSprite:
        return drive(&UTweenable::getAlphaSprite, &UTweenable::setAlphaSprite);
    case Field::ColorSprite:
        return drive(&UTweenable::getColorSprite, &UTweenable::setColorSprite);
    // It writes the same colour as ColorSprite but is a field of its own, so stopping one by field
    // leaves the other running.
    case Field::ColorUI2DSprite:
        return drive(&UTweenable::getColorUI2DSprite, &UTweenable::setColorUI2DSprite);
    case Field::AlphaWidget:
        return drive(&UTweenable::getAlphaWidget, &UTweenable::setAlphaWidget);
    case Field::ProgressValue:
        return drive(&UTweenable::getProgressValue, &UTweenable::setProgressValue);
    // _field is a plain int, so a number outside the enum can arrive here.
    default:
        throw std::logic_error("A step drives a field that its node doesn't know");
    }
}

}
