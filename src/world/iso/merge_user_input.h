#pragma once

#include "board/game/drag_coordinates.h"
#include "engine/scene/component.h"

namespace quarrytide {

class IsoInput;
class MergeInputHandler;

// Turns presses, drags and releases on the board into the gestures of the running game, and converts between the screen
// and the board.
class MergeUserInput : public Component {
public:
    Ref<MergeInputHandler> inputHandler; // Set by the game runner, before init().
    Ref<IsoInput> isoInput; // The board camera's controller. The scene sets it.

    void init();
    void startTrackingTouch();
    void stopTrackingTouch();
    bool isTouchActive() const;

    void setCameraMovementAllowed(bool isAllowed);
    void setPopUpOpenState(bool isOpened);
    float getCurrentZoomLevel() const;
    Vector3 convertMapToScreenCoordinates(Ref<SceneObject> fromTransform) const;
    DragCoordinates getDragCoordinatesByCamPoint(Vector2 camPoint = {0.5f, 0.5f}) const; // From 0 to 1 on both axes.
};

}
