#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a bonus worker: a bar once he has used some of his time, and a card with that time while he is selected.
class BonusWorkerAnimationExtension final : public WorkAnimationExtension {
public:
    BonusWorkerAnimationExtension()
        : WorkAnimationExtension(FeatureId::BonusWorker)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;

private:
    void updatePointer(const Own<MergeCellContent>& worker, CellContentRenderer& view) override;
};

}
