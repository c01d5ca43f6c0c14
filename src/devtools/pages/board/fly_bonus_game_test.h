/*
 * Declares a page with one drawing method for each flying bonus, all working on controllers that
 * drawWidget has found.
 */
#pragma once

#include "devtools/pages/board/items_game_test_helper.h"

namespace quarrytide {

class IFlyBonusController;

// Launches the three flying bonuses.
class FlyBonusGameTest final : public ItemsGameTestHelper {
public:
    std::string getName() const override { return "FlyBonus"; }
    // A ready game is not enough, because drawWidget uses the running one without a further check.
    bool isActive() const override { return isGameReady() && runningGame(); }
    void drawWidget() override;

private:
    void drawFreeBonus(IFlyBonusController& controllerFlyBonus) const;
    void drawVideoBonus(IFlyBonusController& controllerFlyRvBonus) const;
    // Not const like its neighbours, since drawing the picker changes the picks held in the base.
    void drawExtraObject(IFlyBonusController& controllerFlyExtraObjecBonus);
};

}
