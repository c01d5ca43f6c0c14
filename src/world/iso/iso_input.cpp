/*
 * Drives the camera frame by frame: the zoom settles first, then a requested move or else a glide
 * shifts the view, and last the gestures are read, or dropped while an object is followed. Moves
 * and glides share one velocity, which is cleared on arrival. Positions are kept within limits
 * that depend on the size of the view, so an animated zoom places the camera anew.
 * setCameraBorders has to come first, since it releases the moves that wait for the limits.
 */
#include "world/iso/iso_input.h"

#include "engine/core/clock.h"
#include "engine/scene/camera.h"
#include "engine/ui/panel.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"
#include "world/iso/smooth_damp.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float MIN_ZOOM_ISO_HEIGHT = 12, MAX_ZOOM_ISO_HEIGHT = 24; // what the closest and the widest view show
constexpr float ZOOM_TIME = 0.3f; // seconds
constexpr float TOLERANCE = 0.0001f; // of the zoom level
constexpr float MAX_CAMERA_MAGNITUDE = 50;
constexpr float CAMERA_SLOWDOWN = 3.5f; // the share of its speed that a gliding camera loses in a second
constexpr float CAMERA_DRAG_MIN_MAGNITUDE = 0.01f;
constexpr float SMOOTH_NEXT_TIME = 3.5f; // frames
constexpr float MIN_CAMERA_TIME = 20, MAX_CAMERA_TIME = 50; // the top speed of a move lies between these
constexpr float ARRIVAL_DISTANCE = 0.13f;
constexpr float MIN_BOUNDS = 1.05f, MAX_BOUNDS = 1.3f; // times the view: when the panels are clipped anew, and to what

// The level is not clamped here, so a temporary level beyond 0 or 1 carries on along the same
// line.
float cameraSizeAt(float zoomLevel)
{
    const float minZoomCameraSize = IsoInput::getCameraZoomForIsoHeight(MIN_ZOOM_ISO_HEIGHT);
    const float maxZoomCameraSize = IsoInput::getCameraZoomForIsoHeight(MAX_ZOOM_ISO_HEIGHT);
    return minZoomCameraSize + zoomLevel * (maxZoomCameraSize - minZoomCameraSize);
}

// The depth hangs on the height: y = 10 gives z = -14. It has to be worked out after y has been
// limited.
Vector3 withCameraDepth(Vector3 position)
{
    return {position.x, position.y, IsoInput::getZPosition(position.y)};
}

Rect enlarged(const Rect& rect, float factor)
{
    const Vector2 size = Vector2{rect.width, rect.height} * factor, corner = rect.centre() - size / 2;
    return {corner.x, corner.y, size.x, size.y};
}
}

void IsoInput::created()
{
    internalSetZoomLevel(START_ZOOM_LEVEL);
    // The member starts at 1, so without this line animateZoom would widen the view right after
    // the start.
    nextZoomLevel = zoomLevel;
}

void IsoInput::everyFrame()
{
    // Two fingers set the level directly, and the animation would pull against them.
    if (lastGesture != Gesture::Zoom) animateZoom();
    // A requested move goes before a glide. A mouse drag has already moved the camera itself,
    // whereas a finger's drag only sets the speed and needs animateDragPosition to move anything.
    if (nextCameraPosition)
        animateToNextPosition();
    else if (!isMouseDragging())
        animateDragPosition();
    if (!follow) return handleGestures();
    resetGestures();
    // The target is set anew each frame, so the camera keeps up with an object that moves.
    cameraFollow(false);
}

// ---- The view -----------------------------------------------------------------------------------------------------

Ref<SceneObject> IsoInput::cameraTransform() const
{
    return _camera ? _camera->object() : nullptr;
}

Vector3 IsoInput::getCameraPosition() const
{
    return _camera ? cameraTransform()->worldPosition() : Vector3();
}

float IsoInput::getCameraOrthographicSize() const
{
    return _camera ? _camera->orthographicSize : cameraSizeAt(START_ZOOM_LEVEL);
}

