/*
 * Builds animation steps, links them into chains and applies the value of a running step. Each
 * factory makes a step in a chain of its own; then() links two chains and merges their ownership,
 * so a handle to one step keeps the whole chain alive. start() has to run before tweenAction(): it
 * sets the node, resets the time and captures the start value, from which tweenAction() computes
 * and writes the current value by way of the easing curve.
 */
#include "shell/tween/tween_action.h"

#include "engine/scene/scene_object.h"
#include "shell/tween/tweenable.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

// Owns its steps, so the links between them can be raw pointers, even the backward link of a
// repeat, without an ownership cycle.
struct TweenChain {
    std::vector<std::unique_ptr<UTweenAction>> steps;
    std::shared_ptr<TweenChain> joined; // the chain that took these steps over

    static UTweenAction::Step makeStep()
    {
        const auto chain = std::make_shared<TweenChain>();
        UTweenAction& step = *chain->steps.emplace_back(std::make_unique<UTweenAction>());
        // The step refers to its chain weakly. A strong reference would form a cycle with the
        // chain that owns the step, and neither would be freed.
        step.chain = chain;
        return step.self();
    }
    static void join(const std::shared_ptr<TweenChain>& first, const std::shared_ptr<TweenChain>& second)
    {
        // Joining a chain to itself would append to the vector during its own iteration and then
        // clear it, destroying the steps.
        if (first == second) return;
        for (auto& step : second->steps) {
            // The step's address doesn't change when its unique_ptr moves, so existing links stay
            // valid. The new chain reference makes later self() calls share ownership of the
            // surviving chain.
            step->chain = first;
            first->steps.push_back(std::move(step));
        }
        second->steps.clear();
        // Handles made before the join still own the emptied chain. Through this pointer they keep
        // the moved steps alive.
        second->joined = first;
    }
};

using Step = UTweenAction::Step;

Step UTweenAction::self() const
{
    // The aliasing constructor yields a pointer to this step that shares ownership of the chain.
    // The chain must still be alive, or the handle would own nothing.
    return std::shared_ptr<UTweenAction>(chain.lock(), const_cast<UTweenAction*>(this));
}

// ---- Factories ----------------------------------------------------------------------------------------------------

Step UTweenAction::createAction(float duration)
{
    if (std::isnan(duration)) logException("UTweenable: NaN time passed");
    const Step step = TweenChain::makeStep();
    step->_duration = step->_timeLeft = duration;
    return step;
}

Step UTweenAction::createImmediateAction()
{
    const Step step = createAction(0);
    step->_immediate = true;
    return step;
}

Step UTweenAction::createFieldAction(float duration, Field field, Vector2 endValue)
{
    const Step step = createAction(duration);
    step->_field = static_cast<int>(field);
    step->_field_vector = step->_tween = true;
    step->_end_value_vector = endValue;
    return step;
}

Step UTweenAction::createFieldAction(float duration, Field field, float endValue)
{
    const Step step = createAction(duration);
    step->_field = static_cast<int>(field);
    step->_tween = true;
    step->_end_value_float = endValue;
    return step;
}

Step UTweenAction::createCustomAction(float duration, std::shared_ptr<IUCustomAction> customAction)
{
    const Step step = createAction(duration);
    // The field is read before the next line moves the pointer away.
    step->_field = customAction->field();
    step->_customAction = std::move(customAction);
    step->_tween = true;
    return step;
}

Step UTweenAction::DelayTime(float delay)
{
    return createAction(delay);
}

Step UTweenAction::CallFunc(std::function<void()> callback)
{
    const Step step = createImmediateAction();
    step->_callback = std::move(callback);
    return step;
}

Step UTweenAction::RemoveFromParent()
{
    const Step step = createImmediateAction();
    // Captures a raw pointer, since a Step stored inside its own callback would keep the chain
    // alive forever. The node is looked up when the callback runs, because start() sets it.
    step->_callback = [action = step.get()] {
        if (action->_node) action->_node->object()->destroy();
    };
    return step;
}

Step UTweenAction::MoveTo(float duration, Vector2 point)
{
    return createFieldAction(duration, Field::Position, point);
}

Step UTweenAction::MoveBy(float duration, Vector2 offset)
{
    const Step step = MoveTo(duration, offset);
    // The end value holds the offset for now; startField() turns it into an absolute target.
    step->_relative = true;
    return step;
}

Step UTweenAction::MoveToBezier(float duration, Vector2 maxPoint, Vector2 endPoint)
{
    const Step step = MoveTo(duration, endPoint);
    // The lambda is mutable because getNextPoint() stores the control point in the captured curve
    // at its first call.
    step->customVectorModifier = [curve = QuadraticBezierCurve(maxPoint)](Vector2 start, Vector2 end, float t) mutable {
        return curve.getNextPoint(start, end, t);
    };
    return step;
}

