/*
 * Draws a choice of table and amount, and applies energy commands to that table's controller. The
 * choice is drawn first because the lookup and amount() depend on it.
 */
#include "devtools/pages/economy/energy_controller_game_test.h"

#include "board/controllers/i_energy_controller.h"
#include "data/time/time_utils.h"
#include "economy/energy/energy_manager.h"
#include "economy/records/currencies.h"
#include "services/analytics/game_economy_type.h"

namespace quarrytide {

void EnergyControllerGameTest::drawWidget()
{
    using enum GameEconomyAnalyticsType;
    drawTableAndQuantity({"1", "5", "10", "20", "30"});
    const auto energy = controller(&EnergyManager::tryGetEnergyController);
    // Commands that read amount() sit behind a QuantityButton, and those that need just a table
    // behind a TableButton.
    if (QuantityButton("Use Energy")) energy->useEnergy(amount(), {});
    if (QuantityButton("Add Energy")) energy->addEnergy(Standalone, amount(), RefererCategory::Unknown, {}, "GameTest");
    // One minute is passed in milliseconds, as 60,000.
    if (TableButton("Add unlimited energy 1m")) energy->addUnlimitedEnergy(TimeUtilsMS::minutes(1));
    if (TableButton("Refill Energy")) energy->makeEnergyFull(Standalone, RefererCategory::Unknown, {});
}

}
