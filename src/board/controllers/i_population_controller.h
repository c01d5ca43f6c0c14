#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class IMergeTableController;

// The population of one table. It grows with collected population items and is spent on lifting fog.
class IPopulationController : public IControllersFeature {
public:
    static constexpr int PopulationMultiplier = 10; // The player sees this many times the stored count.

    virtual const std::string& tableId() const = 0;
    virtual const std::string& balanceId() const = 0; // The named balance that stores the count.
    virtual IBehaviorSubjectReadonly<int> currentPopulation() const = 0;

    virtual void onInit(Ref<IMergeTableController> tableController) = 0;
    virtual void increasePopulation(int amount) = 0;
    virtual void decreasePopulation(int amount) = 0; // Stops at 0.
};

}
