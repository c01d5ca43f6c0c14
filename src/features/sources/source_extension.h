#pragma once

#include "features/work/work_extension.h"

namespace quarrytide {

// The rules of obstacles that are worked down step by step. A tap pays for a step, a later one drops its items.
class SourceExtension final : public WorkExtension {
public:
    SourceExtension()
        : WorkExtension(FeatureId::Source)
    {
    }

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    bool rechargeCell(const Own<MergeCell>& cell) override; // Sends the worker home once the step is done.

    // Finishes a running step for free, or offers to finish it for crystals. False when it does neither.
    bool tryFinishImmediately(const Own<MergeCell>& cell);
    static void validateCell(const Own<MergeCell>& cell); // A stored source may have more steps left than its kind has.

private:
    bool dropItems(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);
};

}
