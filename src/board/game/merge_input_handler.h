#pragma once

#include "board/game/board_logic.h"
#include "board/game/draggable_node.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class IsoMergeCell;
class MergeMechanicsInputHandler;
struct RayHit;

// Stands between the board's touch input and its logics. It turns positions into board points, drops the gestures that
// are not allowed at the moment, and hands each of the others to the logic that deals with it.
class MergeInputHandler : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    // The touch input writes what lies under the pointer here, every frame.
    BehaviorSubjectRepeat<std::optional<MergePoint>> lastPoint;
    Ref<IsoMergeCell> lastCell;

    BehaviorSubject<bool> isDragActive{false};
    bool allowInput = true; // While it is off, items can't be touched, dragged or dropped.

    Ref<TableContentRenderer> tableRenderer() const;
    MergeMechanicsInputHandler& mechanicsInputHandler() const;
    bool isTouchActive() const;

    // Limits touches and drops to these points; none lifts the limit.
    void setOnlyClickPoints(std::optional<std::vector<MergePoint>> points) { onlyClickPoints = std::move(points); }
    virtual bool isValidPoint(MergePoint point) const;
    bool isEmptyCell(MergePoint point) const; // What lies in the fog counts as empty.
    bool canDragOnNotMovableItem(MergePoint point) const;

    // ---- The touch of an item ----

    // None where there is no item to touch. Without a renderer the item's own is taken.
    Own<DraggableNode> startInteraction(Vector2 position, Ref<CellContentRenderer> renderer = {});
    void triggerClick(const DraggableNode& node, DragState state);
    void onDragStart();
    void onDrag(const DraggableNode& node, Vector2 position);
    void triggerDrop(const DraggableNode& node, Vector2 position);
    void triggerTableDrop(const DraggableNode& node, Vector2 position);
    void moveBack(const DraggableNode& node);
    void onDragEnd();

    // ---- A release without an item, in the order in which it is offered. True means that a button took it. ----

    bool triggerDropInPopUp(const std::vector<RayHit>& hits);
    bool triggerDropFogDestruction(const std::vector<RayHit>& hits);
    void triggerDropInCloud(std::optional<Vector2> position);
    void triggerDropInEmptyCell();

    // ---- The remove tool ----

    void triggerDropWithoutItem(MergePoint point);
    void deleteActiveCell();

    void onUpdate(); // Every frame.
    void removeHintArrow() { } // Taps and drags take the idle hint's arrow away themselves.

private:
    void returnView(const DraggableNode& node);

    std::optional<std::vector<MergePoint>> onlyClickPoints;
};

}
