#pragma once

#include "board/electors/elector.h"

namespace quarrytide {

// Chooses what a hero's order asks for, among the harvested crops that the player has discovered.
class MainHeroOrderElector : public Elector {
public:
    ElectorType getElectorType() const override { return ElectorType::HeroOrdersElector; }
    Items getAdaptiveItems(int overstepFromCurrent) override;

private:
    const MergeItem* getExclusionItem() const override;
};

}
