/*
 * Stores snapshots as text files and keeps a sorted list of them in memory. The first use of the
 * list loads it: old snapshots move from the preference into files, then the folder is read.
 * Adding and deleting change the file and the list together, while createSnapshot only gathers the
 * state of the running player. Names pass through snapshotFileOf before a file is written or
 * removed, so a refused name reaches no file.
 */
#include "devtools/snapshots/merge_snapshots_utilities.h"

#include "backend/config/game_config.h"
#include "backend/player/merge_api.h"
#include "devtools/snapshots/snapshot_storage.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/text.h"
#include "engine/files/files.h"
#include "engine/files/preferences.h"
#include "features/population/population_manager.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace quarrytide {

namespace {
using Snapshots = MergeSnapshotsUtilities::Snapshots;

// None for a name that would lead out of the folder.
std::optional<std::string> snapshotFileOf(const SnapshotStorage& storage)
{
    if (!storage.name) return {};
    const std::string& name = *storage.name;
    // The length of 3 makes the zero character part of the set; without it the view would end
    // before that character.
    if (name == "." || name == ".." || name.find_first_of(std::string_view("/\\\0", 3)) != std::string::npos) {
        logWarning("The name of a snapshot must be a plain file name: " + name);
        return {};
    }
    return MergeSnapshotsUtilities::getPath() + name + MergeSnapshotsUtilities::EXTENSION;
}

// False for a refused name, an existing file and a failed write; an existing file is left as it
// is.
bool writeSnapshotFile(const SnapshotStorage& storage)
{
    const auto file = snapshotFileOf(storage);
    if (!file) return false;
    if (!Files::exists(*file)) return Files::write(*file, storage.toJSON().ToString());
    logInfo("File " + *storage.name + " has already been created!");
    return false;
}

void sortSnapshots(Snapshots& snapshots)
{
    // Versions compare as text, so "1.10" comes before "1.9". Case is ignored, and a missing
    // version or name counts as empty and comes first.
    std::ranges::stable_sort(snapshots, {}, [](const Own<SnapshotStorage>& storage) {
        return std::tuple(lowerCase(storage->gameVersion.value_or("")), lowerCase(storage->name.value_or("")));
    });
}

void moveOldSnapshotsToFiles()
{
    const std::string text = Preferences::text(MergeSnapshotsUtilities::KEY);
    if (text.empty()) return;
    for (const JSONType& old : JSONArray(text)) writeSnapshotFile(*SnapshotStorage::parse(old.ToString()));
    // Removed after the loop over the files: if the game stops in between, the next run starts
    // over and skips those that exist.
    Preferences::remove(MergeSnapshotsUtilities::KEY);
    Preferences::flush();
}

Snapshots loadSnapshots()
{
    // Comes first, so that the listing below also finds the files made from the preference.
    moveOldSnapshotsToFiles();
    Snapshots loaded;
    const std::string folder = MergeSnapshotsUtilities::getPath();
    for (const std::string& file : Files::list(folder, MergeSnapshotsUtilities::EXTENSION))
        loaded.push_back(SnapshotStorage::parse(Files::read(folder + file).value_or("")));
    sortSnapshots(loaded);
    return loaded;
}

PerRun<Snapshots> snapshots{&loadSnapshots};
}

std::string MergeSnapshotsUtilities::getPath()
{
    const std::string folder = Files::persistentFolder() + "/snapshots/";
    // If the folder can't be made, the persistent folder takes its place.
    return Files::createFolder(folder) ? folder : Files::persistentFolder() + "/";
}

const Snapshots& MergeSnapshotsUtilities::getSnapshots()
{
    return *snapshots;
}

Own<SnapshotStorage> MergeSnapshotsUtilities::createSnapshot(const std::string& name)
{
    const MergePlayer& player = *MergeApi::Instance().currentPlayer();
    SnapshotStorage live;
    live.name = name;
    live.gameVersion = GameConfig::GameVersion();
    live.snapshotTime = BackendTime::Now();
    live.tables = player.mergeTables;
    live.experienceLocks = player.experienceLocks;
    live.orders = player.ordersInfos;
    live.ingredients = *player.ingredients;
    live.chainTasks = player.chainTasks;
    live.energy = player.energyInfos;
    live.experience = player.experienceInfos;
    live.population = PopulationManager::Instance().getPlayerPopulations();
    live.workers = player.playerWorldWorkers;
    live.discoveriesInfoStorage = player.discoveriesInfoStorage;
    live.objectsDelivery = player.objectsDelivery;
    live.dailyObjectivesStorage = player.dailyObjectivesStorage;
    // gold holds the crystals and banknotes the coins; appendCurrencyActions relies on the same
    // pairing.
    live.gold = CrystalsManager::Instance().crystalsQuantity.value();
    live.banknotes = CoinsManager::Instance().coinsQuantity.value();
    live.tutorialStatuses = player.tutorialStatuses;
    // live was filled from the player's records, which play goes on to change, so the caller gets
    // a copy.
    return live.copy();
}

const Snapshots& MergeSnapshotsUtilities::addSnapshot(const Own<SnapshotStorage>& storage)
{
    Snapshots& list = *snapshots; // It is loaded before the new file exists, or that would be listed twice.
    if (writeSnapshotFile(*storage)) {
        list.push_back(storage);
        sortSnapshots(list);
    }
    return list;
}

const Snapshots& MergeSnapshotsUtilities::importSnapshot(const std::string& code)
{
    const auto storage = SnapshotStorage::parse(code);
    return storage->isValid() ? addSnapshot(storage) : *snapshots;
}

const Snapshots& MergeSnapshotsUtilities::deleteSnapshot(Own<SnapshotStorage> storage)
{
    // storage is a handle of its own, since erasing can remove the list's handle while the name is
    // still needed.
    std::erase_if(*snapshots, [&](const Own<SnapshotStorage>& listed) {
        return listed->name == storage->name && listed->gameVersion == storage->gameVersion;
    });
    if (const auto file = snapshotFileOf(*storage)) Files::remove(*file);
    return *snapshots;
}

}
