/*
 * Turns a snapshot into JSON and back through one list of fields, so reading a text and copying a
 * snapshot use the same keys. A text that can't be read ends in a log line and an empty snapshot,
 * for which isValid() is false, and no exception reaches the caller.
 */
#include "devtools/snapshots/snapshot_storage.h"

#include "engine/core/log.h"

namespace quarrytide {

Own<SnapshotStorage> SnapshotStorage::parse(const std::string& text)
{
    try {
        return make<SnapshotStorage>(JSONObject(text).read<SnapshotStorage>());
    } catch (const std::exception& error) {
        logWarning(std::string("A snapshot can't be read: ") + error.what());
        return make<SnapshotStorage>();
    }
}

void SnapshotStorage::fields(Fields& f)
{
    f("name", name);
    f("gameVersion", gameVersion);
    f("snapshotTime", snapshotTime);
    f("flyBonusRespawn", flyBonusRespawn);
    f("orders", orders);
    f("ingredients", ingredients);
    f("chainTasks", chainTasks);
    f("energy", energy);
    f("experience", experience);
    f("population", population);
    // The key differs from the member's name. Texts that are already saved hold the key, so it
    // must stay.
    f("playerWorldWorkers", workers);
    f("gold", gold);
    f("banknotes", banknotes);
    f("tables", tables);
    f("experienceLocks", experienceLocks);
    f("discoveriesInfoStorage", discoveriesInfoStorage, ifSet);
    f("objectsDelivery", objectsDelivery);
    f("dailyObjectivesStorage", dailyObjectivesStorage);
    f("tutorialStatuses", tutorialStatuses);
}

}
