#pragma once

#include "engine/core/ordered_map.h"
#include "features/records/player_workers.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class IWorkerTableBuilder;
class IWorkersController;
struct MergePlayer;

// Owns the workers controller of each table and hands each its part of the player record.
class WorkersManager : public Manager<WorkersManager> {
public:
    static constexpr int MAX_PERMANENT_WORKERS_COUNT = PlayerWorkers::OWN_PERMANENT_WORKERS;

    WorkersManager();
    void init() override;

    Own<IWorkersController> tryGetWorkerController(const std::string& tableId) const;
    // Throws for a table that the game doesn't have.
    Own<IWorkersController> getOrCreateWorkerController(const std::string& tableId);

private:
    void onPlayerUpdated(const Own<MergePlayer>& player);

    OrderedMap<std::string, Own<IWorkersController>> workersControllers;
    OrderedMap<std::string, Own<IWorkerTableBuilder>> workerCreators;
};

}
