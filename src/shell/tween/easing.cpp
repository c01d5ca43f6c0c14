/*
 * Provides the curves that turn linear progress into eased progress, and the points of a curved
 * flight path. The curves are built once as function statics and handed out by pointer, so callers
 * share them and must not delete them. Elastic and power functions are sampled into keys by
 * GenerateCurve(), after which Curve::evaluate() interpolates them like the hand-set curves.
 */
#include "shell/tween/easing.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace quarrytide {

namespace {
constexpr float elasticPeriod = 0.3f;
constexpr int samples = 30;

float elasticWave(float t, float d)
{
    const float period = d * elasticPeriod;
    // The shift by a quarter period makes the wave -1 at t = 0, so elasticEaseOut() starts at b:
    // -c + c + b.
    return std::sin((t * d - period / 4) * 2 * std::numbers::pi_v<float> / period);
}

float elasticEaseOut(float t, float b, float c, float d)
{
    const float part = t / d;
    // The decaying wave isn't quite zero at the end. Without this return the last value would miss
    // the target by about 0.0005 of c.
    if (std::abs(part - 1) < Easing::TOLERANCE) return b + c;
    return c * std::pow(2.0f, -10 * part) * elasticWave(part, d) + c + b;
}

float elasticEaseIn(float t, float b, float c, float d)
{
    // The part runs from -1 to 0, so the wave's factor grows from 1/1024 to 1.
    const float part = t / d - 1;
    if (std::abs(part) < Easing::TOLERANCE) return b + c;
    return b - c * std::pow(2.0f, 10 * part) * elasticWave(part, d);
}

float easeInPower(float time, float rate)
{
    return std::pow(time, rate);
}
float easeOutPower(float time, float rate)
{
    // The inverse of easeInPower(): with rate 2, 0.25 becomes 0.5.
    return std::pow(time, 1 / rate);
}
}

float Curve::evaluate(float time) const
{
    if (keys.empty()) return 0;
    // Finds the first key later than the time, which requires keys sorted by time. Between two
    // keys this gives a.time <= time < b.time, so the span below can't be zero.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &a = *(next - 1), &b = *next;
    const float span = b.time - a.time, p = (time - a.time) / span;
    const float p2 = p * p, p3 = p2 * p;
    // Cubic Hermite interpolation. Tangents are slopes per unit of time, hence the factor span.
    // Between values 0 and 1 with flat tangents, p = 0.25 gives 0.15625.
    return (2 * p3 - 3 * p2 + 1) * a.value + (p3 - 2 * p2 + p) * span * a.tangent + (3 * p2 - 2 * p3) * b.value
        + (p3 - p2) * span * b.tangent;
}

Curve Easing::createSimpleCurve(float startTangent, float endTangent)
{
    return Curve({{0, 0, startTangent}, {1, 1, endTangent}});
}

Curve Easing::GenerateCurve(Generator easingFunction, int resolution)
{
    std::vector<Curve::Key> keys;
    for (int i = 0; i < resolution; ++i) {
        // The resolution must be at least 2, because a single key would divide zero by zero.
        const float time = static_cast<float>(i) / static_cast<float>(resolution - 1);
        keys.push_back({time, easingFunction(time, 0, 1, 1)});
    }
    const auto slope = [&keys](size_t from) {
        return (keys[from + 1].value - keys[from].value) / (keys[from + 1].time - keys[from].time);
    };
    for (size_t i = 0; keys.size() > 1 && i < keys.size(); ++i) {
        // A tangent is the mean of the slopes on both sides, so slopes 1 and 3 give 2. The first
        // and last keys have one neighbour and use its slope twice.
        const float before = slope(i == 0 ? 0 : i - 1), after = slope(i + 1 == keys.size() ? i - 1 : i);
        keys[i].tangent = (before + after) / 2;
    }
    return Curve(std::move(keys));
}

Ease Easing::Linear()
{
    static const Curve _linear = createSimpleCurve(1, 1);
    return &_linear;
}

Ease Easing::get(EasingFunction fn)
{
    // The entries are looked up by enum value and must stay in the order of EasingFunction.
    static const std::array curves{
        createSimpleCurve(2.685534f, 0.009043597f),
        createSimpleCurve(4.56f, 0.08f),
        createSimpleCurve(0.009043597f, 2.685534f),
        createSimpleCurve(0.08f, 4.56f),
        createSimpleCurve(0, 0),
        createSimpleCurve(-3.26f, -3.26f),
    };
    const auto index = static_cast<size_t>(fn);
    return index < curves.size() ? &curves[index] : Linear();
}

Ease Easing::getGenerated(EasingFunctionGenerated fn)
{
    static const std::array generated_curves{
        GenerateCurve(elasticEaseOut, samples),
        GenerateCurve(elasticEaseIn, samples),
        GenerateCurve([](float t, float, float, float) { return easeInPower(t, 2); }, samples),
        GenerateCurve([](float t, float, float, float) { return easeOutPower(t, 2); }, samples),
    };
    // The table follows the order of EasingFunctionGenerated. Unlike get(), a value beyond it
    // throws std::out_of_range.
    return &generated_curves.at(static_cast<size_t>(fn));
}

Vector2 QuadraticBezierCurve::getNextPoint(Vector2 startPoint, Vector2 endPoint, float t)
{
    // Solves the curve for its control point so that t = 0.5 gives maxPoint. On one axis, start 0,
    // end 10 and maximum 8 give a control point of 11, and 0.5 * 11 + 0.25 * 10 = 8.
    if (!std::exchange(isCenterPointFound, true)) centerPoint = (maxPoint - startPoint * 0.25f - endPoint * 0.25f) * 2;
    return startPoint * ((1 - t) * (1 - t)) + centerPoint * (2 * (1 - t) * t) + endPoint * (t * t);
}

}
