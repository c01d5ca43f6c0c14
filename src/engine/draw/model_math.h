#pragma once

#include "engine/core/vector.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

// The arithmetic that models and painted ground are made with.
namespace quarrytide {

// A number from 0 to 1 that looks random and depends on nothing but its arguments.
inline float scatter(int a, int b = 0, int c = 0)
{
    uint32_t bits = static_cast<uint32_t>(a) * 0x8da6b343u + static_cast<uint32_t>(b) * 0xd8163841u
        + static_cast<uint32_t>(c) * 0xcb1ab31fu + 0x9e3779b9u;
    bits = (bits ^ bits >> 15) * 0x2c1b3c6du;
    bits = (bits ^ bits >> 12) * 0x297a2d39u;
    return static_cast<float>(bits >> 8) / (1 << 24);
}

// 0 at the first value, 1 at the second, and smooth between them.
inline float ramp(float from, float to, float value)
{
    const float share = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

// The largest whole number that is not above the value.
inline int below(float value)
{
    const int whole = static_cast<int>(value);
    return whole - (value < static_cast<float>(whole));
}

inline float dot(Vector3 a, Vector3 b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

inline Vector3 cross(Vector3 a, Vector3 b)
{
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

inline Vector3 unit(Vector3 v)
{
    return v * (1 / std::sqrt(dot(v, v) + 1e-12f));
}

// A level direction at a right angle to the axis.
inline Vector3 sideOf(Vector3 axis)
{
    return std::abs(axis.y) > 0.999f ? Vector3{1, 0, 0} : unit(cross({0, 1, 0}, axis));
}

// A point on a level circle. At 0 turns it lies on x, at 0.125 nearest to the eye, at 0.25 on z.
inline Vector3 around(float turns, float radius, float height = 0)
{
    return {std::cos(radians(360 * turns)) * radius, height, std::sin(radians(360 * turns)) * radius};
}

// The seeds of a sunflower: points that are evenly spread, the first one in the middle.
inline Vector3 spread(int index, float step, float height = 0)
{
    const auto count = static_cast<float>(index);
    return around(count * 0.382f, step * std::sqrt(count), height);
}

// Mixes two colors that are written as 0xRRGGBB.
inline unsigned mixed(unsigned first, unsigned second, float share)
{
    const Color color = Color::hex(first).mixedWith(Color::hex(second), std::clamp(share, 0.0f, 1.0f));
    const auto byte = [](float part) { return static_cast<unsigned>(part * 255 + 0.5f); };
    return byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

}
