#pragma once

#include "features/work/work_extension.h"

#include <cstdint>

namespace quarrytide {

// The rules of mines. A mine is dug step by step like a source. Between two of its levels stands a reload mine, whose
// one long step looks like a construction and yields the next level.
class MineExtension final : public WorkExtension {
public:
    MineExtension()
        : WorkExtension(FeatureId::SourceMine)
    {
    }

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    bool rechargeCell(const Own<MergeCell>& cell) override; // Sends the worker home once the step is done.

    static int64_t getBuildingTime(const Own<MergeCellContent>& content); // The current step's, in milliseconds.
    void tryFinishImmediately(const Own<MergeCell>& cell); // For free, or else the player is asked for crystals.
    void onBonusWorkerClick(const Own<MergeCell>& cell);
};

}
