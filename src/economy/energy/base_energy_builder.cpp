/*
 * Supplies the same fixed energy rules to each table's controller. init() has to come first,
 * because the controller is given the API that is stored there.
 */
#include "economy/energy/base_energy_builder.h"

#include "data/time/time_utils.h"
#include "economy/energy/energy_controller.h"

namespace quarrytide {

namespace {
EnergyRules usualEnergyRules()
{
    // The bonus list starts with 0. After that each value is its index plus one, from 2 at index 1
    // to 34 at index 33.
    return {
        .originalEnergy = 80,
        .refillInterval = TimeUtilsMS::minutes(2),
        .energyChangeStepInterval = TimeUtilsMS::hours(4),
        .bonusEnergy = {0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26,
            27, 28, 29, 30, 31, 32, 33, 34},
    };
}
}

Own<IEnergyController> BaseEnergyBuilder::createEnergyTableController(
    const std::string& tableId, Ref<IExperienceController> experienceController) const
{
    return make<EnergyController>(tableId, usualEnergyRules(), energyManagerApi, experienceController);
}

}
