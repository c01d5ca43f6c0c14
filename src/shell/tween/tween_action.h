#pragma once

#include "engine/core/engine_event.h"
#include "engine/core/object.h"
#include "shell/tween/easing.h"

#include <functional>

namespace quarrytide {

class UTweenable;
class UTweenAction;
class UTweenManager;

// Drives a value that the tween engine itself doesn't know. One instance belongs to one step.
class IUCustomAction {
public:
    virtual ~IUCustomAction() = default;
    virtual void setNode(Ref<UTweenable> node) = 0;
    virtual void onStart() = 0; // captures the start value
    virtual void apply(float progress) = 0;
    virtual int field() const = 0;
};

// The steps of one chain live and die together, however they are linked.
struct TweenChain;

// One step of an animation: a value that moves to its target, a wait, or a call. Steps are joined into chains with
// then() and run by a UTweenManager. All durations are in seconds.
class UTweenAction {
public:
    using Step = Own<UTweenAction>;
    using TweenGetFloat = std::function<float()>;
    using TweenGetVector = std::function<Vector2()>;
    using TweenSetFloat = std::function<void(float)>;
    using TweenSetVector = std::function<void(Vector2)>;
    using CustomVectorModifier = std::function<Vector2(Vector2 start, Vector2 end, float progress)>;

    enum class Field {
        None,
        AlphaSprite,
        ColorSprite,
        ColorUI2DSprite,
        AlphaWidget,
        Position,
        Rotation,
        Scale,
        ProgressValue,
    };

    static Step DelayTime(float delay);
    static Step CallFunc(std::function<void()> callback);
    static Step RemoveFromParent(); // Destroys the node's object. The rest of the chain still runs.
    static Step MoveTo(float duration, Vector2 point);
    static Step MoveBy(float duration, Vector2 offset);
    static Step MoveToBezier(float duration, Vector2 maxPoint, Vector2 endPoint);
    static Step ScaleTo(float duration, float scale) { return ScaleTo(duration, Vector2{scale, scale}); }
    static Step ScaleTo(float duration, Vector2 scale);
    static Step FadeToSprite(float duration, float opacity);
    static Step ColorToSprite(float duration, float color);
    static Step ColorToUI2DSprite(float duration, float color);
    static Step FadeToWidget(float duration, float opacity);
    static Step RotateTo(float duration, float rotation); // The rotation is in degrees.
    static Step RotateBy(float duration, float rotation);
    static Step ProgressTo(float duration, float value);

    static Step createAction(float duration);
    static Step createImmediateAction();
    static Step createFieldAction(float duration, Field field, Vector2 endValue);
    static Step createFieldAction(float duration, Field field, float endValue);
    static Step createCustomAction(float duration, std::shared_ptr<IUCustomAction> customAction);

    Step then(const Step& action); // Appends the action to the end of this chain, and returns this step.
    static Step getLastAction(const Step& action);
    static Step actionAddRepeat(const Step& action, int times, bool forever);
    static Step Repeat(const Step& action, int times) { return actionAddRepeat(action, times, false); }
    static Step RepeatForever(const Step& action) { return actionAddRepeat(action, 0, true); }
    static Step Ease(quarrytide::Ease ease, const Step& action);

    template <class Value>
    static Value scaleBy(const Value& start, const Value& end, float percents)
    {
        return start + (end - start) * percents;
    }

    EngineEvent<bool> onEnd; // true when the step finished, false when it was stopped
    int tag = 0; // a label for stopping groups of steps
    CustomVectorModifier customVectorModifier;
    int field() const { return _field; }

private:
    friend class UTweenManager;
    friend class UTweenable;
    friend struct TweenChain;

    Step self() const;
    void start(Ref<UTweenable> node); // Reads the start value. Each pass of a repeated chain calls it again.
    void startField(UTweenable& node);
    void tweenAction();
    void tweenActionSet(float percents);

    std::weak_ptr<TweenChain> chain;
    float _duration = 0;
    float _timeLeft = 0;
    bool _immediate = false;
    int _field = 0;
    bool _field_vector = false;
    bool _tween = false;
    std::function<void()> _callback;
    UTweenAction* _nextAction = nullptr;
    UTweenAction* _repeatNext = nullptr;
    int _repeatTimes = 0;
    bool _repeateForever = false;
    Ref<UTweenable> _node;
    std::shared_ptr<IUCustomAction> _customAction;
    TweenGetFloat _float_getter;
    TweenGetVector _vector_getter;
    TweenSetFloat _float_setter;
    TweenSetVector _vector_setter;
    float _start_value_float = 0, _end_value_float = 0, _relative_end_value_float = 0;
    Vector2 _start_value_vector, _end_value_vector, _relative_end_value_vector;
    bool _relative = false;
    bool _has_relative_end_value = false;
    quarrytide::Ease _ease = nullptr;
};

// Joins steps one by one.
class UTweenActionList {
public:
    void Add(const UTweenAction::Step& action);
    UTweenAction::Step Head() const { return head; }

private:
    UTweenAction::Step head, end;
};

}
