#pragma once

#include "board/model/merge_size.h"
#include "engine/core/vector.h"

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

namespace quarrytide {

class JSONType;
template <class T>
struct JsonForm;

// A place on the board. Cells stand on even steps, so neighbours lie 2 apart; an odd coordinate lies between cells.
struct MergePoint {
    int x = 0, y = 0;

    constexpr MergePoint() = default;
    constexpr MergePoint(int x, int y)
        : x(x)
        , y(y)
    {
    }
    explicit MergePoint(Vector2 place); // Rounds to the nearest point.
    static MergePoint floorToInt(Vector2 place);

    operator Vector2() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    friend constexpr MergePoint operator-(MergePoint a, MergePoint b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr bool operator==(const MergePoint&, const MergePoint&) = default;

    // Where another place lies: 0 degrees is up, 90 is right, always below 360.
    float getYAxisAngleToPoint(Vector2 place) const;
    std::string ToString() const;
};

// A tile of the map: its place and its height.
struct MergePoint3 {
    int x = 0, y = 0, z = 0;

    constexpr MergePoint3() = default;
    constexpr MergePoint3(int x, int y, int z)
        : x(x)
        , y(y)
        , z(z)
    {
    }
    explicit MergePoint3(Vector3 place);
    static MergePoint3 floorToInt(Vector3 place);

    constexpr operator MergePoint() const { return {x, y}; }
    operator Vector3() const { return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)}; }
    friend constexpr bool operator==(const MergePoint3&, const MergePoint3&) = default;

    std::string ToString() const;
};

// {"x", "y"}. Equal points that a thread writes share one object, which nobody changes.
template <>
struct JsonForm<MergePoint> {
    static JSONType write(MergePoint point);
    static void read(const JSONType* json, MergePoint& point);
};
// {"x", "y", "z"}.
template <>
struct JsonForm<MergePoint3> {
    static JSONType write(MergePoint3 point);
    static void read(const JSONType* json, MergePoint3& point);
};

struct MergePointExtensions {
    // The centre of an item that covers more than its base cell; it may lie between cells.
    static constexpr MergePoint getMiddlePointForSize(MergePoint base, MergeSize size)
    {
        return {base.x + size.width, base.y + size.height};
    }
    // The cells that an item covers, its base cell first.
    static std::vector<MergePoint> getPartOfPoints(MergePoint base, MergeSize size);
};

}

template <>
struct std::hash<quarrytide::MergePoint> {
    size_t operator()(quarrytide::MergePoint point) const
    {
        return static_cast<unsigned>(point.y) + static_cast<unsigned>(point.x) * 1000000u;
    }
};

template <>
struct std::hash<quarrytide::MergePoint3> {
    size_t operator()(quarrytide::MergePoint3 point) const
    {
        return static_cast<unsigned>(point.x) * 1000000u + static_cast<unsigned>(point.y) * 1000u
            + static_cast<unsigned>(point.z);
    }
};
