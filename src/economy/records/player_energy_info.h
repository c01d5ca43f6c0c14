#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct AdditionalBenefit;

// The energy of one table.
struct PlayerEnergyInfo : JSONSupport {
    std::string tableId;
    Guid revisionId; // a new one with each save
    int energy = 0; // without what was bought and what has grown since the last save
    BackendTime nextEnergyTime; // when the next unit is due
    int energyRefillStep = 0;
    int energyVideoRefillStep = 0;
    BackendTime lastRefillTime;
    BackendTime lastEnergyForVideoTime;
    BackendTime unlimitedEnergyStart;
    int64_t unlimitedEnergyDuration = 0;
    int boughtEnergy = 0; // bought and not yet used, as is the time
    int64_t boughtEnergyTime = 0;

    void applyEnergyBenefit(const AdditionalBenefit& benefit); // books energy or a time without limits as bought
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