Rect IsoInput::getCameraSize() const
{
    const float halfHeight = getCameraOrthographicSize(), halfWidth = halfHeight * Screen::aspect();
    const Vector3 centre = getCameraPosition();
    return {centre.x - halfWidth, centre.y - halfHeight, 2 * halfWidth, 2 * halfHeight};
}

float IsoInput::getCameraZoomForIsoHeight(float isoHeight)
{
    // Halved because an orthographic size is half the height of the view.
    return Isometric::IsoToScreen({0, isoHeight, 0}).y / 2;
}

Vector2 IsoInput::convertMapToScreenCoordinates(
    Ref<IsoTransform> sourceTransform, Ref<Camera> targetCamera, Ref<SceneObject> transformLocalCoordinatesTo) const
{
    // The way leads through pixels, the one measure both cameras share. `_camera` must be set.
    const Vector2 pixels = _camera->worldToScreen(sourceTransform->object()->worldPosition());
    return transformLocalCoordinatesTo->toLocal(targetCamera->screenToWorld(pixels));
}

Vector3 IsoInput::convertMapToScreenCoordinates(Ref<SceneObject> fromTransform) const
{
    const auto interfaceCamera = Camera::drawing(layerNamed("Default"));
    return interfaceCamera->screenToWorld(_camera->worldToScreen(fromTransform->worldPosition()));
}

void IsoInput::attachToPanels(std::vector<Ref<Panel>> newPanels)
{
    panelsList = std::move(newPanels);
    for (const auto& panel : panelsList) {
        if (!panel) continue;
        panel->clips = true;
        panel->clipSoftness = {};
    }
    lastClipRegion = {}; // these panels have no region yet, however little the view has moved
    refreshPanels();
}

void IsoInput::refreshPanels()
{
    // The clip region is larger than needed so that it rarely changes. A view 20 wide is clipped
    // to 26 and needs 21, so the camera can move 2.5 sideways before the panels are touched again.
    // Zooming in keeps the larger region.
    const Rect view = getCameraSize(), needed = enlarged(view, MIN_BOUNDS);
    if (lastClipRegion.contains({needed.x, needed.y})
        && lastClipRegion.contains({needed.x + needed.width, needed.y + needed.height}))
        return;
    lastClipRegion = enlarged(view, MAX_BOUNDS);
    for (const auto& panel : panelsList) {
        if (!panel) continue;
        panel->clipCentre = lastClipRegion.centre();
        panel->clipSize = {lastClipRegion.width, lastClipRegion.height};
    }
}

// ---- Borders ------------------------------------------------------------------------------------------------------

void IsoInput::setCameraBorders(std::vector<SerCameraBorderInfo> cameraBorders)
{
    cameraBorder = std::move(cameraBorders);
    initCameraBorder();
}

void IsoInput::initCameraBorder()
{
    for (const auto& border : cameraBorder) {
        // The vertical limit is the marker's depth, not its height on the screen. The maps are tuned to that.
        const Vector3 projected = Isometric::IsoToScreen(border.position);
        // Top gives the right and upper limits, Bottom the left and lower ones. Of several markers
        // of one type the last counts, and a type that is absent leaves its earlier limits in
        // place.
        if (border.type == static_cast<int>(CameraBorder::Top)) cameraTR = {projected.x, projected.z};
        if (border.type == static_cast<int>(CameraBorder::Bottom)) cameraBL = {projected.x, projected.z};
    }
    // The flag has to be up before the call, or setCameraPositionNoAnimate would only note the
    // position again. Later borders don't move the camera by themselves.
    if (!std::exchange(borderInited, true) && _camera) setCameraPositionNoAnimate(cameraStartPosition);
}

IsoInput::Bounds IsoInput::getCameraBounds(float camWidth, float camHeight) const
{
    // These limits hold for the camera's centre, hence half a view is taken off each side: borders
    // at -20 and 20 with a half width of 8 leave -12 to 12.
    return {cameraBL.x + camWidth, cameraBL.y + camHeight, cameraTR.x - camWidth, cameraTR.y - camHeight};
}

IsoInput::Bounds IsoInput::getMapBounds() const
{
    const float camHeight = getCameraOrthographicSize();
    const Rect safe = UiScreen::safe();
    // The width follows the safe area and not the whole screen, so strips outside the safe area
    // may show ground beyond the border.
    return getCameraBounds(camHeight / safe.height * safe.width, camHeight);
}

