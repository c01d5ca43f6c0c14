#pragma once

#include "features/work/work_extension.h"

namespace quarrytide {

// The rules of fields. A ripe field is harvested with a tap and grows again. After its last harvest it withers, and a
// worker clears it like an obstacle.
class CropsExtension final : public WorkExtension {
public:
    CropsExtension()
        : WorkExtension(FeatureId::Crops)
    {
    }

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    bool rechargeCell(const Own<MergeCell>& cell) override; // Ripens a field, or sends a withered one's worker home.

private:
    void onFieldClick(const Own<MergeCell>& cell, bool isOrder);
    bool onWitheredFieldClick(const Own<MergeCell>& cell, bool isOrder);
    void harvest(const Own<MergeCell>& cell);
};

}
