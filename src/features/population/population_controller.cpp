/*
 * Mirrors one named balance into an observable count. Increases and decreases go to the balance
 * alone, and the count changes only when the subscription made in onInit reports back.
 */
#include "features/population/population_controller.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "economy/rewards/balances_manager.h"
#include "features/population/population_manager.h"

namespace quarrytide {

PopulationController::PopulationController(std::string tableId)
    : _tableId(std::move(tableId))
    , _balanceId(PopulationManager::getBalanceId(_tableId))
{
}

void PopulationController::onInit(Ref<IMergeTableController>)
{
    // The exchange returns the old flag, so only the first call subscribes. The manager calls
    // onInit at every request for the controller.
    if (std::exchange(followsBalance, true)) return;
    const auto balance = BalancesManager::Instance().getBalance(_balanceId);
    balance.subscribe(&MergeApi::ManagersContext(), [this](int count) { _currentPopulation.setValue(count); });
}

void PopulationController::increasePopulation(int amount)
{
    PopulationManager::addPopulationInPlayer(_balanceId, amount);
}

void PopulationController::decreasePopulation(int amount)
{
    PopulationManager::subtractPopulationInPlayer(_balanceId, amount);
}

}
