#pragma once

#include "engine/core/task.h"
#include "features/fly_bonus/fly_bonus_base.h"

#include <vector>

namespace quarrytide {

struct MergeItem;

// The extra object: when a merge leaves the player with four or more of a dear item, a copy rises from the cell and
// drifts off. A tap offers it for crystals. There is no pause, but only one object of a kind flies at a time.
class MergeFlyExtraObjectLogic final : public FlyBonusBase {
public:
    static constexpr int ITEMS_TO_LAUNCH_EXTRA_OBJECT = 4;

    MergeFlyExtraObjectLogic()
        : FlyBonusBase(FlyBonusType::ExtraObject)
    {
    }

    void onGameStart(Ref<MergeGameRunner> gameRunner) override;
    bool onMergeMove(const std::vector<Own<MergeCellContent>>& newContent, const Own<MergeCell>& toCell) override;
    bool recalculateExtraObject(const Own<MergeCellContent>& newCellContent, MergePoint cellCoordinates) override;
    using FlyBonusBase::launchFlyBonus;
    void launchFlyBonus(Vector3 position, const ExtraObjectInfo& info) override; // Its x and y are a board point.
    void clickedOnBonus(Ref<FlyBonusRenderer> renderer) override;

private:
    bool isWorthOffering(const MergeItem* item) const;
    void extraObjectReachedMapEdge(Ref<FlyBonusRenderer> renderer);
    Task<> offerItem(Ref<FlyBonusRenderer> renderer);
    void releaseResult(bool isBought, Ref<FlyBonusRenderer> renderer, const ExtraObjectInfo& info);

    std::vector<const MergeItem*> launchedExtraObject;
};

}
