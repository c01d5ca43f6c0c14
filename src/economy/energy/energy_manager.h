#pragma once

#include "board/controllers/i_energy_controller.h"
#include "economy/energy/i_energy_manager_api.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class IEnergyTableBuilder;
class IExperienceController;
struct MergePlayer;

// Owns the energy controller of each table and hands it the table's stored record.
class EnergyManager : public Manager<EnergyManager>, public IEnergyManagerApi {
public:
    EnergyManager();
    void init() override;

    Own<IEnergyController> tryGetEnergyController(const std::string& tableId) const;
    // The maximum follows the level of the given experience controller, or else of the table's own. Throws for a table
    // that has no energy.
    Own<IEnergyController> getOrCreateEnergyController(
        const std::string& tableId, Ref<IExperienceController> experienceController);

    void updateEnergyInPlayer(const Own<PlayerEnergyInfo>& info, PendingActionMode saveMode) override;

private:
    void onPlayerUpdated(const MergePlayer& player);

    const OrderedMap<std::string, Own<IEnergyTableBuilder>> energyCreators;
    OrderedMap<std::string, Own<IEnergyController>> energyControllers;
};

}
