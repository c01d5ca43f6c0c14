#include "shell/tween/tweenable.h"

#include <algorithm>

namespace quarrytide {

void UTweenable::setPosition(Vector2 value)
{
    object()->move(value);
}

float UTweenable::getRotation()
{
    if (!std::exchange(_has_virtual_rotation, true)) _virtual_rotation = object()->localRotation().z;
    return _virtual_rotation;
}

void UTweenable::setRotation(float degrees)
{
    _has_virtual_rotation = true;
    _virtual_rotation = degrees;
    const Vector3 old = object()->localRotation();
    object()->setLocalRotation({old.x, old.y, degrees});
}

void UTweenable::setScale(Vector2 value)
{
    object()->setLocalScale({value.x, value.y, object()->localScale().z});
}

void UTweenable::destroyed()
{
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
    const UTweenAction::Step kept = action;
    kept->_node = nullptr;
    kept->onEnd.Invoke(success);
    std::erase(_actions, kept);
}

bool UTweenable::has(const UTweenAction::Step& action) const
{
    return std::ranges::find(_actions, action) != _actions.end();
}

void UTweenable::bind(UTweenAction& action)
{
    using Field = UTweenAction::Field;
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
        action._float_getter = [this] { return getRotation(); };
        action._float_setter = [this](float value) { setRotation(value); };
        break;
    default:
        throw std::logic_error("A step drives a field that its node doesn't know");
    }
}

}
