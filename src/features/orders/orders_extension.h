#pragma once

#include "features/work/work_extension.h"

namespace quarrytide {

// Hands the taps on a hero to the orders logic, which pays a completed order out or opens the orders pop-up.
class OrdersExtension final : public WorkExtension {
public:
    OrdersExtension()
        : WorkExtension(FeatureId::Orders)
    {
    }

    static bool areHeroesIntroduced(); // False until the tutorial of the first harvest is finished.

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    CustomMergeResult performCustomMerge(const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell) override;

private:
    void onHeroClick(const Own<MergeCell>& cell) const;
};

}
