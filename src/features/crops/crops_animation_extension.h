#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a field: seedlings while it grows, the crop when it is ripe, and the pointers of both kinds of field.
class CropsAnimationExtension final : public WorkAnimationExtension {
public:
    CropsAnimationExtension()
        : WorkAnimationExtension(FeatureId::Crops)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;

private:
    void updatePointer(const Own<MergeCellContent>& field, CellContentRenderer& view) override;
    void changeItemToCropsSubItem(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) const;
};

}
