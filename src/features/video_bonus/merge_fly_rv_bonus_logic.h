#pragma once

#include "engine/core/task.h"
#include "features/fly_bonus/extra_object_info.h"
#include "features/fly_bonus/fly_bonus_base.h"

#include <optional>

namespace quarrytide {

struct FlyRvBonusItem;
struct TransactionBenefit;

// The flying bonus for a video: now and then a move sends one balloon with three rewards over the island. The player
// picks one and watches a video for it.
class MergeFlyRvBonusLogic final : public FlyBonusBase {
public:
    static constexpr int64_t COOLDOWN_ON_COLLECTED = 600'000; // In milliseconds.
    static constexpr int64_t COOLDOWN_ON_UNCOLLECTED = 30'000;
    static constexpr size_t ITEMS_FLY_RV_BONUS = 3;
    static inline const Vector3 initialPos{15.5f, 0, 70};

    MergeFlyRvBonusLogic()
        : FlyBonusBase(FlyBonusType::FlyRvBonus)
    {
    }

    void onGameStart(Ref<MergeGameRunner> gameRunner) override;
    using FlyBonusBase::launchFlyBonus;
    void launchFlyBonus() override;
    void clickedOnBonus(Ref<FlyBonusRenderer> renderer) override;

private:
    void checkCooldown();
    std::optional<ExtraObjectInfo> getRandomItems() const; // None while the player's level opens too few entries.
    std::vector<MergeItemQuantity> getMergeItemQuantityFromFlyRvItem(const Items& chosen) const; // Draws the amounts.
    ItemRef itemOf(const FlyRvBonusItem& entry) const;
    void launchFlyBonus(const ExtraObjectInfo& info);
    void flyRvBonusReachedMapEdge(Ref<FlyBonusRenderer> renderer);

    Task<> offerRewards(Ref<FlyBonusRenderer> renderer);
    void releaseResult(Ref<FlyBonusRenderer> renderer, const TransactionBenefit& reward);
    static void applyRewardOnClient(const TransactionBenefit& reward);
};

}
