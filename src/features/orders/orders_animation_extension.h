#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a hero: the bubble that tells how the order stands. Each refresh also moves on an order or a rest whose
// time has come.
class OrdersAnimationExtension final : public WorkAnimationExtension {
public:
    OrdersAnimationExtension()
        : WorkAnimationExtension(FeatureId::Orders)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;

private:
    void updatePointer(const Own<MergeCellContent>& hero, CellContentRenderer& view) override;
};

}
