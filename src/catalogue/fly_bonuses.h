#pragma once

#include "board/model/fly_bonus_items.h"

#include <vector>

// The flying bonuses of each board. The first use builds the catalogue if need be.
namespace quarrytide {

struct FlyBonusesMainTableConfig {
    static constexpr auto ID = "main-fly-bonus";
    static const std::vector<FlyBonusItem>& mainTableFlyBonuses();
};

struct FlyRvBonusesMainTableConfig {
    static constexpr auto ID = "main-fly-rv-bonus";
    static const std::vector<FlyRvBonusItem>& mainTableFlyRvBonuses();
};

struct FlyRvBonusesSecondTableConfig {
    static constexpr auto ID = "second-fly-rv-bonus";
    static const std::vector<FlyRvBonusItem>& secondTableFlyRvBonuses();
};

}
