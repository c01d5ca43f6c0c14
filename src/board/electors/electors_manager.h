#pragma once

#include "board/electors/i_electors_controller.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class IElectorBuilder;

// Owns the electors controller of each board.
class ElectorsManager : public Manager<ElectorsManager> {
public:
    ElectorsManager();
    void init() override { }

    Own<IElectorsController> tryGetElectorsController(const std::string& tableId) const;
    // A controller that isn't given is looked up in its manager. The answer is none for an id that no board has.
    Own<IElectorsController> getOrCreateElectorsController(const std::string& tableId,
        Ref<IMergeTableController> tableController = {}, Ref<IExperienceController> experienceController = {});

private:
    OrderedMap<std::string, Own<IElectorsController>> electorControllers;
    OrderedMap<std::string, Own<IElectorBuilder>> electorCreators;
};

}
