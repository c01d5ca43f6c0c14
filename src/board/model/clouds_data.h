#pragma once

#include "board/model/merge_point.h"
#include "engine/scene/component.h"

namespace quarrytide {

// Stands on the fog of a zone in a map scene, and says what it takes to open the zone.
class CloudsData : public Component {
public:
    std::string cloudId;
    int minLevel = 0;
    bool isExtraIsland = false; // it is bought, not opened by progress
    std::string requiredItemGroup; // of a hero; empty when the zone asks for none
    int requiredItemLevel = 0;
    int populationCount = 0;
    std::vector<std::string> connectedClouds; // the zones that have to be open first
    std::vector<std::string> neighbouringZones;
    int experienceForCloud = 0;
    std::vector<MergePoint> blockedPoints; // ZoneData finds them under the pieces of the fog
};

}
