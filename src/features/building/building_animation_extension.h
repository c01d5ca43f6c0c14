#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a construction site: pale, with a sign while it waits for a worker and a timer while it is built.
class BuildingAnimationExtension final : public WorkAnimationExtension {
public:
    BuildingAnimationExtension()
        : WorkAnimationExtension(FeatureId::Building)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType phaseType) override;

private:
    void updatePointer(const Own<MergeCellContent>& site, CellContentRenderer& view) override;
    void showConstructionTimer(const MergeCellContent& site, CellContentRenderer& view);
    void buildDone(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);
};

}
