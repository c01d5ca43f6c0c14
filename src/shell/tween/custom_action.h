#pragma once

#include "shell/tween/tween_action.h"
#include "shell/tween/tweenable.h"

#include <cmath>
#include <type_traits>

namespace quarrytide {

struct UCustomField {
    static int generateField(); // 5000 and up, beyond the built-in fields
};

struct UTweenInterpolation {
    template <class Value>
    static Value interpolate(const Value& a, const Value& b, float percents)
    {
        if constexpr (std::is_integral_v<Value>)
            return a + static_cast<Value>(static_cast<double>(b - a) * static_cast<double>(percents));
        else
            return UTweenAction::scaleBy(a, b, percents);
    }
};

// Animates any value that can be read, written and interpolated. A concrete class derives from it with itself as
// TParent; each such class has a field of its own, so that its steps can be stopped by field. A prototype instance
// makes the steps: prototype.createAction(duration, target).
template <class TParent, class TValue>
class UCustomActionBase : public IUCustomAction {
public:
    using Value = TValue;

    static int actionField()
    {
        static const int id = UCustomField::generateField();
        return id;
    }

    TValue targetValue{};

    int field() const override { return actionField(); }
    void onStart() override { initialValue = getValue(); }
    void apply(float progress) override { setValue(evaluate(progress)); }
    TValue evaluate(float progress) { return interpolate(initialValue, getTargetValue(), progress); }

    virtual TValue getTargetValue() { return targetValue; }
    virtual TValue interpolate(const TValue& a, const TValue& b, float percents)
    {
        return UTweenInterpolation::interpolate(a, b, percents);
    }
    virtual TValue getValue() = 0;
    virtual void setValue(TValue value) = 0;

    UTweenAction::Step createAction(float duration, TValue actionTargetValue) const
    {
        auto action = std::make_shared<TParent>();
        action->targetValue = std::move(actionTargetValue);
        return UTweenAction::createCustomAction(duration, std::move(action));
    }

private:
    TValue initialValue{};
};

// The usual kind: the value belongs to a component of the node's object, or to the object itself. Where the component
// is missing, the step runs its time without effect.
template <class TParent, class TValue, class TComponent>
class UCustomActionComponent : public UCustomActionBase<TParent, TValue> {
public:
    void setNode(Ref<UTweenable> node) override
    {
        if constexpr (std::is_same_v<TComponent, SceneObject>) {
            component = node->object();
        } else {
            component = node->object()->template component<TComponent>();
            if constexpr (std::is_default_constructible_v<TComponent> && !std::is_abstract_v<TComponent>)
                if (!component && addComponentIfMissing())
                    component = node->object()->template addComponent<TComponent>();
        }
        if (!component)
            logError("Component " + readableName(typeid(TComponent)) + " is missing on " + node->object()->name());
    }
    TValue getValue() override { return hasComponent() ? readValue() : TValue{} * 0; }
    void setValue(TValue value) override
    {
        if (hasComponent()) writeValue(value);
    }

protected:
    bool hasComponent() const { return static_cast<bool>(component); }
    virtual bool addComponentIfMissing() const { return false; }
    virtual TValue readValue() = 0;
    virtual void writeValue(TValue value) = 0;

    Ref<TComponent> component;
};

// The path of another custom action with a wave on top. It shares that action's field.
template <class TSourceAction>
class USinusoidalAction : public UCustomActionBase<TSourceAction, Vector3> {
public:
    static constexpr float SAMPLE_RATE = 10;

    UTweenAction::Step createAction(
        float duration, Vector3 actionTargetValue, float sinFrequency = 0, Vector3 impactAxis = {}) const
    {
        auto action = std::make_shared<USinusoidalAction>();
        action->sourceAction.targetValue = actionTargetValue;
        action->impliesOnAxis = impactAxis;
        action->frequency = sinFrequency;
        action->sampleRate = duration / SAMPLE_RATE;
        return UTweenAction::createCustomAction(duration, std::move(action));
    }

    void setNode(Ref<UTweenable> node) override
    {
        sourceAction.setNode(node);
        sourceAction.onStart();
    }
    Vector3 interpolate(const Vector3&, const Vector3&, float percents) override
    {
        return sourceAction.evaluate(percents) + impliesOnAxis * std::sin(frequency * sampleRate * percents);
    }
    Vector3 getValue() override { return sourceAction.getValue(); }
    void setValue(Vector3 value) override { sourceAction.setValue(value); }

private:
    TSourceAction sourceAction;
    Vector3 impliesOnAxis;
    float frequency = 0;
    float sampleRate = 0;
};

struct UCustomActionExtensions {
    template <class Action>
    static typename Action::Value getValue(Ref<UTweenable> node, Action action)
    {
        action.setNode(node);
        return action.getValue();
    }
    // Writes the value at once, without a tween.
    template <class Action>
    static void setValue(Ref<UTweenable> node, Action action, typename Action::Value value)
    {
        action.setNode(node);
        action.setValue(value);
    }
    static void stopAllActionsByField(Ref<UTweenManager> tween, Ref<UTweenable> node, const IUCustomAction& field)
    {
        tween->stopAllActionsByField(node, field.field());
    }
};

}
