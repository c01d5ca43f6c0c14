/*
 * Gives the rest of the game one place to find a table's population, either as a live controller
 * or as plain records for a snapshot. The static methods work on balance ids and need no
 * controller.
 */
#pragma once

#include "board/controllers/i_population_controller.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"

namespace quarrytide {

struct PlayerPopulation;

// Owns the population controller of each table.
class PopulationManager : public Manager<PopulationManager> {
public:
    static constexpr auto POPULATION_ALIAS = "population";

    void init() override { }

    // Gives an empty handle for a table without a controller, and never creates one.
    Own<IPopulationController> tryGetPopulationController(const std::string& tableId) const;
    Own<IPopulationController> getOrCreatePopulationController(
        const std::string& tableId, Ref<IMergeTableController> tableController);
    std::vector<PlayerPopulation> getPlayerPopulations() const; // One record for each table that has a controller.

    static std::string getBalanceId(const std::string& tableId);
    // Takes the id made by getBalanceId, not the bare table id.
    static void addPopulationInPlayer(const std::string& balanceId, int amount);
    static void subtractPopulationInPlayer(const std::string& balanceId, int amount);

private:
    OrderedMap<std::string, Own<IPopulationController>> populationControllers;
};

}
