#pragma once

#include "engine/input/pointer_listener.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

// A thing that the player picks up and drops somewhere. Subclasses override what happens; by default it follows the
// pointer and returns to its place when it is dropped.
class DragItem : public Component, public PointerListener {
public:
    bool isDragged() const { return dragging; }

    // Ends the drag without a drop, as when the window loses the pointer. What the finger still does until its next
    // press means nothing.
    void cutOffDrag();

    void pressed(bool down) override;
    void pressLost() override { cutOffDrag(); }
    void dragged(Vector2 delta) override;
    void clicked() override { onItemClick(); }
    void disabled() override { cutOffDrag(); }

protected:
    virtual void onDragStart();
    virtual void onDragMove(Vector2 delta); // The delta is in interface units.
    virtual void onDrop(Ref<SceneObject> surface); // The surface is the object under the dropped item, or none.
    virtual void onDragCutOff();
    virtual void onItemClick() { }

private:
    bool held = false;
    bool dragging = false;
    Vector3 restingPlace;
};

}
