/*
 * Provides flat and spatial vectors, rectangles, colours and flat transforms as plain values that
 * are passed and combined by copy. Vector2 and Vector3 convert into each other without a cast, so
 * depth can get lost silently. Transform2 keeps its axes as vectors of free length and angle, and
 * so holds turning, scaling and skewing at once; points pass through apply(), directions through
 * direction(), and undo() leads a point back.
 */
#pragma once

#include <numbers>

namespace quarrytide {

constexpr float radians(float degrees)
{
    return degrees * std::numbers::pi_v<float> / 180;
}

struct Vector2 {
    float x = 0, y = 0;

    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Vector2 operator/(Vector2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    Vector2& operator+=(Vector2 other) { return *this = *this + other; }
    Vector2& operator-=(Vector2 other) { return *this = *this - other; }
    friend bool operator==(const Vector2&, const Vector2&) = default;
    float length() const;
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    Vector3() = default;
    Vector3(float x, float y, float z = 0)
        : x(x)
        , y(y)
        , z(z)
    {
    }
    // Depth keeps its default of 0 here.
    Vector3(Vector2 flat)
        : x(flat.x)
        , y(flat.y)
    {
    }
    // Drops z, so a Vector3 that goes through a Vector2 and back ends up with z at 0.
    operator Vector2() const { return {x, y}; }
    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
    friend Vector3 operator/(Vector3 a, float divisor) { return {a.x / divisor, a.y / divisor, a.z / divisor}; }
    friend bool operator==(const Vector3&, const Vector3&) = default;
    float length() const;
};

// Left, bottom, and the size to the right and up.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    Vector2 centre() const { return {x + width / 2, y + height / 2}; }
    bool contains(Vector2 point) const
    {
        // Left and bottom edges belong to the rectangle, right and top edges don't: with x 0 and
        // width 10, 0 is inside and 10 is outside. Rectangles side by side thus share no point.
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

// Four parts from 0 to 1; a sprite may use more than 1 to brighten.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static Color hex(unsigned rrggbb, float alpha = 1)
    {
        // The shifts bind tighter than the mask, so each part is one byte: 0xFF8000 gives 1,
        // 128/255 (about 0.5) and 0.
        return {static_cast<float>(rrggbb >> 16 & 255) / 255, static_cast<float>(rrggbb >> 8 & 255) / 255,
            static_cast<float>(rrggbb & 255) / 255, alpha};
    }
    Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    // A share of 0 gives this colour and 1 the other, alpha included. Shares outside that range
    // aren't clamped and overshoot.
    Color mixedWith(const Color& other, float share) const { return *this + (other - *this) * share; }
    friend Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend Color operator*(Color x, float factor) { return {x.r * factor, x.g * factor, x.b * factor, x.a * factor}; }
    friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend bool operator==(const Color&, const Color&) = default;
};

// What a place in the scene does to a flat point: x axis, y axis, origin.
struct Transform2 {
    Vector2 right{1, 0}, up{0, 1}, origin;

    static Transform2 turned(float degrees, Vector2 origin = {}); // counterclockwise
    Vector2 apply(Vector2 p) const { return origin + right * p.x + up * p.y; }
    Transform2 operator*(const Transform2& inner) const
    {
        // The inner transform acts first: (a * b).apply(p) equals a.apply(b.apply(p)), apart from
        // rounding. Axes are directions, so only the inner origin gets this origin added.
        return {direction(inner.right), direction(inner.up), apply(inner.origin)};
    }
    Vector2 direction(Vector2 d) const { return right * d.x + up * d.y; }
    Vector2 undo(Vector2 p) const; // The inverse transformation. It returns the origin when the scale is zero.
};

}
