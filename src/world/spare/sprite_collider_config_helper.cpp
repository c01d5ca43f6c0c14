/*
 * Gives an object a picture and a polygon collider that fits it. setSprite() replaces the collider
 * through discardCollider(), which starts from an outline computed from the picture's pixels or
 * from a plain pentagon, and then applies the given path, if there is one. simplifyPath() later
 * merges neighbouring points that lie too close together. The path is read from and written to
 * lastAttachedCollider, so a collider must be attached first.
 */
#include "world/spare/sprite_collider_config_helper.h"

#include "engine/core/log.h"
#include "engine/input/collider.h"
#include "engine/ui/sprite.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr size_t fewestPoints = 5;

Vector2 onUnitCircle(int index, int count)
{
    // Index 0 points straight up and the rest follow counterclockwise: with a count of 5, index 1
    // lies at 162 degrees.
    const float angle = radians(90 + 360.0f * index / count);
    return {std::cos(angle), std::sin(angle)};
}

std::vector<Vector2> pentagon()
{
    std::vector<Vector2> corners;
    for (int i = 0; i < 5; ++i) corners.push_back(onUnitCircle(i, 5));
    return corners;
}

// The solid pixels that lie farthest out, in a number of directions.
std::vector<Vector2> outlineOf(const Picture& picture)
{
    constexpr int directions = 16;
    const Vector2 size = picture.size();
    const Pixels pixels = picture.pixels(static_cast<int>(size.x), static_cast<int>(size.y));
    std::vector<Vector2> solid, corners;
    // Moves the origin to the picture's centre, turns y upwards and divides by 100. In a picture
    // of 200 by 100, pixel (150,20) becomes (0.5,0.3).
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            if (pixels.color(x, y).a > 0.6f) solid.push_back(Vector2{x - size.x / 2, size.y / 2 - y} / 100);
    // A picture without solid pixels has no outline, and the search for a maximum below needs at
    // least one point.
    if (solid.empty()) return pentagon();
    for (int i = 0; i < directions; ++i) {
        const Vector2 way = onUnitCircle(i, directions);
        // The largest dot product marks the pixel farthest out in this direction. Neighbouring
        // directions often find the same pixel, which is kept once, so there are at most 16
        // corners, in counterclockwise order.
        const Vector2 corner = std::ranges::max(solid, {}, [&](Vector2 p) { return p.x * way.x + p.y * way.y; });
        if (std::ranges::find(corners, corner) == corners.end()) corners.push_back(corner);
    }
    return corners;
}
}

std::vector<Vector2> SpriteColliderConfigHelper::getColliderPath() const
{
    return lastAttachedCollider->path();
}

void SpriteColliderConfigHelper::setPath(const std::vector<Vector2>& path)
{
    // An empty path is ignored, which lets setSprite() pass its path on unchecked and keep the
    // computed outline.
    if (!path.empty()) lastAttachedCollider->setPath(path);
}

void SpriteColliderConfigHelper::discardCollider(bool setAutomatically)
{
    configTarget->getOrAddComponent<Sprite>()->picture = settedForSprite;
    if (const auto old = configTarget->component<PolygonCollider>()) old->destroy();
    // Has to be set before setPath(), which writes to this collider.
    lastAttachedCollider = configTarget->addComponent<PolygonCollider>();
    setPath(setAutomatically && settedForSprite ? outlineOf(*settedForSprite) : pentagon());
}

void SpriteColliderConfigHelper::setSprite(const Own<Picture>& sprite, const std::vector<Vector2>& path)
{
    if (sprite == settedForSprite) return;
    settedForSprite = sprite;
    discardCollider(path.empty());
    setPath(path);
}

void SpriteColliderConfigHelper::simplifyPath()
{
    // Works on a copy, so the collider keeps its old path if too few points remain.
    std::vector<Vector2> path = getColliderPath();
    const size_t before = path.size();
    for (size_t i = 0; path.size() >= fewestPoints && i < path.size(); ++i) {
        // The last point is compared with the first, as the path is closed.
        const size_t next = (i + 1) % path.size();
        if ((path[i] - path[next]).length() >= minimalPointDistance) continue;
        // Both points give way to their midpoint: with a minimal distance of 0.2, (0,0) and
        // (0.1,0) become (0.05,0).
        path[i] = (path[i] + path[next]) / 2;
        path.erase(path.begin() + next);
    }
    if (path.size() < fewestPoints) return logException("Too few points after simplify");
    setPath(path);
    logWarning(
        fmt::format("Removed {0} points from path! Current points count - {1}", before - path.size(), path.size()));
}

}