Step UTweenAction::ScaleTo(float duration, Vector2 scale)
{
    return createFieldAction(duration, Field::Scale, scale);
}
Step UTweenAction::FadeToSprite(float duration, float value)
{
    return createFieldAction(duration, Field::AlphaSprite, value);
}
Step UTweenAction::ColorToSprite(float duration, float value)
{
    return createFieldAction(duration, Field::ColorSprite, value);
}
Step UTweenAction::ColorToUI2DSprite(float duration, float value)
{
    return createFieldAction(duration, Field::ColorUI2DSprite, value);
}
Step UTweenAction::FadeToWidget(float duration, float value)
{
    return createFieldAction(duration, Field::AlphaWidget, value);
}
Step UTweenAction::RotateTo(float duration, float value)
{
    return createFieldAction(duration, Field::Rotation, value);
}

Step UTweenAction::RotateBy(float duration, float value)
{
    const Step step = RotateTo(duration, value);
    step->_relative = true;
    return step;
}

Step UTweenAction::ProgressTo(float duration, float value)
{
    return createFieldAction(duration, Field::ProgressValue, value);
}

// ---- Chains -------------------------------------------------------------------------------------------------------

Step UTweenAction::then(const Step& action)
{
    // The search for the end comes before the link. The action must not be in this chain already:
    // the link would close a ring, and getLastAction() would never return.
    const Step last = getLastAction(self());
    last->_nextAction = action.get();
    TweenChain::join(chain.lock(), action->chain.lock());
    return self();
}

Step UTweenAction::getLastAction(const Step& action)
{
    const UTweenAction* last = action.get();
    while (last->_nextAction) last = last->_nextAction;
    return last->self();
}

Step UTweenAction::actionAddRepeat(const Step& action, int times, bool forever)
{
    const Step last = getLastAction(action);
    // The way back is kept apart from _nextAction, so getLastAction() still finds an end and steps
    // can be appended after a repeated part.
    last->_repeatNext = action.get();
    last->_repeatTimes = times;
    last->_repeateForever = forever;
    return action;
}

Step UTweenAction::Ease(quarrytide::Ease ease, const Step& action)
{
    // The easing applies to this one step, not to those linked after it.
    action->_ease = ease;
    return action;
}

void UTweenActionList::Add(const Step& action)
{
    if (head)
        end->then(action);
    else
        head = action;
    // This may be the head of a longer chain. The next Add() still appends correctly, because
    // then() walks on to the last step.
    end = action;
}

// ---- Running ------------------------------------------------------------------------------------------------------

void UTweenAction::start(Ref<UTweenable> node)
{
    _node = node;
    // Refills the time, so that each pass of a repeated chain runs its full duration.
    _timeLeft = _duration;
    if (_customAction) {
        // The node must be set first, because onStart() reads the start value from it.
        _customAction->setNode(node);
        _customAction->onStart();
    } else if (_field != 0) {
        startField(*node);
    }
}

void UTweenAction::startField(UTweenable& node)
{
    // The getters and setters are empty in a new step, so binding has to precede the reads below.
    node.bind(*this);
    // Saves the offset at the first start, before the end value is overwritten with an absolute
    // target. MoveBy 10 from 5 ends at 15, and a second pass at 25; without the saved offset it
    // would add 15 and end at 30.
    if (_relative && !std::exchange(_has_relative_end_value, true)) {
        _relative_end_value_float = _end_value_float;
        _relative_end_value_vector = _end_value_vector;
    }
    if (_field_vector) {
        _start_value_vector = _vector_getter();
        _vector_setter(_start_value_vector);
        if (_relative) _end_value_vector = _start_value_vector + _relative_end_value_vector;
    } else {
        _start_value_float = _float_getter();
        if (_relative) _end_value_float = _start_value_float + _relative_end_value_float;
    }
}

void UTweenAction::tweenAction()
{
    // A step without duration is complete at once, which also avoids dividing by zero. Overshot
    // time is cut off: with duration 2, 0.5 left gives 0.75 and -0.1 left gives 1.
    const float progress = _duration > 0 ? 1 - std::max(_timeLeft, 0.0f) / _duration : 1;
    tweenActionSet(_ease ? _ease->evaluate(progress) : progress);
}

void UTweenAction::tweenActionSet(float percents)
{
    // Waits and calls have field 0 and no value to write.
    if (_field == 0) return;
    // Custom actions are checked first: they have no bound setters, and calling the empty
    // _float_setter would throw std::bad_function_call.
    if (_customAction)
        _customAction->apply(percents);
    else if (!_field_vector)
        _float_setter(scaleBy(_start_value_float, _end_value_float, percents));
    else if (customVectorModifier)
        _vector_setter(customVectorModifier(_start_value_vector, _end_value_vector, percents));
    else
        _vector_setter(scaleBy(_start_value_vector, _end_value_vector, percents));
}

}
