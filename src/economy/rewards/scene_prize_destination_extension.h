#pragma once

namespace quarrytide {

class IScenePrizeDestinations;

// Holds the counters of coins, energy, experience, crystals, orders and workers still, so that a reward which is
// credited meanwhile shows only when it has flown. Each block needs one unblock.
struct ScenePrizeDestinationExtension {
    static void blockAutoUpdate(const IScenePrizeDestinations& scene);
    static void unblockAutoUpdate(const IScenePrizeDestinations& scene);
};

}
