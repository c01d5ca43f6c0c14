#pragma once

#include "board/game/board_fwd.h"
#include "board/game/feature_hook_types.h"

namespace quarrytide {

class IOrdersController;
class IWorkersController;
class MergeRemovingLogic;
struct AllFeatureAssets;

// The look of a feature's items. The runner calls it for the contents that the feature's logic extension accepts and
// that have a view. Features derive from BaseAnimationExtension, which gives every hook a default.
class IAnimationExtension : public virtual Object {
public:
    // The services of the running board. They are there from initAnimation() on.
    virtual Ref<MergeGameRunner> gameRunner() const = 0;
    virtual MergeRules& mergeRules() const = 0;
    virtual MergeAnimationsLogic& animationsLogic() const = 0;
    virtual MergeMechanics& mergeMechanics() const = 0;
    virtual TableContentRenderer& tableContentRenderer() const = 0;
    virtual Own<AllFeatureAssets> featureAssets() const = 0;
    virtual IOrdersController& ordersController() const = 0;
    virtual MergeRemovingLogic& mergeRemovingLogic() const = 0;
    virtual IWorkersController& workersController() const = 0;

    // Called once, before the board is first drawn: the time to register overlays and pointers.
    virtual void initAnimation(Ref<MergeGameRunner> gameRunner) = 0;

    // Sets up a new view with its pointers, overlays and timers.
    virtual void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) = 0;
    virtual void initOverlays(Ref<CellContentRenderer> contentRenderer, const Own<MergeCellContent>& content) = 0;
    // Brings a view up to date after its item has changed.
    virtual void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) = 0;
    virtual void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) = 0;
    virtual void playIdleAnimation(Ref<CellContentRenderer> contentRenderer) = 0;
    virtual void changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType phaseType) = 0;

    // The runner never calls these two: features call them on themselves.
    virtual void subscribeToTimeEnd(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) = 0;
    virtual void showOrHidePointer(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) = 0;
};

}
