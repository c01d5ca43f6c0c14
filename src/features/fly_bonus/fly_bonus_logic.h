#pragma once

#include "features/fly_bonus/fly_bonus_base.h"

namespace quarrytide {

class ISubjectContext;

// The free flying bonus: now and then a move sends a few balloons over the island, and each that the player taps drops
// an item. The last balloon of a batch decides how long the pause is.
class FlyBonusLogic final : public FlyBonusBase {
public:
    static constexpr int64_t COOLDOWN_ON_COLLECTED = 300'000; // In milliseconds.
    static constexpr int64_t COOLDOWN_ON_UNCOLLECTED = 30'000;
    static constexpr int RADIUS_SPAWN = 7; // Balloons try to start this far apart.
    static inline const Vector3 initialPos{15.5f, 0, 90};

    FlyBonusLogic()
        : FlyBonusBase(FlyBonusType::FlyBonus)
    {
    }

    bool hasAvailableBonuses() const override;
    void onGameStart(Ref<MergeGameRunner> gameRunner) override;
    using FlyBonusBase::launchFlyBonus;
    void launchFlyBonus() override;
    void clickedOnBonus(Ref<FlyBonusRenderer> renderer) override;
    void createHintArrow() override;

private:
    void checkCooldown();
    void setFlyBonusItem();
    void launchBalloon(Vector3 offset, int delay);
    void bonusReachedMapEdge(Ref<FlyBonusRenderer> renderer);
    void endBatchIfEmpty(int64_t cooldown);

    const IFlyBonusItems* currentFlyBonusItem = nullptr;
    Own<ISubjectContext> flyBonusContext;
};

}
