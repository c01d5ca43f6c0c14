#pragma once

#include "engine/draw/model_math.h"

#include <array>

// The islands are laid out in three kinds of points. Board points are those of the cells. World points lie on the
// screen plane. Flat points are world points with y stretched, so that a circle on the ground is round; they are board
// points turned by 45 degrees.
namespace quarrytide {

inline constexpr float flatStretch = 1.73205f;
inline constexpr float worldPerPictureUnit = 0.01415f;

inline Vector2 boardOfFlat(Vector2 flat)
{
    return Vector2{flat.x + flat.y, flat.y - flat.x} * 0.707107f;
}

inline Vector2 flatOfBoard(Vector2 board)
{
    return Vector2{board.x - board.y, board.x + board.y} * 0.707107f;
}

inline Vector2 worldOfFlat(Vector2 flat)
{
    return {flat.x, flat.y / flatStretch};
}

inline Vector2 flatOfWorld(Vector2 world)
{
    return {world.x, world.y * flatStretch};
}

inline Vector2 worldOfBoard(Vector2 board)
{
    return worldOfFlat(flatOfBoard(board));
}

// The same as Vector2::length(), for the loops that run once a pixel.
inline float quickLength(Vector2 v)
{
    return std::sqrt(v.x * v.x + v.y * v.y);
}

inline bool overlap(const Rect& a, const Rect& b)
{
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

inline Rect sharedPart(const Rect& a, const Rect& b)
{
    const float left = std::max(a.x, b.x), low = std::max(a.y, b.y);
    return {left, low, std::min(a.x + a.width, b.x + b.width) - left, std::min(a.y + a.height, b.y + b.height) - low};
}

// It is negative inside the rectangle.
inline float distanceToRect(const Rect& rect, Vector2 point)
{
    const float x = std::abs(point.x - rect.centre().x) - rect.width / 2;
    const float y = std::abs(point.y - rect.centre().y) - rect.height / 2;
    return quickLength({std::max(x, 0.0f), std::max(y, 0.0f)}) + std::min(std::max(x, y), 0.0f);
}

// The lesser of two distances, with the corner between the two outlines rounded.
inline float melted(float a, float b, float width)
{
    const float share = std::max(0.0f, 1 - std::abs(a - b) / width);
    return std::min(a, b) - share * share * width / 4;
}

// Smooth hills from 0 to 1, each about a unit wide.
inline float hills(Vector2 at)
{
    static const auto heights = [] {
        std::array<float, 64 * 64> all;
        for (size_t i = 0; i < all.size(); ++i) all[i] = scatter(static_cast<int>(i), 77);
        return all;
    }();
    const int x = below(at.x), y = below(at.y);
    const auto corner = [&](int right, int up) { return heights[((y + up) & 63) * 64 + ((x + right) & 63)]; };
    const float right = ramp(0, 1, at.x - x), up = ramp(0, 1, at.y - y);
    const float low = corner(0, 0) + (corner(1, 0) - corner(0, 0)) * right;
    return low + (corner(0, 1) + (corner(1, 1) - corner(0, 1)) * right - low) * up;
}

// The distance to the nearest of scattered points that lie about a unit apart.
inline float pebbles(Vector2 at)
{
    float nearest = 9;
    for (int i = 0; i < 9; ++i) {
        const int x = below(at.x) + i % 3 - 1, y = below(at.y) + i / 3 - 1;
        nearest = std::min(nearest, quickLength(at - Vector2{x + scatter(x, y, 1), y + scatter(x, y, 2)}));
    }
    return nearest;
}

// One small thing in each square of a grid, such as a tuft or a shell. It keeps away from the square's edges.
struct Sprinkle {
    Sprinkle(Vector2 point, Vector2 square, int seed)
    {
        const int column = below(point.x / square.x), row = below(point.y / square.y);
        chance = scatter(column, row, seed);
        offset = {point.x - (column + 0.25f + 0.5f * scatter(column, row, seed + 1)) * square.x,
            point.y - (row + 0.25f + 0.5f * scatter(column, row, seed + 2)) * square.y};
    }

    float chance; // from 0 to 1, the same all over the square
    Vector2 offset; // of the point from the thing
};

}
