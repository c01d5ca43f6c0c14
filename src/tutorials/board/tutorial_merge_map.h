#pragma once

#include "board/game/board_fwd.h"
#include "board/game/game_move_info.h"
#include "board/rules/merge_move_result.h"
#include "engine/core/task.h"
#include "tutorials/board/move_prospects.h"
#include "tutorials/framework/i_tutorial_module.h"
#include "tutorials/widgets/mask_size.h"
#include "world/board_view/arrow_type.h"

#include <optional>

namespace quarrytide {

class BlockGUI;
class CloudInfoWidget;
class IsoInput;
class IsoMergeCell;
class ITutorialPointerHand;
class MaskOverlay;
class MergeCloudsLogic;
class MergeTutorialUtilities;
class MergeWorldSceneBase;
struct TutorialPrefabs;
enum class SpecialItemType;

// A tutorial's hold on the board: it restricts what the player may do, shows where to look and waits for moves.
//
// Whatever takes a context is undone when that context ends. The board keeps one value for each switch, so of two
// restrictions of one kind, the first to end lifts both. A tutorial therefore restricts the board only while it holds
// the scene's queue of flows. The guidance stands in tutorial_merge_map_guidance.cpp.
class TutorialMergeMap final : public ITutorialModule {
public:
    using Context = Ref<ISubjectContext>;
    using Move = std::optional<MergeMoveResult>; // None when the context ended before the move was made.

    static constexpr auto NO_SUITABLE_MOVE = "No suitable move was found!";

    void init(Ref<ITutorial> newParent) override; // Throws unless the current scene is a world.

    Ref<MergeWorldSceneBase> scene;
    Own<MergeTutorialUtilities> utilities;

    bool isMergeMapAvailable(); // The board is open, and the backend's time is known.
    Ref<MergeGameRunner> gameRunner() const;
    MergeMechanics& mergeMechanics() const;
    MergeAnimationsLogic& animationsLogic() const;
    MergeCloudsLogic& cloudsLogic() const;
    const TutorialPrefabs& tutorialPrefabs() const;
    IsoInput& isoInput() const;

    // ---- Cells. An item on a cell that is switched off takes neither taps nor drags. ----

    void deactivateAllCells(Context context);
    void activateCell(Context context, MergePoint cellPosition); // The cell is off afterwards.
    void deactivateCell(Context context, MergePoint cellPosition);
    void changeCellsCacheState(bool status);
    bool areAllCellsOff() const { return areCellsOff; } // Except for those that were activated since.
    std::vector<MergePoint> targets(); // The item of the enforced move, or else the activated cells.

    // ---- The pointers above items ----

    void blockAllPointers(Context context, bool shouldUpdateTable); // Without a context it is never undone.
    void allowPointersFor(Context context, SpecialItemType allowedItemType);
    void disallowPointersFor(Context context, SpecialItemType allowedItemType);
    void setCanHidePointer(const Own<MergeCell>& cell, bool canHide);

    // ---- The camera and the scene ----

    void blockCameraMovement(Context context); // The end of somebody else's camera flight doesn't lift it.
    Ref<BlockGUI> blockSceneKeepMap(Context context, bool hideMainUI); // Only the board still takes presses.
    void makeCameraFreeFlow(Ref<BlockGUI> blockGui);

    Task<> focusCameraOnPoint(Vector3 isoPoint);
    // The player can't interfere during the flight. The offset lies on the ground. A long merge gets the widest view.
    Task<> focusCameraOnMove(std::optional<GameMoveInfo> moveInfo, Vector2 offset = {});
    Vector3 getMoveCenter(const GameMoveInfo& moveInfo) const;
    static MergePoint getAveragePoint(const std::vector<MergePoint>& points); // The first point counts twice.

    // ---- Moves ----

    // The player can make no other. When its items change while a step waits for a move, the step is performed again,
    // because the move may have become impossible.
    void enforceMove(Context context, const GameMoveInfo& moveInfo);
    // Shows a merge with hand and mask, enforces it and switches its cells on. Logs and answers false for none.
    bool secureMerge(const std::optional<GameMoveInfo>& mergeInfo, Context stepContext, MaskSize defaultMaskSize);
    void activateMoveCells(Context context, const GameMoveInfo& moveInfo);

    // A tap on the nearest item of this kind does nothing. The context's end lifts all such blocks.
    void addBlockClickOnCell(Context context, const std::string& id, int level, MergePoint pointForFindCell);
    void removeBlockClickOnCell(const std::string& id, int level, MergePoint pointForFindCell);
    void clearBlockClickOnCell();

