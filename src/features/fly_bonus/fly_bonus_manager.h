#pragma once

#include "board/game/i_fly_bonus_controller.h"
#include "runtime/app/manager.h"

#include <string>

namespace quarrytide {

// Hands each controller of flying bonuses its entries of the catalogue.
class FlyBonusManager final : public Manager<FlyBonusManager> {
public:
    using Items = IFlyBonusController::Items;

    void init() override { }

    Own<IFlyBonusController> createFlyBonusController(Own<IFlyBonusController> controller, Items items = {}) const;

    // Both lists are empty for a table that has none.
    static Items getFlyBonusesForTable(const std::string& tableId);
    static Items getFlyRvBonusesForTable(const std::string& tableId);
};

}
