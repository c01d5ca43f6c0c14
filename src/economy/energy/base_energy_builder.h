#pragma once

#include "economy/energy/i_energy_table_builder.h"

namespace quarrytide {

// Makes controllers with the game's usual energy rules.
class BaseEnergyBuilder : public IEnergyTableBuilder {
public:
    void init(Ref<IEnergyManagerApi> api) override { energyManagerApi = api; }
    Own<IEnergyController> createEnergyTableController(
        const std::string& tableId, Ref<IExperienceController> experienceController) const override;

private:
    Ref<IEnergyManagerApi> energyManagerApi;
};

// Both worlds play by the same rules.
using MainEnergyBuilder = BaseEnergyBuilder;
using SecondEnergyBuilder = BaseEnergyBuilder;

}
