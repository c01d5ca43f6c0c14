#pragma once

#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

enum class EasingFunction { EaseOut, EaseOutBack, EaseIn, EaseInBack, EaseInOut, EaseInOutBack };
enum class EasingFunctionGenerated { EaseElasticOut, EaseElasticIn, EaseIn2, EaseOut2 };

// A smooth line through its keys: cubic between two keys, constant outside.
class Curve {
public:
    struct Key {
        float time, value;
        float tangent = 0;
    };
    explicit Curve(std::vector<Key> keys)
        : keys(std::move(keys))
    {
    }
    float evaluate(float time) const;

private:
    std::vector<Key> keys;
};

// From progress (0 to 1) to eased progress, which starts at 0, ends at 1 and may leave that range in between.
using Ease = const Curve*;

struct Easing {
    static constexpr float TOLERANCE = 0.0001f;
    using Generator = float (*)(float t, float b, float c, float d); // time, start value, change, duration

    static Ease get(EasingFunction fn); // the linear curve for values beyond the table
    static Ease getGenerated(EasingFunctionGenerated fn);

    static Ease Linear();
    static Ease EaseOut() { return get(EasingFunction::EaseOut); }
    static Ease EaseOutBack() { return get(EasingFunction::EaseOutBack); }
    static Ease EaseIn() { return get(EasingFunction::EaseIn); }
    static Ease EaseInBack() { return get(EasingFunction::EaseInBack); }
    static Ease EaseInOut() { return get(EasingFunction::EaseInOut); }
    static Ease EaseInOutBack() { return get(EasingFunction::EaseInOutBack); }
    static Ease EaseElasticOut() { return getGenerated(EasingFunctionGenerated::EaseElasticOut); }
    static Ease EaseElasticIn() { return getGenerated(EasingFunctionGenerated::EaseElasticIn); }
    static Ease EaseIn2() { return getGenerated(EasingFunctionGenerated::EaseIn2); }
    static Ease EaseOut2() { return getGenerated(EasingFunctionGenerated::EaseOut2); }

    static Curve createSimpleCurve(float startTangent, float endTangent);
    static Curve GenerateCurve(Generator easingFunction, int resolution);
};

// The path of things that fly to the interface: through maxPoint at half time.
class QuadraticBezierCurve {
public:
    explicit QuadraticBezierCurve(Vector2 maxPoint)
        : maxPoint(maxPoint)
    {
    }
    // The control point is found at the first call and kept, so a repeated flight keeps its shape.
    Vector2 getNextPoint(Vector2 startPoint, Vector2 endPoint, float t);

private:
    Vector2 maxPoint;
    Vector2 centerPoint;
    bool isCenterPointFound = false;
};

}
