#include "world/iso/merge_user_input.h"

#include "board/game/content_of.h"
#include "board/game/i_draggable_widget.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/view/iso_merge_cell.h"
#include "board/view/pointer_button_click_handler.h"
#include "data/time/backend_time.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "runtime/util/scope_exit.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_transform.h"
#include "world/pointers/item_pointer.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr float MIN_MOVEMENT_FOR_DRAG = 0.025f; // A share of the screen's width.

// Seconds since the last touch of an item ended.
constexpr double MIN_TIME_AFTER_FIRST_CLICK = 0.05; // A press or a release has to come later than this.
constexpr double MIN_TIME_AFTER_CLICK = 0.05, MAX_TIME_AFTER_CLICK = 0.8; // A double tap comes between these.

constexpr double DOUBLE_CLICK_TIME = 0.5; // In seconds.

// At the edges a finger scrolls the map: it hides what lies there. These are the shares of the screen's width and
// height that the edges take, both sides together.
constexpr float CAMERA_MOVE_ZONE_PER_CENT_X = 0.3f, CAMERA_MOVE_ZONE_PER_CENT_Y = 0.4f;
constexpr float CAMERA_MOVE_FORCE = 2; // At the very edge.
constexpr float DRAG_FORGE_DIRECTION_MULTIPLIER = 3; // How far ahead of itself the camera aims for a force of 1.

// The mouse reaches nearly every cell that shows, so it scrolls only at the very rim, after a rest there, and calmly.
constexpr float RIM_PER_CENT = 0.03f; // A share of the screen's width and height, on each side.
constexpr float REST_AT_RIM = 0.3f, TIME_TO_FULL_SPEED = 0.4f; // In seconds.
constexpr float RIM_SPEED = 0.6f; // In heights of the view a second.

Vector2 screenInPixels()
{
    return {static_cast<float>(Screen::width()), static_cast<float>(Screen::height())};
}

bool isInEdgeZone(Vector2 position)
{
    const Vector2 screen = screenInPixels();
    const float cameraMoveZoneX = screen.x * CAMERA_MOVE_ZONE_PER_CENT_X / 2;
    const float cameraMoveZoneY = screen.y * CAMERA_MOVE_ZONE_PER_CENT_Y / 2;
    return position.x < cameraMoveZoneX || position.x > screen.x - cameraMoveZoneX || position.y < cameraMoveZoneY
        || position.y > screen.y - cameraMoveZoneY;
}

// The offset runs from -1 to 1 across the screen. Inside the edge zone the force starts at 0 and grows outwards. An
// axis that isn't in its zone only steers.
float edgeForceAlong(float offset, float zoneShare)
{
    const float distance = std::abs(offset), zoneStart = 1 - zoneShare;
    const float strength =
        distance < zoneStart ? distance / zoneStart : std::clamp(1 - (1 - distance) / zoneShare, 0.0f, 1.0f);
    return offset * CAMERA_MOVE_FORCE * strength;
}

Vector2 edgeForceAt(Vector2 position)
{
    const Vector2 half = screenInPixels() / 2;
    const Vector2 offset{(position.x - half.x) / half.x, (position.y - half.y) / half.y};
    const bool isInCorner =
        std::abs(offset.x) > 1 - CAMERA_MOVE_ZONE_PER_CENT_X && std::abs(offset.y) > 1 - CAMERA_MOVE_ZONE_PER_CENT_Y;
    if (isInCorner) return offset * CAMERA_MOVE_FORCE;
    return {
        edgeForceAlong(offset.x, CAMERA_MOVE_ZONE_PER_CENT_X), edgeForceAlong(offset.y, CAMERA_MOVE_ZONE_PER_CENT_Y)};
}

// -1 at the left or lower rim, 1 at the right or upper one, and 0 between them.
Vector2 rimAt(Vector2 position)
{
    const auto sideAt = [](float share) {
        return share < RIM_PER_CENT ? -1.0f : share > 1 - RIM_PER_CENT ? 1.0f : 0.0f;
    };
    return {sideAt(position.x / screenInPixels().x), sideAt(position.y / screenInPixels().y)};
}

int panelDepthOf(const SceneObject& object)
{
    const auto panel = object.componentInParents<Panel>();
    return panel ? panel->depth : 0;
}

Ref<ItemPointer> topmostCard(const std::vector<RayHit>& hits)
{
    Ref<ItemPointer> topmost;
    for (const RayHit& hit : hits) {
        const auto card = hit.object->componentInParents<ItemPointer>();
        if (card && (!topmost || card->background->drawDepth() > topmost->background->drawDepth())) topmost = card;
    }
    return topmost;
}

