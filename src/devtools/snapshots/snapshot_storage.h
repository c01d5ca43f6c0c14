#pragma once

#include "backend/records/merge_player.h"
#include "data/time/backend_time.h"
#include "features/records/player_population.h"

#include <optional>

namespace quarrytide {

// A named copy of the player's progress on the boards.
struct SnapshotStorage : JSONSupport {
    std::optional<std::string> name, gameVersion; // A snapshot that couldn't be read has neither.
    BackendTime snapshotTime;
    int64_t flyBonusRespawn = 0; // It is only kept.
    std::vector<Own<PlayerMergeTable>> tables;
    std::vector<Own<PlayerExperienceLock>> experienceLocks;
    std::vector<Own<PlayerOrders>> orders;
    Ingredients ingredients;
    std::vector<Own<PlayerChainTasks>> chainTasks;
    std::vector<Own<PlayerEnergyInfo>> energy;
    std::vector<Own<PlayerExperience>> experience;
    std::vector<PlayerPopulation> population;
    std::vector<Own<PlayerWorkers>> workers;
    Own<DiscoveriesInfo> discoveriesInfoStorage;
    std::vector<Own<ObjectsDelivery>> objectsDelivery;
    std::vector<Own<DailyObjectivesStorage>> dailyObjectivesStorage;
    int gold = 0; // The crystals.
    int banknotes = 0; // The coins.
    Own<AllTutorialStatuses> tutorialStatuses = make<AllTutorialStatuses>();

    static Own<SnapshotStorage> parse(const std::string& text); // Never throws. A bad text gives an invalid snapshot.
    Own<SnapshotStorage> copy() const { return parse(toJSON().ToString()); } // It shares no record with this one.

    bool isValid() const { return name && gameVersion; }
    std::string displayName() const { return "(" + gameVersion.value_or("") + ") " + name.value_or(""); }

    void fields(Fields& f) override;
};

}
