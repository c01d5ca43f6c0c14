#pragma once

#include "board/model/map_info.h"
#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "runtime/subjects/subject.h"

#include <optional>

namespace quarrytide {

class Camera;
class IsoTransform;
class Panel;

// Moves the board's camera: it pans with a finger or the mouse and glides on after the release, zooms with two fingers
// or the wheel, flies where the game asks it to, and stays inside the map's borders. Positions lie on the screen plane.
// The mouse's second button pans from anywhere, also while the first one holds an item.
// The hands' side of it stands in iso_input_gestures.cpp.
class IsoInput : public Component {
public:
    enum class Gesture { None = 0, MouseDown = 1, Drag = 2, Zoom = 3 };
    enum class InputSource { None = 0, Mouse = 1, Touch = 2 };
    enum class CameraBorder { Top = 0, Bottom = 1, Left = 2, Right = 3 };
    struct Bounds {
        float minX, minY, maxX, maxY;
    };

    static constexpr FrameGroup frameGroup = FrameGroup::CameraInput;

    Ref<Camera> _camera; // the layout sets it, see BoardCamera::add

    // The board's input sets these switches.
    bool ignoreDrag = false, ignoreZoom = false, blockClick = false;
    bool blockDrag = false;
    bool isPopUpOpen = false;

    Subject<> signalUnhadledClick;

    // Moves. The callback is called when the move ends, also when a press cuts it short. A callback that still waits
    // is called first when a new one is given, and stays when none is.
    void setCameraPosition(Vector3 pos, bool animate, std::function<void()> callback = {});
    void setCameraPositionNoAnimate(Vector3 pos);
    void setCameraPositionAnimate(Vector3 pos);
    Task<> moveCameraToAsync(Vector3 pos);
    void centerCameraOn(Ref<IsoTransform> tr, bool animated);
    void followTransform(Ref<IsoTransform> tr); // none ends it
    void updateFollow(bool immediate);
    std::optional<Vector3> destination() const { return nextCameraPosition; } // none while no animated move runs
    void setCameraStartPosition(Vector2 position); // at once, and without regard to the borders

    // The view
    Vector3 getCameraPosition() const;
    float getCameraOrthographicSize() const;
    float getCameraZoom() const { return getCameraOrthographicSize(); }
    Rect getCameraSize() const; // what the camera sees of the screen plane
    static float getCameraZoomForIsoHeight(float isoHeight);
    static float getZPosition(float y) { return y * 1.6f - 30; }

    // Borders. Until they are known, a move only notes where the camera will start.
    void setCameraBorders(std::vector<SerCameraBorderInfo> cameraBorders);
    // The offsets narrow the bounds: x at the lower end, y at the upper end.
    Vector3 fixPosition(Vector3 pos, Vector2 xOffsetOfBounds = {}, Vector2 yOffsetOfBounds = {}) const;
    Bounds getCameraBounds(float camWidth, float camHeight) const;
    Bounds getMapBounds() const;

    // Zoom. Level 0 is the closest view and 1 the widest; a temporary level may lie outside.
    void setZoomLevel(float level, bool animate);
    void setTemporaryZoomLevel(float level);
    void removeTemporaryZoomLevel();
    void stopZoomAnimation() { nextZoomLevel = zoomLevel; }
    static float getMinZoomLevel() { return 1; }

    // Gestures
    void blockCameraDrag(bool block) { blockDrag = block; }
    bool isOnDrag() const { return lastGesture == Gesture::Drag; }
    void resetGestures();

    // The panels are clipped to a little more than the view from now on.
    void attachToPanels(std::vector<Ref<Panel>> newPanels);

    // Where something on the board shows: in the units of an object that another camera draws, or in the interface.
    Vector2 convertMapToScreenCoordinates(Ref<IsoTransform> sourceTransform, Ref<Camera> targetCamera,
        Ref<SceneObject> transformLocalCoordinatesTo) const;
    Vector3 convertMapToScreenCoordinates(Ref<SceneObject> fromTransform) const;

    void created() override;
    void everyFrame() override;

private:
    static constexpr float SCREEN_HEIGHT = 1080;
    static constexpr float START_ZOOM_LEVEL = 0.25f;
    static constexpr float GLIDE_STEPS_PER_SECOND = 30; // the velocity counts in the way of one such step

    Ref<SceneObject> cameraTransform() const;
    void placeCamera(Vector3 pos);
    void initCameraBorder();
    void refreshPanels();

    void animateZoom();
    void internalSetZoomLevel(float level);
    void animateToNextPosition();
    void animateDragPosition();
    bool hasArrivedAt(Vector3 target) const;
    void nextCameraPositionArrived();
    void callNextCameraPositionCallback();
    void stopGliding();
    void cameraFollow(bool immediate);

    void handleGestures();
    void handlePress();
    void handleMouseDown();
    void handleDrag();
    void handleZoomGesture();
    // Each notes the pointers that it finds. The second also lets the wheel zoom, and the third announces a click.
    bool isPressed();
    bool isZoomStarted();
    bool isClickOccured();
    bool isDragBlocked() const { return ignoreDrag || isPopUpOpen || (blockDrag && !isSecondButton); }
    bool isMouseDragging() const { return isOnDrag() && lastInput == InputSource::Mouse; }
    bool isMouseOverOtherScene() const;
    static bool isMouseOverFullList();
    std::optional<Vector2> heldPointer() const; // None once the finger or the button is up.
    void tryStartDrag();
    void showDrag(Vector2 newAnchor);
    void holdGround(Vector2 newAnchor);

    // The hands. Points count in the units of a screen of 1920 x 1080.
    Gesture lastGesture = Gesture::None;
    InputSource lastInput = InputSource::None;
    bool isSecondButton = false; // The mouse's second button makes the gesture.
    Vector2 pointA, pointASaved; // where the pointer was last, and where it was pressed
    int pointATouchId = -1, pointBTouchId = -1;
    float lastZoomFingerDiff = 0;
    float dragSpeed = 0.01f; // units of the screen plane for one unit of a finger's way

    float zoomLevel = 1, nextZoomLevel = 1, zoomVelocity = 0;
    bool isTemporaryZoomOn = false;
    float temporaryZoomLevel = 0, temporaryPreviousZoomLevel = 0;

    Vector3 cameraVelocity, cameraAcceleration;
    std::optional<Vector3> nextCameraPosition;
    std::function<void()> nextCameraPositionCallback;
    Ref<IsoTransform> follow;

    bool borderInited = false;
    Vector3 cameraStartPosition;
    Vector2 cameraTR, cameraBL;
    std::vector<SerCameraBorderInfo> cameraBorder;

    std::vector<Ref<Panel>> panelsList;
    Rect lastClipRegion;
};

}
