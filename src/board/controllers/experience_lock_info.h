#pragma once

#include <string>
#include <vector>

namespace quarrytide {

struct MergeItem;

// What it takes to open one fog zone. An extra island is bought instead, and opens whatever these conditions say.
struct ExperienceLockInfo {
    std::string lockId; // The id of the zone.
    bool isExtraIsland = false;
    int minExperienceLevel = 0;
    int minPopulationCount = 0; // Opening the zone spends it.
    std::vector<std::string> connectedClouds = {}; // These zones must be open first.
    const MergeItem* connectedHero = nullptr; // This hero, if any, must stand on the board.
};

}
