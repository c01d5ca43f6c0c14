#include "world/iso/iso_input.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/scene/camera.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "world/iso/smooth_damp.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr Vector2 referenceScreen{1920, 1080};
constexpr float WHEEL_ZOOM_SPEED = 0.3f; // zoom levels for one step of the wheel
constexpr float FINGER_ZOOM_SPEED = -2; // zoom levels for fingers that spread by the screen's height
constexpr float MOVE_DIFF = 10; // a pointer drags once it has moved further
constexpr float MAX_FLY = 2, MIN_FLY = 0.1f; // of one step of a finger, on the screen plane
constexpr float CAMERA_DRAG_MAX_SPEED = 30;
constexpr float CAMERA_DRAG_SMOOTH = 1; // frames

Vector2 calculatePositionOnScreen(Vector2 pixels)
{
    return {pixels.x * referenceScreen.x / static_cast<float>(Screen::width()),
        pixels.y * referenceScreen.y / static_cast<float>(Screen::height())};
}

Vector2 pixelsOfReference(Vector2 point)
{
    return {point.x * static_cast<float>(Screen::width()) / referenceScreen.x,
        point.y * static_cast<float>(Screen::height()) / referenceScreen.y};
}

// Reference units for one pixel of the safe area's height.
float screenScale()
{
    return referenceScreen.y / UiScreen::safe().height * UiScreen::unitsPerPixel();
}

bool isDragDistance(Vector2 way)
{
    return std::abs(way.x) > MOVE_DIFF || std::abs(way.y) > MOVE_DIFF;
}

const SceneObject& outermostOf(const SceneObject& object)
{
    return object.parent() ? outermostOf(*object.parent()) : object;
}

const Touch* touchOf(int fingerId)
{
    const auto found = std::ranges::find(Input::touches(), fingerId, &Touch::fingerId);
    return found == Input::touches().end() ? nullptr : &*found;
}
}

void IsoInput::resetGestures()
{
    if (lastGesture != Gesture::Drag) cameraVelocity = {}; // a released drag glides on
    cameraAcceleration = {};
    lastGesture = Gesture::None;
    pointATouchId = pointBTouchId = -1;
}

void IsoInput::handleGestures()
{
    switch (lastGesture) {
    case Gesture::None:
        return handlePress();
    case Gesture::MouseDown:
        return handleMouseDown();
    case Gesture::Drag:
        return handleDrag();
    case Gesture::Zoom:
        return handleZoomGesture();
    }
}

// ---- Presses and clicks -------------------------------------------------------------------------------------------

void IsoInput::handlePress()
{
    if (isZoomStarted() || !isPressed() || blockClick) return;
    if (nextCameraPosition) callNextCameraPositionCallback();
    stopGliding();
    lastGesture = Gesture::MouseDown;
}

bool IsoInput::isPressed()
{
    if (Input::touches().size() == 1) {
        const Touch& touch = Input::touches().front();
        pointA = pointASaved = calculatePositionOnScreen(touch.position);
        pointATouchId = touch.fingerId;
        lastInput = InputSource::Touch;
        isSecondButton = false;
        return true;
    }
    lastInput = InputSource::Mouse;
    isSecondButton = Input::secondButtonHeld() && !isMouseOverOtherScene();
    pointA = pointASaved = calculatePositionOnScreen(Input::mousePosition());
    return heldPointer().has_value();
}

std::optional<Vector2> IsoInput::heldPointer() const
{
    if (lastInput == InputSource::Touch) {
        const Touch* touch = touchOf(pointATouchId);
        return touch ? std::optional(touch->position) : std::nullopt;
    }
    const bool isHeld = isSecondButton ? Input::secondButtonHeld() : Input::mouseWentDown() || Input::mouseHeld();
    return isHeld ? std::optional(Input::mousePosition()) : std::nullopt;
}

void IsoInput::handleMouseDown()
{
    if (isZoomStarted() || isClickOccured() || isDragBlocked() || blockClick) return resetGestures();
    tryStartDrag();
}

bool IsoInput::isClickOccured()
{
    if (lastInput == InputSource::Touch) {
        const Touch* touch = touchOf(pointATouchId);
        if (touch && touch->phase == TouchPhase::Canceled) return true;
        if (touch && touch->phase != TouchPhase::Ended) return false;
    } else {
        if (isSecondButton || !Input::mouseWentUp()) return false;
        pointA = calculatePositionOnScreen(Input::mousePosition());
    }
    signalUnhadledClick.emit();
    return true;
}

// ---- Dragging -----------------------------------------------------------------------------------------------------