// Flying objects hang above the items with their stars, which are buttons, too, and below other buttons.
bool isBehindButton(const RayHit& flying, const std::vector<RayHit>& hits)
{
    return std::ranges::any_of(hits, [&](const RayHit& hit) {
        return hit.object->component<PointerButtonClickHandler>()
            && panelDepthOf(*hit.object) >= panelDepthOf(*flying.object);
    });
}

bool keepsPressForItself(const RayHit& hit)
{
    const auto button = hit.object->component<PointerButtonClickHandler>();
    return button && !button->allowClickThrough;
}
}

// ---- Presses and releases -----------------------------------------------------------------------------------------

double MergeUserInput::timeAfterFirstClick() const
{
    return Clock::realSeconds() - savedClickTime;
}

bool MergeUserInput::canDoClick() const
{
    return timeAfterFirstClick() > MIN_TIME_AFTER_FIRST_CLICK;
}

bool MergeUserInput::canDoDoubleClick() const
{
    return timeAfterFirstClick() > MIN_TIME_AFTER_CLICK && timeAfterFirstClick() < MAX_TIME_AFTER_CLICK;
}

bool MergeUserInput::acceptsTouches() const
{
    return isTrackingTouch && canDoClick() && BackendTime::isTimeValid();
}

void MergeUserInput::pressed(bool down)
{
    // Whatever becomes of a release, the board has to take the next press.
    const ScopeExit listenAgain([self = Ref(this), down] {
        if (self && !down) self->setLayer(true);
    });
    const bool endsCutOffPress = std::exchange(isPressCutOff, false) && !down;
    if (endsCutOffPress || !acceptsTouches()) return;
    // A dragged item lands on the ground, whatever else lies under the pointer.
    if (!down && touchNode && touchNode->currentState() == DragState::Drag) return release({});

    const Touched touched = whatShowsUnderPointer();
    if (down)
        press(touched);
    else if (isSecondClickOnButton(touched.hits))
        cutOffTouch();
    else
        release(touched);
}

// Cards are solid: they hide what lies behind them.
auto MergeUserInput::whatShowsUnderPointer() const -> Touched
{
    Touched touched{.hits = rayThrough(*cam(), Pointer::position())};
    const auto cell = getTouchPoint(allLayers);
    if (cell) clearWayForLesson(touched.hits, cell->mergeTableCoordinates());
    const auto card = topmostCard(touched.hits);
    if (cell && (!card || leavesInReach(*card, cell->mergeTableCoordinates()))) touched.point = cell->Position();
    if (!card) return touched;

    touched.card = card;
    std::erase_if(touched.hits, [&card](const RayHit& hit) {
        return !hit.object->isInside(*card->object()) && panelDepthOf(*hit.object) <= panelDepthOf(*card->object());
    });
    return touched;
}

// While a lesson asks for an item, nothing else leads on, and even the balloons stand still. So only the item's own
// pointer may take a press there.
void MergeUserInput::clearWayForLesson(Hits& hits, MergePoint point) const
{
    const auto& move = inputHandler->mechanicsInputHandler().enforcedMove;
    const auto cell = inputHandler->gameRunner->getCell(point);
    if (!move || !contentOf(cell) || !move->involves(cell->coordinates)) return;
    std::erase_if(hits, [&cell](const RayHit& hit) {
        const auto pointer = hit.object->componentInParents<ItemPointer>();
        return !pointer || pointer->parent()->currentContent != cell->content();
    });
}

// Near the HUD a card may slide over its own item, and a player who taps that twice doesn't look for the button in
// between. And a timer shows for hours without being asked for, so the items behind it can still be dragged.
bool MergeUserInput::leavesInReach(const ItemPointer& card, MergePoint point) const
{
    const auto owner = card.parent();
    return !owner->isSelected() || owner->currentContent == contentOf(inputHandler->gameRunner->getCell(point));
}

// A press belongs to what the player sees there. On the rest of a card it can only move the map.
void MergeUserInput::press(const Touched& touched)
{
    const auto& [hits, point, card] = touched;
    if (tryTouchFlyingObject(hits) || std::ranges::any_of(hits, keepsPressForItself)) return;

    isMapDrag = !point || inputHandler->isEmptyCell(MergePoint::floorToInt(*point));
    if (isMapDrag) return pressGround(point);
    if (touchNode) return;
    setLayer(true);
    previousCellClick = point;
    setTouchNode(*point, DragState::Click);
}

