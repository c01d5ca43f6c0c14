#pragma once

#include "board/game/board_logic.h"
#include "board/model/merge_point.h"
#include "board/rules/merge_move_result.h"
#include "engine/core/task.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

class Component;
class IElectorsController;
class IMergeTableController;
struct TaskDoneParams;
enum class MergeCellContentTag;
enum class MergeConsumableType;
enum class SpecialItemType;

// What a merge yields.
struct LevelItems {
    int nextLevelItems = 0;
    int prevLevelItems = 0; // These come back at the old level.

    friend bool operator==(const LevelItems&, const LevelItems&) = default;
};

// How the remove tool marks an item.
enum class RemoveMode { None = 0, CanRemove = 1, NotRemovable = 2 };

// The operations on a running board. Whatever changes the board ends in onMoveMade(), or in updateActiveTable() when it
// is no move. A listener of a move may make a move of its own, which runs to its end inside the first.
//
// Each section below has a source file of its own. Operations that change the board take cells and contents by value,
// because the caller's may be the very ones that they clear.
class MergeMechanics : public BoardLogic {
public:
    using Cells = std::vector<Own<MergeCell>>;
    using Contents = std::vector<Own<MergeCellContent>>;
    using Points = std::vector<MergePoint>;

    explicit MergeMechanics(Ref<MergeGameRunner> gameRunner);

    IMergeTableController& tableController() const;
    Own<IElectorsController> electorsController() const;

    // ---- Moves ----

    BehaviorSubjectRepeat<MergeMoveResult> lastMove; // Of type Unknown until the first move.
    BehaviorSubject<int> onFreeCellsChange{0}; // The number of free cells outside the fog.

    void onGameStart();
    void performInitialActions();
    void onGameResume();
    void onUpdate() { } // Nothing on the board is ticked.

    // Refreshes and saves the board, and then tells lastMove and the table controller's moveOnTable, in this order.
    void onMoveMade(const MergeMoveResult& moveResult, PendingActionMode saveMode);
    void onMoveMade(const MergeMoveResult& moveResult); // Saves and notifies at once, as nearly every move does.
    // Refreshes and saves the board without publishing a move.
    void updateActiveTable(PendingActionMode saveMode);
    void updateActiveTable();
    void saveCurrentTable(PendingActionMode saveMode);

    // Frees the blocked items that can be reached now, counts the free cells and notes new discoveries.
    void updateGameAndBlockedCellsStatus();
    bool refreshBlockedCellState(Own<MergeCell> cell); // True while the item stays blocked.

    void addDiscoveriesKnownItems(const std::vector<const MergeItem*>& knownItems);
    void addDiscoveriesKnownItem(const MergeItem* knownItem);
    void tryToAddDiscoveriesItem(const Own<MergeCell>& cell, const Own<MergeCellContent>& content);

    // ---- Merging ----

    static constexpr int FIRST_MERGE_DIVISOR = 3; // Three items make one of the next level,
    static constexpr int SECOND_MERGE_DIVISOR = 5; // and five
    static constexpr int SECOND_MERGE_BONUS_MULTIPLIER = 2; // make two.

    static LevelItems getLevelItems(int itemsToMerge);
    static LevelItems getSingularLevelItems(int itemsToMerge); // For heroes and animal factories.
    static int getMergeCount(int mergeFigurePointsCount); // The merges of three that a figure counts as.
    static int getExtraMergeCount(int mergeFigurePointsCount); // The merges of five.

    // What dropping a on b yields. None as well for a hero or an animal factory that the board holds already.
    const MergeItem* getMergedItem(const Own<MergeCell>& a, const Own<MergeCell>& b) const;
    // The new contents of a merge, those of the next level first; empty when it is none. The figure is counted without
    // the dragged item.
    Contents getMergeContent(const Own<MergeCell>& cellA, const Own<MergeCell>& cellB, int figurePointQuantity) const;

    // Once a hero stands, the leftover pieces of its group turn into their drops.
    void checkForShapeShift(const Contents& contents);
    void shapeShiftGroup(const std::string& groupID, SpecialItemType excludeType);

    static int totalMergesCount(); // The merges made on this device.
    static void increaseAndSaveMergeCount();
    static void resetMergeCount();

    // ---- Placement. These touch no view and save nothing. Ties between cells go to table order. ----

    void putContent(Own<MergeCell> cell, Own<MergeCellContent> content); // The cell becomes the item's base cell.
    void removeContent(Own<MergeCell> cell); // Any cell of the item will do.
    void updatePartOfCells(const Own<MergeCell>& cell);
    void updateAllPartOfCells(); // A saved table has no links between the cells of its large items.

    static Points getPartOfPoints(MergeSize size, MergePoint point);
    MergePoint getBasePoint(MergePoint point) const;
    MergePoint getCenterPointForCell(const Own<MergeCell>& cell) const;
    static bool isEmptyCell(const Own<MergeCell>& cell);
    static bool isPartCell(const Own<MergeCell>& cell);

    // Whether all cells exist, are free, lie outside the fog and are of one height.
    bool canFit(const Own<MergeCell>& to, MergeSize size) const;
    bool canFit(const Points& points) const;
    // Whether each new content would find a cell once the items at fromPoints are gone. The board stays as it is.
    bool isEnoughSpace(MergePoint to, const Points& fromPoints, const Contents& newContent);
    bool tableHasEmptyCells() const;

