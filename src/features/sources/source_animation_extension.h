#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a source: the bar of its steps, and the price, the timer or the drop above it.
class SourceAnimationExtension final : public WorkAnimationExtension {
public:
    SourceAnimationExtension()
        : WorkAnimationExtension(FeatureId::Source)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;

private:
    void updatePointer(const Own<MergeCellContent>& source, CellContentRenderer& view) override;
    void onTimeUp(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void triggerRechargeCell(const Own<MergeCell>& cell) const;
};

}