// Where the map is narrower than the view, the upper limit wins.
Vector3 IsoInput::fixPosition(Vector3 pos, Vector2 xOffsetOfBounds, Vector2 yOffsetOfBounds) const
{
    if (!_camera) return pos;
    const auto [minX, minY, maxX, maxY] = getMapBounds();
    return {std::min(std::max(pos.x, minX + xOffsetOfBounds.x), maxX - xOffsetOfBounds.y),
        std::min(std::max(pos.y, minY + yOffsetOfBounds.x), maxY - yOffsetOfBounds.y), pos.z};
}

void IsoInput::placeCamera(Vector3 pos)
{
    if (_camera) cameraTransform()->setWorldPosition(withCameraDepth(fixPosition(pos)));
}

// ---- Moves --------------------------------------------------------------------------------------------------------

void IsoInput::setCameraPosition(Vector3 pos, bool animate, std::function<void()> callback)
{
    if (callback) {
        while (nextCameraPositionCallback) callNextCameraPositionCallback(); // a callback may leave another one
        // Stored before the move begins, because a move that is already at its goal calls it at
        // once.
        nextCameraPositionCallback = std::move(callback);
    }
    if (animate)
        setCameraPositionAnimate(pos);
    else
        setCameraPositionNoAnimate(pos);
}

void IsoInput::setCameraPositionNoAnimate(Vector3 pos)
{
    // A callback given with such a move keeps waiting until initCameraBorder places the camera.
    if (!borderInited) {
        cameraStartPosition = pos;
        return;
    }
    placeCamera(pos);
    nextCameraPositionArrived();
}

void IsoInput::setCameraPositionAnimate(Vector3 pos)
{
    if (!borderInited) {
        cameraStartPosition = pos;
        return;
    }
    // Limited before the test for arrival, so a goal beyond the border counts as reached at the
    // border.
    const Vector3 target = withCameraDepth(fixPosition(pos));
    if (hasArrivedAt(target))
        nextCameraPositionArrived();
    else
        nextCameraPosition = target;
}

Task<> IsoInput::moveCameraToAsync(Vector3 pos)
{
    const Completion<> arrival;
    // The task ends with the callback, so its end doesn't prove that the camera got there: a press
    // ends it too.
    setCameraPosition(pos, true, [arrival] { arrival.set(); });
    return arrival.task();
}

void IsoInput::centerCameraOn(Ref<IsoTransform> tr, bool animated)
{
    setCameraPosition(Isometric::IsoToScreen(tr->Position()), animated);
}

void IsoInput::followTransform(Ref<IsoTransform> tr)
{
    follow = tr;
    // Following widens the view fully, and ending it leaves the zoom as it is.
    if (follow) setZoomLevel(1, true);
}

void IsoInput::updateFollow(bool immediate)
{
    if (follow) cameraFollow(immediate);
}

void IsoInput::cameraFollow(bool immediate)
{
    centerCameraOn(follow, !immediate);
}

void IsoInput::setCameraStartPosition(Vector2 position)
{
    // Also noted for the first borders, which place the camera here again, then inside the limits,
    // unless a move has noted another position.
    cameraStartPosition = {position.x, position.y, getCameraPosition().z};
    if (_camera) cameraTransform()->setWorldPosition(cameraStartPosition);
    refreshPanels();
}

// Without a camera there is no way to go.
bool IsoInput::hasArrivedAt(Vector3 target) const
{
    // Only the way on the screen plane counts, as the depth follows from y.
    return !_camera || Vector2(target - getCameraPosition()).length() <= ARRIVAL_DISTANCE;
}

