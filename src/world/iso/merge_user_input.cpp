#include "world/iso/merge_user_input.h"

#include "board/game/content_of.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/view/iso_merge_cell.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "tutorials/widgets/block_gui.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/table_content_renderer.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_input.h"
#include "world/iso/isometric.h"

#include <cmath>

namespace quarrytide {

namespace {
// The point at height 0 that shows at a place on the screen plane, as board x and board y.
Vector2 groundUnder(Vector2 place)
{
    const auto along = [place](Vector3 axis) { return (place.x * axis.x + place.y * axis.y) / 2; };
    return {along(Isometric::IsoWorldRight), along(Isometric::IsoWorldForward)};
}

// Cells stand on even coordinates. The border between two cells belongs to the one that lies further from zero.
float nearestEven(float coordinate)
{
    return 2 * std::round(coordinate / 2);
}
}

void MergeUserInput::init()
{
    fullSizeCollidersLayer = BoardCamera::fullSizeColliders();
    allExceptFullSizeColliders = ~fullSizeCollidersLayer;
}

void MergeUserInput::startTrackingTouch()
{
    isTrackingTouch = true;
    setLayer(true);
}

void MergeUserInput::destroy()
{
    inputHandler = {};
    isTrackingTouch = false;
    clearTouchNode();
}

void MergeUserInput::setLayer(bool active)
{
    boxCollider->setEnabled(active);
    isoInput->blockDrag = active;
}

Ref<TableContentRenderer> MergeUserInput::tableRenderer() const
{
    return inputHandler->tableRenderer();
}

// ---- The camera ---------------------------------------------------------------------------------------------------

// The camera's blockDrag is left to setLayer(). Lifted here, it would let a drag that begins on the HUD pan the map.
void MergeUserInput::setCameraMovementAllowed(bool isAllowed)
{
    blockCamera = !isAllowed || !cameraHolders.empty();
    isoInput->ignoreDrag = isoInput->ignoreZoom = isoInput->blockClick = blockCamera;
    if (blockCamera && std::exchange(isMapDrag, false)) isoInput->resetGestures();
}

void MergeUserInput::holdCamera(const Object& holder)
{
    cameraHolders.insert(&holder);
    setCameraMovementAllowed(false);
}

void MergeUserInput::releaseCamera(const Object& holder)
{
    cameraHolders.erase(&holder);
    setCameraMovementAllowed(true);
}

void MergeUserInput::unblockCamera(Ref<BlockGUI> blockGUI)
{
    if (boxCollider) blockGUI->ignoreLayer(boxCollider->object());
}

void MergeUserInput::setPopUpOpenState(bool isOpened)
{
    isoInput->isPopUpOpen = isOpened;
    if (isOpened) cutOffPress();
}

void MergeUserInput::setCameraStartPosition(Vector2 position)
{
    isoInput->setCameraStartPosition(position);
}

void MergeUserInput::setCameraPosition(Vector3 pos, bool animate, std::function<void()> callback)
{
    isoInput->setCameraPosition(pos, animate, std::move(callback));
}

void MergeUserInput::moveCameraToPositionWithBlock(Vector3 pos)
{
    const bool wasBlocked = blockCamera;
    if (!wasBlocked) setCameraMovementAllowed(false);
    setCameraPosition(pos, true, [self = Ref(this), wasBlocked] {
        if (self && !wasBlocked) self->setCameraMovementAllowed(true);
    });
}

// A player who drags the map may come back to the card. Where the game flies on to something else, the card of an item
// that gets out of sight would only stick out from behind the HUD.
void MergeUserInput::closeCardLeftBehind()
{
    const auto destination = isoInput->destination();
    const auto selected = destination ? contentOf(inputHandler->mergeMechanics().selectedCell) : nullptr;
    const auto view = selected ? tableRenderer()->getContentRenderer(selected) : nullptr;
    if (!view || !view->activePointer()) return;

    const Rect screen = isoInput->getCameraSize();
    const Vector2 way = view->object()->worldPosition() - *destination;
    const bool staysInSight = std::abs(way.x) < screen.width / 2 && std::abs(way.y) < screen.height / 2;
    if (!staysInSight) inputHandler->mergeMechanics().hideSelectedCell();
}

float MergeUserInput::getCurrentZoomLevel() const
{
    return isoInput->getCameraZoom();
}

Vector3 MergeUserInput::fixPositionOfBounds(Vector3 pos, Vector2 xOffsetOfBounds, Vector2 yOffsetOfBounds) const
{
    return isoInput->fixPosition(pos, xOffsetOfBounds, yOffsetOfBounds);
}

Ref<Camera> MergeUserInput::cam() const
{
    return isoInput->_camera;
}

// ---- Between the screen and the board -----------------------------------------------------------------------------

Vector3 MergeUserInput::convertMapToScreenCoordinates(Ref<SceneObject> fromTransform) const
{
    return isoInput->convertMapToScreenCoordinates(fromTransform);
}

DragCoordinates MergeUserInput::getCalculatedWorldPosition(Vector2 position) const
{
    // Higher ground shows further up on the screen. The nearest tile tells how high the ground is there.
    const Vector2 ground = groundUnder(cam()->screenToWorld(position));
    const auto nearest = inputHandler->mergeMechanics().findNearestCell(ground);
    const float height = tableRenderer()->getDragCoordinates(nearest->coordinates).isoCellCoordinates.y;
    const float shift = height * Isometric::IsoWorldYCorrection;

    const Vector2 exact = ground - Vector2{shift, shift};
    const Vector2 snapped{nearestEven(exact.x), nearestEven(exact.y)};
    return {.isoCellCoordinates = {snapped.x, height, snapped.y},
        .nonroundedIso = {exact.x, height, exact.y},
        .dragPoint = MergePoint(snapped)};
}

DragCoordinates MergeUserInput::getDragCoordinatesByCamPoint(Vector2 camPoint) const
{
    return getCalculatedWorldPosition(pixelsOf(camPoint));
}

Vector2 MergeUserInput::pixelsOf(Vector2 camPoint) const
{
    return cam()->worldToScreen(cam()->viewportToWorld(camPoint));
}

// The outlines lie far behind the tiles, and the outline of the item in front lies furthest.
Ref<IsoMergeCell> MergeUserInput::getCellFromRay(Vector2 rayOrigin, LayerMask layerMask) const
{
    const Hits hits = rayThrough(*cam(), rayOrigin, layerMask);
    for (auto hit = hits.rbegin(); hit != hits.rend(); ++hit) {
        const SceneObject& object = *hit->object;
        const bool isOutline = object.layer() == fullSizeCollidersLayer;
        if (const auto cell = isOutline ? cellOfOutline(object) : object.component<IsoMergeCell>()) return cell;
    }
    return {};
}

// An item can't be touched while its tile is switched off.
Ref<IsoMergeCell> MergeUserInput::cellOfOutline(const SceneObject& outline) const
{
    const auto widget = outline.componentInParents<CellContentWidget>();
    if (!widget || !widget->lastRecordedLocation) return {};
    const auto cell = tableRenderer()->getIsoMergeCell(*widget->lastRecordedLocation);
    return cell && cell->collider()->isEnabled() ? cell : nullptr;
}

Ref<IsoMergeCell> MergeUserInput::getTouchPoint(LayerMask layerMask) const
{
    return getCellFromRay(Pointer::position(), layerMask);
}

Ref<IsoMergeCell> MergeUserInput::getCentralIsoMergeCell() const
{
    return getCellFromRay(pixelsOf({0.5f, 0.5f}), allExceptFullSizeColliders);
}

}
