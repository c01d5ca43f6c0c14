#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a finished factory: the stars of its level, and a bubble while its goods wait. A tap on the stars shows
// what raises them.
class AnimalFactoryAnimationExtension final : public WorkAnimationExtension {
public:
    AnimalFactoryAnimationExtension()
        : WorkAnimationExtension(FeatureId::AnimalFactory)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;

private:
    void showWhatToDeliver(const CellContentRenderer& view) const;
    void updatePointer(const Own<MergeCellContent>& factory, CellContentRenderer& view) override;
};

}
