#pragma once

#include "board/game/board_fwd.h"
#include "board/game/feature_hook_types.h"
#include "board/model/merge_point.h"

namespace quarrytide {

// The rules of a feature, as the game runner calls them. Features derive from BaseLogicExtension, which gives every
// hook a default.
class IMergeLogicExtension : public virtual Object {
public:
    // ---- Start-up ----

    // Called while the runner is created, once all features are registered.
    virtual void initExtension(Ref<MergeGameRunner> gameRunner) = 0;
    // Called when the game starts, before the board view exists: the time to look up controllers and other features.
    virtual void initFeatureConnections() = 0;
    // The same under its old name, which is spelt with a Cyrillic letter. Override the Latin one.
    void initFeatureСonnections() { initFeatureConnections(); }

    // ---- After each move, for every feature. The results are ignored. ----

    virtual bool onMoveEnd(const MergeMoveResult& moveResult) = 0;
    // The feature plans its pop-ups. The context is its own and ends with the board.
    virtual bool triggerInGameRoutes(InGameRoutesMoveType moveType, Ref<ISubjectContext> context) = 0;

    // ---- Only for the contents that isCorrectFeature() accepts ----

    virtual bool isCorrectFeature(const Own<MergeCellContent>& content) const = 0;

    // True lets the later features see the tap too.
    virtual bool onCellClick(
        const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> contentRenderer) = 0;
    // An item was dropped off the board or into the fog. True when the feature has dealt with it.
    virtual bool processInvalidPointDrop(
        const Own<MergeCell>& fromCell, const Own<MergeCellContent>& contentA, MergePoint basePointTo) = 0;
    // An item was dropped on another one and did not merge. The features of both items are asked.
    virtual CustomMergeResult performCustomMerge(const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell) = 0;
    // A merge of contentA has made a content. The renderer may be none, here and below.
    virtual void onNewContentCreated(const Own<MergeCellContent>& contentA, const Own<MergeCellContent>& newContent,
        RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer) = 0;
    // A content has come about without a merge, such as a finished building.
    virtual void onNewContentCreated(const Own<MergeCellContent>& newContent, RefererCategory refererCategory,
        Ref<CellContentRenderer> contentRenderer) = 0;
    // A content is collected, removed or ends a removal phase. True when the feature has dealt with it.
    virtual bool onMergeItemStatusChange(const Own<MergeCellContent>& content, RefererCategory refererCategory,
        Ref<CellContentRenderer> contentRenderer) = 0;
    // True when the feature has recharged the cell's item.
    virtual bool rechargeCell(const Own<MergeCell>& cell) = 0;
};

}
