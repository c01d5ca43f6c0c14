#pragma once

#include <cstdint>
#include <vector>

namespace quarrytide {

// The numbers by which the energy of one table works. Times are in milliseconds.
struct EnergyRules {
    int originalEnergy = 0; // The maximum before any bonus.
    int64_t refillInterval = 0; // The time in which one unit grows back.
    int64_t energyChangeStepInterval = 0; // The time in which the price of a refill falls by one step.
    std::vector<int> bonusEnergy; // What each player level adds to the maximum. Higher levels take the last entry.
};

}
