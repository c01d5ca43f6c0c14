#pragma once

#include "board/game/board_logic.h"
#include "board/game/feature_hook_types.h"
#include "board/game/game_move_info.h"

#include <optional>

namespace quarrytide {

class TranslationKey;
struct RayHit;

// Decides what a tap, a drag and a drop mean, and carries the move out: select, move, merge, swap, hand over to a
// feature or send back. Each move is saved and published before the call returns.
class MergeMechanicsInputHandler : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void onGameStart() { } // The gestures need no preparation.

    // ---- Gestures ----

    void triggerClick(MergePoint point);
    void triggerDoubleEmptyClick(MergePoint point);
    void triggerPointerClick(MergePoint coordinates, Ref<CellContentRenderer> contentRenderer);
    void triggerDrag(MergePoint from, MergePoint to); // Shows what a drop would do.
    void triggerDrop(MergePoint from, MergePoint to);
    void triggerDropOnEmptyCell();
    bool triggerDropOnPopUp(const std::vector<RayHit>& hits); // True when a pointer's button took the release.

    // ---- What tutorials impose ----

    std::optional<GameMoveInfo> enforcedMove; // While it is set, the player can make no other move.

    bool notifyAboutCellsClicks = false; // While it is set, the tutorials hear of every tap on an item.

    // A tap on a blocked cell only reaches the tutorials. The block follows the item when it is moved or swapped.
    void addBlockClickOnCell(MergePoint point);
    void removeBlockClickOnCell(MergePoint point);
    void clearBlockClickOnCell() { blockedClickCellOnTutorial.clear(); }
    bool containBlockedForClickCells(MergePoint point) const;

    // The merge that a drop would make, whether or not there is room for its result; none when it would not merge.
    std::optional<GameMoveInfo> getMergeMoveInfo(MergePoint from, MergePoint to, bool onlyAPoint) const;
    // A move that allows touching one item; none when there is no item to touch.
    std::optional<GameMoveInfo> getMoveForContentInteraction(MergePoint contentBase, bool blockItemSecondClick,
        bool moveForPendingContent, std::vector<MergePoint> alsoAllowedPoints = {}) const;
    void showMoveHint(const GameMoveInfo& moveInfo);

private:
    struct Drop;
    using Contents = std::vector<Own<MergeCellContent>>;
    using Ways = std::vector<std::pair<MergePoint, MergePoint>>; // Where items were, and where they are now.

    bool baseLogicForTriggerSecondClick(const Own<MergeCell>& cell);
    void triggerSecondClick(const Own<MergeCell>& cell);
    void showMessageOver(const Own<MergeCellContent>& content, TranslationKey message);

    bool isDropBlocked(MergePoint baseFrom, MergePoint baseTo) const;
    bool isFootprintEmpty(const Drop& drop) const;
    void dropOnItem(const Drop& drop);
    void sendItemToPlaceOnBoard(const Drop& drop);
    void showFlyBackNearestAnimation(const Drop& drop, MergePoint point);
    void placeOnBoard(const Drop& drop, const Own<MergeCell>& target);
    void land(const Own<MergeCellContent>& content, const Own<MergeCell>& cell);
    void flyBackAndSelect(const Drop& drop);
    void showNotEnoughSpace(const Drop& drop);
    void moveClickBlocks(const Ways& ways);

    std::vector<MergePoint> findFigure(const MergeCell& fromCell, MergePoint to) const;
    bool tryMergeItems(const Drop& drop);
    void merge(const Drop& drop, const std::vector<MergePoint>& figure, const Contents& newContents);
    std::vector<Own<MergeCell>> replaceFigure(
        const Drop& drop, const std::vector<MergePoint>& figure, const Contents& newContents);
    void showFlyBackAnimation(const Drop& drop);

    std::vector<MergePoint> getBaseLandingPoints(const Drop& drop) const;
    bool canDisplaceFootprint(const Drop& drop) const;
    void trySwapItems(const Drop& drop);
    void swap(const Drop& drop, const std::vector<MergePoint>& points, const Contents& contents);

    std::vector<MergePoint> blockedClickCellOnTutorial;
};

}
