#pragma once

#include "engine/core/object.h"
#include "engine/core/task.h"

#include <string>
#include <vector>

namespace quarrytide {

struct SnapshotStorage;

// Keeps snapshots as files, one for each name, and puts the game back into the state of one of them.
class MergeSnapshotsUtilities {
public:
    using Snapshots = std::vector<Own<SnapshotStorage>>;

    static constexpr auto KEY = "merge.snapshots"; // Earlier versions kept all snapshots in this preference.
    static constexpr auto EXTENSION = ".txt";

    static std::string getPath(); // The folder, with a slash at its end.
    static const Snapshots& getSnapshots(); // By version and name. The folder is read once in a run.
    static Own<SnapshotStorage> createSnapshot(const std::string& name); // It isn't stored yet.

    // Each answers the list. A name is refused when its file exists, or when it isn't a plain file name.
    static const Snapshots& addSnapshot(const Own<SnapshotStorage>& storage);
    static const Snapshots& importSnapshot(const std::string& code);
    static const Snapshots& deleteSnapshot(Own<SnapshotStorage> storage);

    // Resets the player on the backend, and writes the snapshot back while the game reloads. The task ends when the
    // reload begins. Nothing changes when the snapshot is invalid or the backend refuses.
    static Task<> applySnapshot(Own<SnapshotStorage> storage);

private:
    static void applySnapshotData(const SnapshotStorage& storage); // The player record takes over its parts.
};

}
