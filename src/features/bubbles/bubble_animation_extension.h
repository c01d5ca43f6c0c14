#pragma once

#include "board/view/cell_pointer_type.h"
#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a bubble: it hides the item's own picture and shows the item floating inside.
class BubbleAnimationExtension final : public WorkAnimationExtension {
public:
    BubbleAnimationExtension()
        : WorkAnimationExtension(FeatureId::Bubble)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType phase) override;
    static CellPointerType getPointerType(const Own<MergeCellContent>&) { return CellPointerType::Bubble; }

private:
    void updatePointer(const Own<MergeCellContent>&, CellContentRenderer&) override { } // A bubble shows none.
};

}