    Own<MergeCell> findNearestFreeCell(Vector2 target, MergeSize size, const Points& ignore = {}) const;
    Own<MergeCell> findNearestFreeCellWithTag(Vector2 target, MergeCellContentTag tag) const;
    Own<MergeCell> findNearestFilledCell(Vector2 target) const;
    Own<MergeCell> findNearestCell(Vector2 target) const;
    Own<MergeCell> getElementFromTable(const MergeItem* item) const;
    Cells getCellsOccupiedByGroup(const std::string& groupID) const; // Each item once, by its base cell.
    Cells getCellsAvailableConsumableItemsForTable(MergeConsumableType type) const;

    // ---- Actions on items. Those that answer true have made their move. ----

    bool consumeCellContent(Own<MergeCell> cell);
    // Flies the items to a cell one after the other and collects each. Does nothing while such a collection runs.
    Task<> consumeCellsContent(Cells cells, MergePoint toCell, Vector3 savedFromScreenCoordinates);
    bool isDoubleClickCollectInProcess = false;

    // The working time that a new bonus worker has in its remainingProductionLimit.
    static constexpr int FULL_BONUS_WORKER_SECONDS = 3600;

    bool produceItemsOnClick(Own<MergeCell> cell);
    // Lands an item that was brought through the air. False on a full board.
    bool produceFlyBonusItems(Vector2 fromPos, const MergeItem* newItem, MoveType moveType);
    bool onChestClick(const Own<MergeCell>& cell);
    void showItems(const Points& points);

    bool chargeItem(const Own<MergeCell>& cell); // Has a feature recharge the item, without a move.
    void rechargeCell(Own<MergeCell> cell);
    void speedUpActiveCell(int64_t duration);
    void unblockActiveCell();
    void onCustomActionFinished(Own<MergeCell> cell, MoveType type);
    int getSpecialItemSpeedUpPrice(const Own<MergeCellContent>& content) const; // In crystals.
    static int getSpeedUpPrice(int64_t remaining) { return 0; }

    // ---- Removal ----

    bool removeItemOnClick(Own<MergeCell> cell); // A tap on an obstacle pays its drop out or starts its next phase.
    bool useEnergy(const Own<MergeCell>& cell); // Pays the energy that the item asks for.
    bool tryToRemoveItem(MergePoint point); // The remove tool was dropped here.
    void removeCell(Own<MergeCell> cell, Own<MergeCell> toCell); // The view first flies to toCell, if there is one.
    void deleteActiveCell();
    // Takes an item off the board and off the screen, without a move, and answers it.
    Own<MergeCellContent> destroyItem(Own<MergeCell> cell, const Own<MergeCell>& flyTo = {});
    void onTaskItemsRemoved(const std::vector<TaskDoneParams>& itemsToRemove);

    void highlightItemsForRemoving(bool highlight);
    void setRemoveMode(const Own<MergeCellContent>& content, RemoveMode mode);
    void showRemoving(MergePoint forPoint);
    void hideRemoving(MergePoint forPoint);

    // ---- Selection, pointers and arrows ----

    Own<MergeCell> selectedCell; // May be none.

    void makeCellSelected(Own<MergeCell> cell); // None deselects.
    void hideSelectedCell(); // Deselects with a move of its own.
    void unselectActiveCell(); // Deselects silently.
    void updateActiveCellInfo();
    bool isSelectedCell(const Own<MergeCell>& cell) const;
    bool isSelectedCell(const Own<MergeCellContent>& content) const;
    void onDragStart();

    // The kinds of item that may show their pointers. A kind that was added twice has to be removed twice.
    Subject<> onPointersAllowed;
    bool isAllowedPointer(SpecialItemType allowedItemType) const;
    void addAllowedPointer(SpecialItemType allowedItemType);
    void removeAllowedPointer(SpecialItemType allowedItemType);
    void clearAllowedPointer();
    void unblockAllPointers();
    void setPopUpsState(bool visible);
    int pointerListResets() const { return _pointerListResets; } // How often the list was cleared or filled anew.

    // The arrows on the screen, each known until its context ends. The idle hint stays away while there are any.
    BehaviorSubject<bool> isArrowsBlocked{false};
    void addcellsWithActiveArrow(Ref<ISubjectContext> context, Ref<Component> arrow);
    void addOtherActiveArrow(Ref<ISubjectContext> context, Ref<Component> arrow);
    int cellsWithActiveArrowCount() const { return static_cast<int>(cellsWithActiveArrow.size()); }
    int otherActiveArrowCount() const { return static_cast<int>(otherActiveArrow.size()); }
    void changeArrowsState(bool active);

private:
    using Arrows = std::vector<Ref<Component>>;

    void renewItem(Own<MergeCell> cell);
    void collect(Own<MergeCell> cell, Vector3 screenPosition);
    bool removeWithWorkerAndEnergy(const Own<MergeCell>& cell);
    bool canRemove(const Own<MergeCell>& cell) const;
    void addArrow(Arrows MergeMechanics::* list, Ref<ISubjectContext> context, Ref<Component> arrow);

    std::vector<SpecialItemType> pointersAllowedFor;
    int _pointerListResets = 0;
    Arrows cellsWithActiveArrow;
    Arrows otherActiveArrow;
};

}