bool MergeUserInput::tryTouchFlyingObject(const Hits& hits)
{
    for (const RayHit& hit : hits) {
        const auto widget = hit.object->component<IDraggableWidget>();
        if (!widget || isBehindButton(hit, hits)) continue;
        startTouch(widget->createDraggableNode(inputHandler->gameRunner), DragState::Click);
        isMapDrag = false;
        return true;
    }
    return false;
}

// When the first tap of two has collected the item, the second one finds its cell empty.
void MergeUserInput::pressGround(std::optional<Vector2> point)
{
    if (previousCellClick == point) {
        doubleClickOnConsumable();
        previousCellClick.reset();
    }
    setLayer(false);
}

void MergeUserInput::release(const Touched& touched)
{
    if (!touchNode) return releaseGround(touched);
    const bool isClick = touchNode->currentState() == DragState::Click && !touchNode->isFlyingNode();
    if (isClick && !inputHandler->triggerDropInPopUp(touched.hits)) touchItemOf(touched.card);
    endTouch();
}

void MergeUserInput::releaseGround(const Touched& touched)
{
    const auto& [hits, point, card] = touched;
    // While the map moves, a card near the HUD slides, and its button may come to lie under the pointer.
    if (isoInput->isOnDrag()) return;
    if (const auto button = PointerButtonClickHandler::topmostOf(hits)) {
        clickedButton = button;
        buttonClickTime = Clock::realSeconds();
        buttonClickPosition = Pointer::position();
    }
    if (inputHandler->triggerDropInPopUp(hits) || inputHandler->triggerDropFogDestruction(hits)) return;
    if (card) {
        touchItemOf(card);
        if (touchNode) endTouch();
        return;
    }
    if (savedDelta == Vector2()) inputHandler->triggerDropInCloud(point);
    inputHandler->triggerDropInEmptyCell();
}

// A card closes when its button is clicked, and the second click of a double click finds what comes in its place. Some
// buttons stay, and take each click.
bool MergeUserInput::isSecondClickOnButton(const Hits& hits) const
{
    const auto button = PointerButtonClickHandler::topmostOf(hits);
    return Clock::realSeconds() - buttonClickTime < DOUBLE_CLICK_TIME && (!button || button != clickedButton)
        && (Pointer::position() - buttonClickPosition).length() < MIN_MOVEMENT_FOR_DRAG * screenInPixels().x;
}

// A timer shows without being asked for. Whoever clicks it means its own item, and not the one behind it.
void MergeUserInput::touchItemOf(const Ref<ItemPointer>& card)
{
    if (card && !card->parent()->isSelected()) setTouchNode(Vector2(card->cellCoordinates()), DragState::Click);
}

void MergeUserInput::endTouch()
{
    touchMoved(true);
    savedClickTime = Clock::realSeconds();
}

void MergeUserInput::doubleClickOnConsumable()
{
    if (!canDoDoubleClick()) return;
    savedClickTime = 0;
    const auto point = whatShowsUnderPointer().point;
    if (!point) return;
    setTouchNode(*point, DragState::DoubleClickOnEmpty);
    touchMoved(true);
}

// The next press may follow within the same frame, and must find nothing of this one.
void MergeUserInput::pressLost()
{
    setLayer(true);
    cutOffTouch();
}

void MergeUserInput::paused(bool pause)
{
    if (pause) cutOffPress();
}

// The player no longer sees the board, so the release that is still to come is no tap and no drop.
void MergeUserInput::cutOffPress()
{
    if (!Pointer::isDown()) return;
    isPressCutOff = true;
    cutOffTouch();
}

// Ends a touch that has lost its finger. A dragged item returns to its cell, which is a move and needs the time. A
// flying object has stood still since the press, and goes on. An item that was never lifted stays as it is.
void MergeUserInput::cutOffTouch()
{
    if (!touchNode || !BackendTime::isTimeValid()) return;
    const auto node = std::exchange(touchNode, {});
    if (node->currentState() == DragState::Drag || node->isFlyingNode()) node->triggerDropAndMoveBack();
}

// ---- The touch of an item -----------------------------------------------------------------------------------------

void MergeUserInput::setTouchNode(Vector2 point, DragState state)
{
    auto node = inputHandler->startInteraction(point);
    if (!node && state == DragState::DoubleClickOnEmpty)
        node = make<DraggableNode>(nullptr, inputHandler, MergePoint::floorToInt(point), false);
    startTouch(node, state);
}

void MergeUserInput::startTouch(Own<IDraggableNode> node, DragState state)
{
    if (!node) return;
    touchStartCoordinates = Pointer::position();
    shownAt.reset();
    secondsAtRim = 0;
    touchNode = std::move(node);
    touchNode->setDragState(state);
}

