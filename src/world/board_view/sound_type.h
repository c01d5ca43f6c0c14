#pragma once

namespace quarrytide {

// The sounds of the board. The engine knows a clip under each of these names.
enum class SoundType {
    SoundMerge = 0,
    SoundPopulationProfit = 1,
    SoundDiscoveryBonus = 2,
    SoundOpenChest = 3,
    SoundFogDisappearance = 4,
    SoundObstaclesDestruction = 5,
    SoundDroppingItems = 6,
    SoundEarlyConstructionComplete = 7,
    SoundConstructionStart = 8,
    SoundCollectCrops = 9,
    SoundRemove = 10,
    SoundFlyBonus = 11,
};

}
