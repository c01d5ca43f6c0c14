#pragma once

#include "features/work/work_extension.h"

namespace quarrytide {

// The rules of a finished community building. It fills up with a bonus, the player collects that, and it starts again.
class CommunityBuildingExtension final : public WorkExtension {
public:
    CommunityBuildingExtension()
        : WorkExtension(FeatureId::CommunityBuilding)
    {
    }

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    bool rechargeCell(const Own<MergeCell>& cell) override; // Refills an empty building whose timer is over.

    void openCommunityBuildingPopUp(Ref<CellContentRenderer> view);
    void updateCommunityTime(Ref<CellContentRenderer> view); // Starts the timer after the bonus was collected.
};

}
