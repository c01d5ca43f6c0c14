#pragma once

#include "board/electors/elector.h"

namespace quarrytide {

// Chooses a piece of the first hero who doesn't stand on the board yet. Its state is the number of heroes before that
// one.
class HeroesElector : public Elector {
public:
    ElectorType getElectorType() const override { return ElectorType::HeroComponent; }
    Items getAdaptiveItems(int overstepFromCurrent) override;

protected:
    struct Hero {
        std::string groupId;
        std::vector<int> weights; // How likely each level of piece is, from level 0 up.
    };
    explicit HeroesElector(std::vector<Hero> heroes);

private:
    void updateHeroesQuantity();
    const std::vector<Hero> heroes; // In the order in which the player completes them.
};

class MainHeroesElector : public HeroesElector {
public:
    MainHeroesElector();
};

class SecondHeroesElector : public HeroesElector {
public:
    SecondHeroesElector();
};

}
