#pragma once

#include "board/controllers/i_experience_lock_controller.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class IMergeTableController;

// Owns the lock controller of each table.
class ExperienceLockManager : public Manager<ExperienceLockManager> {
public:
    void init() override { }

    Own<IExperienceLockController> tryGetExperienceLockController(const std::string& tableId) const;
    // A new controller has one lock for each fog zone of the table's map. A known one takes the new collaborators.
    Own<IExperienceLockController> getOrCreateExperienceLockController(const std::string& tableId,
        Ref<IMergeTableController> tableController, Ref<IExperienceController> experienceController,
        Ref<IOrdersController> ordersController, Ref<IPopulationController> populationController);

private:
    OrderedMap<std::string, Own<IExperienceLockController>> controllers;
};

}