    // Both listen from the call on. Call them before any other wait during which the player could make the move.
    Task<Move> waitForMoveEnd(Context context, MoveType expectedType);
    Task<Move> waitForCellClick(Context context, Own<MergeCell> cell);

    // ---- The mask. There is one at a time, and it goes with the context of the call that placed it. ----

    Ref<MaskOverlay> getMaskOverlay(Context context); // None while the board has no view.
    void showMaskForPoint(Context context, Vector3 isoPoint, MaskSize maskSize);
    void showMaskForClick(Context context, const Own<MergeCell>& contentCell, MaskSize maskSize);
    void showMaskForMove(Context context, const GameMoveInfo& moveInfo, Vector3 moveOffset, MaskSize maskSize);
    Vector2 getIsoCellCenterOffset(const Own<MergeCell>& cell) const;

    // ---- The hand, and items that stand out ----

    Ref<ITutorialPointerHand> getTutorialPointer(Context context);
    void showMoveHint(Context context, const GameMoveInfo& moveInfo); // The hand hides while the player drags.
    void hideMoveHint(const GameMoveInfo& moveInfo);
    void makeCellSelected(MergePoint point);
    void makeCellSelected(const Own<MergeCellContent>& content);
    void deselectCell(MergePoint point);
    void deselectCell(const Own<MergeCellContent>& content);
    void hideItemsFromGroup(Context context, const std::string& groupID, bool isHidden);

    // ---- Arrows above items ----

    struct ItemArrow {
        ArrowType type = ArrowType::ItemAndNearPointer;
        Vector2 offset;
        std::function<bool()> condition; // An ItemAndPointer arrow goes away once it holds.
        bool destroyArrowAfterMove = true;
    };
    struct Producer {
        const MergeItem* item;
        MergePoint point; // The search for the item starts here.
    };

    // Points at an item until a move of this type is made. CellClicked means a tap on that very item.
    Task<Move> itemArrow(Own<MergeCell> cell, MoveType moveType, Context context, ItemArrow arrow);
    bool isArrowAttached(const Own<MergeCell>& cell) const;
    // Points at the first of the cells, unless one of them has an arrow.
    void tryAttachArrow(Context context, const std::vector<Own<MergeCell>>& cells, MoveType arrowMoveType,
        ArrowType arrowType, bool destroyArrowAfterMove);
    // Points at the producers until as many moves of cellMoveType were made as they had left, or the context ends.
    Task<> waitCellsProduceAndAttachArrow(Context context, std::vector<Producer> items, MoveType cellMoveType,
        MoveType arrowMoveType, ArrowType arrowType, bool destroyArrowAfterMove);
    void changeArrowsState(Context context, bool active); // The context's end sets the opposite.

    // ---- Fog ----

    Ref<CloudInfoWidget> getCloudInfoWidget(const std::string& cloudID) const; // None when the zone has no sign.

    // Calls the function when the context ends, unless the board has closed by then.
    void undoAtEnd(Context context, std::function<void()> undo);

private:
    bool isBoardOpen() const;
    const std::vector<Ref<IsoMergeCell>>& cellsCache();
    void loadCellsCache();
    void undoPointerChangeAtEnd(Context context, std::function<void()> undo);
    void switchCell(Context context, MergePoint cellPosition, bool isOn);
    Task<Move> waitForMove(Context context, std::function<bool(const MergeMoveResult&)> isAwaited);
    Task<> watchProspects(Completion<Move> awaited);
    void placeMask(Context context, Vector3 position, Vector3 windowPosition, MaskSize maskSize);
    void selectMoveCells(const GameMoveInfo& moveInfo);
    void widenViewFor(const GameMoveInfo& merge, Vector3 isoCentre) const;
    Vector3 isoPositionOf(MergePoint point) const;
    Ref<CellContentRenderer> viewOf(const Own<MergeCell>& cell) const;
    std::optional<GameMoveInfo> requireInteraction(const Own<MergeCell>& cell) const;

    Ref<ITutorial> parent;
    Ref<ITutorialPointerHand> lastPointer;
    Ref<MaskOverlay> lastOverlay;
    std::vector<Ref<IsoMergeCell>> _cellsCache;
    bool areCellsOff = false;
    std::optional<MoveProspects> prospects; // Those of the enforced move, when it was enforced.
};

}
