/*
 * Declares a console page that takes its table and quantity choices, and its active check, from
 * QuantityGameTest.
 */
#pragma once

#include "devtools/pages/economy/quantity_game_test.h"

namespace quarrytide {

class EnergyControllerGameTest final : public QuantityGameTest {
public:
    std::string getName() const override { return "Energy Controller"; }
    void drawWidget() override;
};

}