void MergeUserInput::dragged(Vector2 delta)
{
    savedDelta = delta;
    if (isTrackingTouch && !isMapDrag) touchMoved(false);
}

// A finger that pulls at something immovable pans the map instead. The start of a drag is a move, and may bring a
// lesson that ends the touch at once.
void MergeUserInput::checkDragState()
{
    if (touchNode->currentState() != DragState::Click) return;
    if ((Pointer::position() - touchStartCoordinates).length() < MIN_MOVEMENT_FOR_DRAG * screenInPixels().x) return;
    if (touchNode->canMove()) return touchNode->setDragState(DragState::Drag);
    touchNode->setDragState(DragState::None);
    setLayer(false);
    isMapDrag = true;
}

void MergeUserInput::touchMoved(bool finish)
{
    const auto node = touchNode;
    if (!node) return;
    // A move that throws must not leave its touch behind, since no item could be touched after it.
    const ScopeExit endTouch([this, finish] {
        if (finish) clearTouchNode();
    });

    if (finish) stopScrolling();
    // A drop lands where the player last saw the item, even if the map has moved on since.
    if (!finish || !shownAt) showTouch();
    if (!finish || touchNode != node) return;
    if (shownAt)
        node->triggerDragDrop(shownAt->dragPoint);
    else
        node->triggerClick(node->currentState());
}

void MergeUserInput::showTouch()
{
    const auto node = touchNode;
    const DragCoordinates coordinates = coordinatesOfTouch();
    checkDragState();
    if (touchNode != node || node->currentState() != DragState::Drag) return;
    shownAt = coordinates;
    node->setNewDragPosition(coordinates);
}

// Over a tile, the tile decides. Only flying objects need the exact place as well.
DragCoordinates MergeUserInput::coordinatesOfTouch() const
{
    const auto cell = getCellUnderPointer();
    DragCoordinates coordinates;
    if (!cell || touchNode->isFlyingNode()) coordinates = getCalculatedWorldPosition(Pointer::position());
    if (!cell) return coordinates;
    coordinates.isoCellCoordinates = cell->isoTransform()->Position();
    coordinates.dragPoint = cell->mergeTableCoordinates();
    return coordinates;
}

// ---- Every frame --------------------------------------------------------------------------------------------------

void MergeUserInput::everyFrame()
{
    if (!inputHandler) return;
    inputHandler->onUpdate();
    closeCardLeftBehind();
    if (!Pointer::isDown())
        cutOffTouch(); // Its release came at a moment when the board accepted none.
    else if (touchNode)
        holdTouch();
    reportHover();
}

// The map may move below an item that is held still: at the edge of the screen, or with the mouse's other controls.
void MergeUserInput::holdTouch()
{
    if (Pointer::isMouse())
        scrollAtRim();
    else if (isInEdgeZone(Pointer::position()))
        scrollAtEdge();
    else
        stopScrolling();
    if (touchNode && shownAt && coordinatesOfTouch() != shownAt) showTouch();
}

void MergeUserInput::scrollAtEdge()
{
    const Vector2 position = Pointer::position();
    if (!cam()->pixelRect().contains(position)) return cutOffTouch();
    if (blockCamera || !shownAt) return;
    const Vector3 ahead = edgeForceAt(position) * DRAG_FORGE_DIRECTION_MULTIPLIER;
    setCameraPosition(isoInput->getCameraPosition() + ahead, true);
    isScrolling = true;
}

void MergeUserInput::scrollAtRim()
{
    const Vector2 rim = rimAt(Pointer::position());
    const bool scrolls = shownAt && !blockCamera && !isoInput->isOnDrag() && rim != Vector2();
    secondsAtRim = scrolls ? secondsAtRim + Clock::frameSeconds() : 0;
    if (secondsAtRim < REST_AT_RIM) return;

    const float strength = std::min((secondsAtRim - REST_AT_RIM) / TIME_TO_FULL_SPEED, 1.0f);
    const float way = RIM_SPEED * isoInput->getCameraSize().height * strength * Clock::frameSeconds();
    setCameraPosition(isoInput->getCameraPosition() + Vector3(rim * way), false);
}

// The camera aims far ahead. It must not carry the player away from the item that was just put down.
void MergeUserInput::stopScrolling()
{
    if (std::exchange(isScrolling, false)) setCameraPosition(isoInput->getCameraPosition(), false);
}

void MergeUserInput::reportHover()
{
    const auto cell = getCellUnderPointer();
    inputHandler->lastPoint.setValue(cell ? std::optional(cell->mergeTableCoordinates()) : std::nullopt);
    inputHandler->lastCell = cell;
}

}
