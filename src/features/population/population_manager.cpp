/*
 * Creates population controllers on demand, one for each table id, and names the balance that
 * backs each of them. The controllers call back into the static methods here to change that
 * balance, so the manager holds no counts itself.
 */
#include "features/population/population_manager.h"

#include "economy/rewards/balances_manager.h"
#include "features/population/population_controller.h"
#include "features/records/player_population.h"

namespace quarrytide {

Own<IPopulationController> PopulationManager::tryGetPopulationController(const std::string& tableId) const
{
    const auto* controller = populationControllers.get(tableId);
    // The map gives a pointer to the stored handle, or null for an unknown table, which becomes an
    // empty handle here.
    return controller ? *controller : nullptr;
}

Own<IPopulationController> PopulationManager::getOrCreatePopulationController(
    const std::string& tableId, Ref<IMergeTableController> tableController)
{
    auto controller = tryGetPopulationController(tableId);
    if (!controller) controller = populationControllers.set(tableId, make<PopulationController>(tableId));
    // This runs for a known controller too, which has to tolerate repeated calls.
    controller->onInit(tableController);
    return controller;
}

std::vector<PlayerPopulation> PopulationManager::getPlayerPopulations() const
{
    std::vector<PlayerPopulation> populations;
    for (const auto& [tableId, controller] : populationControllers) {
        PlayerPopulation& population = populations.emplace_back();
        population.tableId = tableId;
        population.populationCount = controller->currentPopulation().value();
    }
    return populations;
}

std::string PopulationManager::getBalanceId(const std::string& tableId)
{
    // The parentheses make a std::string first; without them the alias pointer would be moved by
    // the value of the dot. Table "main" gives "population.main".
    return POPULATION_ALIAS + ('.' + tableId);
}

void PopulationManager::addPopulationInPlayer(const std::string& balanceId, int amount)
{
    BalancesManager::Instance().addToBalance(balanceId, amount);
}

void PopulationManager::subtractPopulationInPlayer(const std::string& balanceId, int amount)
{
    BalancesManager::Instance().subtractFromBalance(balanceId, amount, PendingActionMode::SaveAndNotifyImmediately);
}

}
