/*
 * Lets EnergyManager create a controller without knowing the table's rules: init() supplies the
 * interface for saving, and createEnergyTableController() is called after it.
 */
#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IEnergyController;
class IEnergyManagerApi;
class IExperienceController;

// Makes the energy controller of one table.
class IEnergyTableBuilder {
public:
    virtual ~IEnergyTableBuilder() = default;
    virtual void init(Ref<IEnergyManagerApi> energyManagerApi) = 0;
    virtual Own<IEnergyController> createEnergyTableController(
        const std::string& tableId, Ref<IExperienceController> experienceController) const = 0;
};

}
