#pragma once

#include "features/work/work_animation_extension.h"

namespace quarrytide {

// The look of a finished community building: its bonus when that is ready, and the countdown when it is selected.
class CommunityBuildingAnimationExtension final : public WorkAnimationExtension {
public:
    CommunityBuildingAnimationExtension()
        : WorkAnimationExtension(FeatureId::CommunityBuilding)
    {
    }

    void initAnimation(Ref<MergeGameRunner> gameRunner) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) override;

private:
    void updatePointer(const Own<MergeCellContent>& building, CellContentRenderer& view) override;
};

}
