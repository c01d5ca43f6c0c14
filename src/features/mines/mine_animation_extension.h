#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a mine: the stars of its level, and the price, the timer or the drop above it. A reload mine borrows the
// sign and the pointers of a building.
class MineAnimationExtension final : public WorkAnimationExtension {
public:
    MineAnimationExtension()
        : WorkAnimationExtension(FeatureId::SourceMine)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;

private:
    void updatePointer(const Own<MergeCellContent>& mine, CellContentRenderer& view) override;
    void offerDrop(CellContentRenderer& view);
    void offerReload(const Own<MergeCellContent>& mine, CellContentRenderer& view);
};

}
