/*
 * Converts board and map places between floating-point vectors, integer points, text and JSON, and
 * works out directions and covered cells. Both vector constructors round, and the floor functions
 * go through them after flooring.
 */
#include "board/model/merge_point.h"

#include "data/json/json_support.h"
#include "engine/core/numbers.h"

#include <cmath>
#include <numbers>
#include <unordered_map>

namespace quarrytide {

MergePoint::MergePoint(Vector2 place)
    : MergePoint(roundToInt(place.x), roundToInt(place.y))
{
}

MergePoint MergePoint::floorToInt(Vector2 place)
{
    // The coordinates are whole before the constructor rounds them, so rounding changes nothing.
    // Flooring goes down for negatives too: -0.5 becomes -1, where a cast would give 0.
    return MergePoint(Vector2{std::floor(place.x), std::floor(place.y)});
}

float MergePoint::getYAxisAngleToPoint(Vector2 place) const
{
    constexpr float halfTurn = std::numbers::pi_v<float>;
    const float angle = std::atan2(place.y - static_cast<float>(y), place.x - static_cast<float>(x));
    // atan2 counts anticlockwise from the right, so subtracting from a quarter turn makes it
    // clockwise from up. Adding 360 keeps fmod's input positive: a place straight to the left
    // gives 90 - 180 + 360 = 270, and one to the right gives 450, which wraps to 90.
    return std::fmod((halfTurn / 2 - angle) * 180 / halfTurn + 360, 360.0f);
}

std::string MergePoint::ToString() const
{
    return '(' + std::to_string(x) + ' ' + std::to_string(y) + ')';
}

MergePoint3::MergePoint3(Vector3 place)
    : MergePoint3(roundToInt(place.x), roundToInt(place.y), roundToInt(place.z))
{
}

MergePoint3 MergePoint3::floorToInt(Vector3 place)
{
    return MergePoint3(Vector3{std::floor(place.x), std::floor(place.y), std::floor(place.z)});
}

std::string MergePoint3::ToString() const
{
    return '(' + std::to_string(x) + ' ' + std::to_string(y) + ' ' + std::to_string(z) + ')';
}

JSONType JsonForm<MergePoint>::write(MergePoint point)
{
    // Being thread-local, the cache needs no lock. It keeps one entry for each distinct point
    // written until the thread ends.
    thread_local std::unordered_map<MergePoint, JSONObject> written;
    const auto [known, isNew] = written.try_emplace(point);
    if (isNew) {
        known->second.set("x", point.x);
        known->second.set("y", point.y);
    }
    return known->second;
}

void JsonForm<MergePoint>::read(const JSONType* json, MergePoint& point)
{
    // A null json, or one that yields no object, resets the point to the origin instead of leaving
    // its old value.
    const JSONObject object = json ? json->toObject() : nullptr;
    point = object ? MergePoint(object.getInt("x"), object.getInt("y")) : MergePoint();
}

JSONType JsonForm<MergePoint3>::write(MergePoint3 point)
{
    JSONObject object;
    object.set("x", point.x);
    object.set("y", point.y);
    object.set("z", point.z);
    return object;
}

void JsonForm<MergePoint3>::read(const JSONType* json, MergePoint3& point)
{
    const JSONObject object = json ? json->toObject() : nullptr;
    point = object ? MergePoint3(object.getInt("x"), object.getInt("y"), object.getInt("z")) : MergePoint3();
}

std::vector<MergePoint> MergePointExtensions::getPartOfPoints(MergePoint base, MergeSize size)
{
    // A size of 1 means one extra cell in that direction, 2 units away. Base (4, 6) with width and
    // height 1 covers (4, 6), (4, 8), (6, 6) and (6, 8).
    std::vector<MergePoint> points{base};
    if (size.height == 1) points.emplace_back(base.x, base.y + 2);
    if (size.width == 1) points.emplace_back(base.x + 2, base.y);
    if (size.width == 1 && size.height == 1) points.emplace_back(base.x + 2, base.y + 2);
    return points;
}

}
