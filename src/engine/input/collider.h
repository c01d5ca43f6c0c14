#pragma once

#include "engine/draw/shape.h"
#include "engine/scene/camera.h"

#include <vector>

namespace quarrytide {

// An area on a scene object that takes touches and is hit by rays, in the object's own measures.
class Collider : public Component {
public:
    Vector2 offset; // Shifts the area away from the object's origin.

    bool covers(Vector2 worldPoint) const; // It answers the same while the collider is disabled.
    virtual Vector2 middle() const { return offset; }

    void enabled() override;
    void disabled() override;

private:
    virtual bool coversLocal(Vector2 point) const = 0; // The point is relative to the offset.
    size_t place = 0; // The collider's index in the list of enabled colliders.
};

class BoxCollider : public Collider {
public:
    Vector2 size{1, 1};

private:
    bool coversLocal(Vector2 point) const override;
};

class ShapeCollider : public Collider {
public:
    Shape shape = Shape::box({});
    Vector2 middle() const override { return offset + shape.bounds().centre(); }

private:
    bool coversLocal(Vector2 point) const override { return shape.distance(point) <= 0; }
};

class PolygonCollider : public Collider {
public:
    const std::vector<Vector2>& path() const { return outline; }
    void setPath(std::vector<Vector2> points); // The last point is joined to the first.
    Vector2 middle() const override { return offset + bounds.centre(); }

private:
    bool coversLocal(Vector2 point) const override;
    std::vector<Vector2> outline;
    Rect bounds;
};

struct RayHit {
    Ref<SceneObject> object;
    Ref<Collider> collider;
    float z;
};

// Everything that a screen point meets on the given layers, however far away: the nearest to the camera first, of
// equally near ones the oldest. Note that the outlines of the board's items lie far behind its tiles.
std::vector<RayHit> rayThrough(const Camera& camera, Vector2 screenPoint, LayerMask layers = allLayers);

// All enabled colliders whose objects the cameras draw under a screen point, in no order.
struct Touchable {
    Collider* collider;
    Vector2 worldPoint;
};
std::vector<Touchable> collidersUnder(Vector2 screenPoint);

}
