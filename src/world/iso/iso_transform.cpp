/*
 * Keeps an object's box in iso space and has HeuristicSorting resolve it again at the start and
 * after each change of position. Scale and collider are set apart from that, so a new size reaches
 * the collider only through updateCollider().
 */
#include "world/iso/iso_transform.h"

#include "engine/input/collider.h"
#include "world/iso/heuristic_sorting.h"
#include "world/iso/isometric.h"

namespace quarrytide {

const IsoTransformMoveToAction IsoTransform::MoveTo;

IsoTransformSinusoidalMoveTo IsoTransform::SinusoidalMoveTo()
{
    return {};
}

void IsoTransform::created()
{
    setWidget();
    setScale();
}

void IsoTransform::start()
{
    HeuristicSorting::Resolve(this);
}

void IsoTransform::setPosition(Vector3 position)
{
    isoPositionSubject.setValue(position);
    _position = position;
    HeuristicSorting::Resolve(this);
}

void IsoTransform::setInitialPositionAndSize(Vector3 position, Vector3 size)
{
    // isoPositionSubject keeps its former value here until setPosition() is called.
    _position = position;
    _size = size;
    HeuristicSorting::Resolve(this);
}

Ref<UTweenable> IsoTransform::tweenNode()
{
    return object()->getOrAddComponent<UTweenable>();
}

bool IsoTransform::hasTweenNode() const
{
    return static_cast<bool>(object()->component<UTweenable>());
}

void IsoTransform::setWidget()
{
    if (!widget) widget = object()->component<Widget>();
}

void IsoTransform::setScale()
{
    // A widget 200 units wide becomes 200 * 0.01415 = 2.83 wide, the screen diagonal of a cell
    // with sides of 2.
    object()->setLocalScale(Vector3{1, 1, 1} * (widget ? ScaleCoeff : 1));
}

Ref<PolygonCollider> IsoTransform::getCollider()
{
    return object()->getOrAddComponent<PolygonCollider>();
}

void IsoTransform::updateCollider()
{
    if (colliderType == ColliderType::NoCollider) return;
    const auto corner = [this](float x, float y, float z) -> Vector2 {
        return Isometric::IsoToScreen(Vector3{x * _size.x, y * _size.y, z * _size.z} / 2);
    };
    // Corners are half sizes from the centre. Seen from the viewer, these are the bottom's
    // leftmost, rightmost and lowest points, so the full cube's outline has six corners and the
    // bottom's four.
    const Vector2 left = corner(-1, -1, 1), right = corner(1, -1, -1), front = corner(-1, -1, -1);
    if (colliderType == ColliderType::BottomOfCube)
        getCollider()->setPath({left, corner(1, -1, 1), right, front, left});
    else
        getCollider()->setPath({left, corner(-1, 1, 1), corner(1, 1, 1), corner(1, 1, -1), right, front, left});
}

}
