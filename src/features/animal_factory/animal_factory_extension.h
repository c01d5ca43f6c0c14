#pragma once

#include "features/work/work_extension.h"

namespace quarrytide {

// The rules of a finished factory. A tap takes its batch, and then it rests. An item of its own chain that is dropped
// on it is a delivery.
class AnimalFactoryExtension final : public WorkExtension {
public:
    AnimalFactoryExtension()
        : WorkExtension(FeatureId::AnimalFactory)
    {
    }

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    CustomMergeResult performCustomMerge(const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell) override;
    bool rechargeCell(const Own<MergeCell>& cell) override; // Gives a rested, empty factory its next batch.

private:
    void startCompleteNow(const Own<MergeCellContent>& factory) const;
    bool payOut(const Own<MergeCell>& cell);
    void startResting(const Own<MergeCell>& cell) const;

    bool isPayingOut = false;
};

}