void IsoInput::animateToNextPosition()
{
    cameraVelocity = limitedTo(cameraVelocity, MAX_CAMERA_MAGNITUDE);
    if (hasArrivedAt(*nextCameraPosition)) return nextCameraPositionArrived();

    // The goal is limited anew each frame because a zoom in the meantime changes the limits.
    const Vector3 position = getCameraPosition(), goal = withCameraDepth(fixPosition(*nextCameraPosition));
    // The top speed grows with the distance that is left: 3 units give 20, 10 give 40, and 20 give
    // 50.
    const SmoothDamp spring{SMOOTH_NEXT_TIME * Clock::frameSeconds(),
        std::clamp(4 * (goal - position).length(), MIN_CAMERA_TIME, MAX_CAMERA_TIME)};
    cameraTransform()->setWorldPosition(spring.step(position, goal, cameraVelocity, Clock::frameSeconds()));
    // The next test for arrival needs the limited goal; one beyond the border would never be
    // reached.
    nextCameraPosition = goal;
    refreshPanels();
}

void IsoInput::nextCameraPositionArrived()
{
    // Leftover speed would otherwise turn into a glide past the goal, as no target holds
    // animateDragPosition back any more.
    stopGliding();
    callNextCameraPositionCallback();
    resetGestures();
    refreshPanels();
}

void IsoInput::callNextCameraPositionCallback()
{
    // Target and callback are both taken away before the call, so the callback can start a new
    // move without losing it, and none is called twice.
    nextCameraPosition.reset();
    if (const auto callback = std::exchange(nextCameraPositionCallback, {})) callback();
}

void IsoInput::stopGliding()
{
    cameraVelocity = cameraAcceleration = {};
}

void IsoInput::animateDragPosition()
{
    if (cameraVelocity == Vector3()) return;
    cameraVelocity = limitedTo(cameraVelocity, MAX_CAMERA_MAGNITUDE);
    // Scaled by time to be independent of the frame rate: at 60 frames a second, a velocity of 2
    // moves the camera by 1 in a frame.
    placeCamera(getCameraPosition() + cameraVelocity * (Clock::frameSeconds() * GLIDE_STEPS_PER_SECOND));
    // At 60 frames a second about 94% of the speed is left after each frame. The clamp keeps a
    // frame longer than 0.29 seconds from turning the glide round.
    cameraVelocity = cameraVelocity * (1 - std::clamp(Clock::frameSeconds() * CAMERA_SLOWDOWN, 0.0f, 1.0f));
    if (cameraVelocity.length() < CAMERA_DRAG_MIN_MAGNITUDE) cameraVelocity = {};
    refreshPanels();
}

// ---- Zoom ---------------------------------------------------------------------------------------------------------

void IsoInput::setZoomLevel(float level, bool animate)
{
    if (animate)
        zoomVelocity = 0;
    else
        internalSetZoomLevel(level);
    // Set in both cases, or animateZoom would draw a level that was set at once back to the old
    // target.
    nextZoomLevel = std::clamp(level, 0.0f, 1.0f);
}

void IsoInput::setTemporaryZoomLevel(float level)
{
    // Only the first call saves the level. A second one would save a level that is itself
    // temporary, and removeTemporaryZoomLevel could not find the way back.
    if (!std::exchange(isTemporaryZoomOn, true)) temporaryPreviousZoomLevel = zoomLevel;
    temporaryZoomLevel = level;
    zoomVelocity = 0;
}

void IsoInput::removeTemporaryZoomLevel()
{
    isTemporaryZoomOn = false;
    setZoomLevel(temporaryPreviousZoomLevel, true);
}

void IsoInput::animateZoom()
{
    const float target = isTemporaryZoomOn ? temporaryZoomLevel : nextZoomLevel;
    if (std::abs(target - zoomLevel) <= TOLERANCE) return;
    internalSetZoomLevel(SmoothDamp{ZOOM_TIME}.step(zoomLevel, target, zoomVelocity, Clock::frameSeconds()));
    // A view that has grown over a border would jump back at the next drag.
    if (borderInited) placeCamera(getCameraPosition());
}

void IsoInput::internalSetZoomLevel(float level)
{
    zoomLevel = isTemporaryZoomOn ? level : std::clamp(level, 0.0f, 1.0f);
    if (_camera) _camera->orthographicSize = cameraSizeAt(zoomLevel);
    // At a size of 12 this gives 0.022, so a finger's way of 1080 units spans 24, the full height
    // of the view.
    dragSpeed = cameraSizeAt(zoomLevel) / SCREEN_HEIGHT * 2;
    refreshPanels();
}

}