// The pointer may take as long as it likes.
void IsoInput::tryStartDrag()
{
    const auto pointer = heldPointer();
    if (!pointer) return resetGestures();
    if (!isDragDistance((*pointer - pixelsOfReference(pointASaved)) * screenScale())) return;
    holdGround(*pointer);
    stopGliding(); // the way from the press to here is no speed
    lastGesture = Gesture::Drag;
}

void IsoInput::handleDrag()
{
    if (isZoomStarted() || isDragBlocked()) return resetGestures();
    const auto pointer = heldPointer();
    if (!pointer) return resetGestures();
    if (lastInput == InputSource::Mouse)
        holdGround(*pointer);
    else
        showDrag(*pointer);
}

// A finger only gives the camera speed. The camera moves when it glides, from the next frame on.
void IsoInput::showDrag(Vector2 newAnchor)
{
    const Vector2 point = calculatePositionOnScreen(newAnchor);
    if ((point - pointA).length() < 1e-5f) return;
    const Vector2 pointADrag = std::exchange(pointA, point);
    const float seconds = Clock::frameSeconds();

    Vector2 way = (point - pointADrag) * screenScale() * dragSpeed;
    if (const float length = way.length(); length > MAX_FLY)
        way = way / length * (MAX_FLY * seconds);
    else if (length < MIN_FLY)
        way = way * 1.001f;
    const SmoothDamp spring{CAMERA_DRAG_SMOOTH * seconds, CAMERA_DRAG_MAX_SPEED};
    cameraVelocity = spring.step(cameraVelocity, way * -1, cameraAcceleration, seconds);
}

// The mouse holds the ground: the camera follows at once. Its speed only counts for the glide after the release.
void IsoInput::holdGround(Vector2 newAnchor)
{
    const Vector2 point = calculatePositionOnScreen(newAnchor);
    const Vector2 pixels = pixelsOfReference(std::exchange(pointA, point) - point);
    const Vector3 way = pixels * (2 * getCameraOrthographicSize() / static_cast<float>(Screen::height()));
    placeCamera(getCameraPosition() + way);
    refreshPanels();
    if (const float steps = Clock::frameSeconds() * GLIDE_STEPS_PER_SECOND; steps > 0)
        cameraVelocity = (cameraVelocity + way / steps) / 2;
}

// ---- Zooming ------------------------------------------------------------------------------------------------------

// A pop-up or a film covers the island there. Films don't set `isPopUpOpen`.
bool IsoInput::isMouseOverOtherScene() const
{
    const auto object = Pointer::hovered();
    return object && !object->isInside(outermostOf(*this->object()));
}

// A list of the HUD scrolls there.
bool IsoInput::isMouseOverFullList()
{
    const auto object = Pointer::hovered();
    const auto part = object ? object->component<DragScroll>() : Ref<DragScroll>();
    return part && part->view && part->view->shouldMove();
}

// The wheel only names the level to which the camera zooms by itself. It starts no gesture.
bool IsoInput::isZoomStarted()
{
    if (ignoreZoom || isPopUpOpen) return false;
    const bool isWheelTurned = lastGesture == Gesture::None && std::abs(Input::wheel()) > 0.0001f;
    if (isWheelTurned && !isMouseOverOtherScene() && !isMouseOverFullList())
        setZoomLevel(nextZoomLevel - Input::wheel() * WHEEL_ZOOM_SPEED, true); // up zooms in

    const auto& touches = Input::touches();
    if (touches.size() < 2) return false;
    lastGesture = Gesture::Zoom;
    lastInput = InputSource::Touch;
    pointATouchId = touches[0].fingerId;
    pointBTouchId = touches[1].fingerId;
    lastZoomFingerDiff = calculatePositionOnScreen(touches[0].position - touches[1].position).length();
    return true;
}

void IsoInput::handleZoomGesture()
{
    const Touch *first = touchOf(pointATouchId), *second = touchOf(pointBTouchId);
    if (!first || !second) return resetGestures();

    const float distance = calculatePositionOnScreen(first->position - second->position).length();
    const float spread = distance - std::exchange(lastZoomFingerDiff, distance);
    const float change = spread * screenScale() / SCREEN_HEIGHT * FINGER_ZOOM_SPEED;
    const float sizeBefore = getCameraOrthographicSize();
    setZoomLevel(zoomLevel + change, false);
    if (change <= 0 || !_camera) return;

    // While the view widens, the ground between the fingers stays where it is.
    const Rect safe = UiScreen::safe();
    const Vector2 centre = Vector2{safe.width / safe.height, 1} * (SCREEN_HEIGHT / 2);
    const Vector2 between = (first->position + second->position) * screenScale() / 2;
    const Vector3 shift = (centre - between) * (2 * (getCameraOrthographicSize() - sizeBefore) / SCREEN_HEIGHT);
    cameraTransform()->setWorldPosition(getCameraPosition() + shift);
}

}
