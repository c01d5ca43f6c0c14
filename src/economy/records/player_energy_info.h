#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct AdditionalBenefit;

// The energy of one table.
struct PlayerEnergyInfo : JSONSupport {
    std::string tableId;
    Guid revisionId; // Each save generates a new revision.
    int energy = 0; // The saved energy, without bought energy and without what has regenerated since.
    BackendTime nextEnergyTime; // when the next unit is due
    int energyRefillStep = 0;
    int energyVideoRefillStep = 0;
    BackendTime lastRefillTime;
    BackendTime lastEnergyForVideoTime;
    BackendTime unlimitedEnergyStart;
    int64_t unlimitedEnergyDuration = 0;
    int boughtEnergy = 0; // The energy and, below, the unlimited time that were bought and not yet used.
    int64_t boughtEnergyTime = 0;

    // Adds the benefit's energy or unlimited time to the bought amounts.
    void applyEnergyBenefit(const AdditionalBenefit& benefit);
    void fields(Fields& f) override
    {
        f("tableId", tableId);
        f("revisionId", revisionId);
        f("energy", energy);
        f("nextEnergyTime", nextEnergyTime);
        f("energyRefillStep", energyRefillStep);
        f("energyVideoRefillStep", energyVideoRefillStep);
        f("lastRefillTime", lastRefillTime);
        f("nextEnergyForVideoTime", lastEnergyForVideoTime);
        f("unlimitedEnergyStart", unlimitedEnergyStart);
        f("unlimitedEnergyDuration", unlimitedEnergyDuration);
        f("boughtEnergy", boughtEnergy);
        f("boughtEnergyTime", boughtEnergyTime);
    }
};

}
