#pragma once

#include "board/game/i_animation_extension.h"

namespace quarrytide {

class IMergeLogicExtension;
struct IdleBehaviourInfo;

// Base of every feature's look. A feature overrides the hooks that it needs.
class BaseAnimationExtension : public IAnimationExtension {
public:
    Ref<MergeGameRunner> gameRunner() const final { return runner; }
    MergeRules& mergeRules() const final;
    MergeAnimationsLogic& animationsLogic() const final;
    MergeMechanics& mergeMechanics() const final;
    TableContentRenderer& tableContentRenderer() const final;
    Own<AllFeatureAssets> featureAssets() const final;
    IOrdersController& ordersController() const final;
    MergeRemovingLogic& mergeRemovingLogic() const final;
    IWorkersController& workersController() const final;

    // An override calls the base first.
    void initAnimation(Ref<MergeGameRunner> gameRunner) override;

    void initCell(const Own<MergeCell>&, Ref<CellContentRenderer>) override { }
    void onCellUpdated(const Own<MergeCell>&, Ref<CellContentRenderer>) override { }
    void playIdleAnimation(Ref<CellContentRenderer>) override { }
    void changeItemPhase(const Own<MergeCell>&, ItemPhaseType) override { }
    void showOrHidePointer(const Own<MergeCell>&, Ref<CellContentRenderer>) override { }

    // Adds the worker overlay to producers that need a worker.
    void initOverlays(Ref<CellContentRenderer> contentRenderer, const Own<MergeCellContent>& content) override;
    // Works the content's idle flags out anew and refreshes the renderer, if one is given.
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) override;
    // Calls onCellUpdated() when the content's running timer ends. Without a renderer the cell's own is taken.
    void subscribeToTimeEnd(const Own<MergeCell>& cell, Ref<CellContentRenderer> contentRenderer) override;

    // Sets the idle flags that all features share, on the cell's content. Flags that don't apply keep their values.
    IdleBehaviourInfo& updateBaseIdleBehaviourInfo(const Own<MergeCell>& cell);
    // Features ask this before they show a pointer: blocked items have none, and tutorials and dialogs forbid them.
    bool isPointerAllowed(Ref<CellContentRenderer> renderer, const Own<MergeCellContent>& content) const;
    bool checkShowStepWiseOverlayWidget(const Own<MergeCell>& cell) const;
    // Whether the cell lies in the current fog zone and that zone is ready to be opened.
    bool canShowStepWiseInReadyToUnlocked(const Own<MergeCell>& cell) const;

protected:
    // Each is none in a world without that feature.
    Ref<IMergeLogicExtension> buildingExtension;
    Ref<IMergeLogicExtension> stepWiseBuildingExtension;

private:
    bool isHighlightedConsumable(const Own<MergeCellContent>& content) const;
    void updateProductionFlags(const Own<MergeCell>& cell, IdleBehaviourInfo& idle) const;

    Ref<MergeGameRunner> runner;
};

}
