#pragma once

#include "runtime/subjects/behavior_subject.h"
#include "shell/tween/custom_action.h"

namespace quarrytide {

class IsoTransformMoveToAction;
class PolygonCollider;

using IsoTransformSinusoidalMoveTo = USinusoidalAction<IsoTransformMoveToAction>;

enum class ColliderType { NoCollider = 0, FullCubeCollider = 1, BottomOfCube = 2 };

// Gives its object a box in iso space, puts the object where the box shows on the screen plane, and keeps the depth of
// the object's widget. It also sets the object's scale when it is created, so add the widget first.
class IsoTransform : public Component {
public:
    static constexpr float ScaleCoeff = 0.01415f; // a widget of 200 units is as wide as a cell

    // Steps that move the box: tween->runAction(iso->tweenNode(), IsoTransform::MoveTo.createAction(0.3f, target));
    static const IsoTransformMoveToAction MoveTo;
    static IsoTransformSinusoidalMoveTo SinusoidalMoveTo();

    Vector3 sortingAnchor; // the point that decides the depth, in shares of the size from the box's lowest corner
    Ref<Widget> widget;
    bool disableAutoDepth = false;
    ColliderType colliderType = ColliderType::NoCollider;
    BehaviorSubject<Vector3> isoPositionSubject; // delivers a new position before Position() answers it

    Vector3 Position() const { return _position; } // the centre of the box
    void setPosition(Vector3 position);
    Vector3 Size() const { return _size; }
    void setSize(Vector3 size) { _size = size; } // counts from the next move on
    void setInitialPositionAndSize(Vector3 position, Vector3 size); // tells no listener

    Ref<UTweenable> tweenNode(); // added when missing
    bool hasTweenNode() const;

    void setWidget();
    void setScale();

    Ref<PolygonCollider> getCollider(); // added when missing
    void updateCollider();

    void created() override;
    void start() override;

private:
    Vector3 _position;
    Vector3 _size{1, 1, 1};
};

class IsoTransformMoveToAction final : public UCustomActionComponent<IsoTransformMoveToAction, Vector3, IsoTransform> {
    Vector3 readValue() override { return component->Position(); }
    void writeValue(Vector3 value) override { component->setPosition(value); }
};

}
