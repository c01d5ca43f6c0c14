#pragma once

#include "features/fly_bonus/fly_bonus_base.h"

#include <functional>

namespace quarrytide {

class ISubjectContext;

// Lets an offer fly over the board, from the middle of the screen out to sea. Its feature launches it and says what a
// tap does. It vanishes when it is bought or has arrived. One of each kind flies at a time.
class FlySaleLogic final : public FlyBonusBase {
public:
    FlySaleLogic()
        : FlyBonusBase(FlyBonusType::FlySale)
    {
    }

    using FlyBonusBase::launchFlyBonus;
    void onGameStart(Ref<MergeGameRunner> gameRunner) override;
    void launchFlyBonus(FlySaleType type, std::function<void()> onTap) override;
    void clickedOnBonus(Ref<FlyBonusRenderer> saleRenderer) override;
    void saleBought(FlySaleType type) override;

private:
    Ref<FlyBonusRenderer> flyingSale(FlySaleType type) const;
    void flyRvBonusReachedMapEdge(Ref<FlyBonusRenderer> renderer) { removeRenderer(renderer); }

    std::function<void()> onClick; // The action of the last launch.
    Ref<ISubjectContext> flyBonusContext;
};

}
