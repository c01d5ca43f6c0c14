/*
 * Draws the snapshot page as a small state machine: currentMode decides which part appears, and
 * the buttons move it on. Choosing a snapshot opens the commands that need one, and leaveMode
 * brings each other mode back to the commands. snapshotCode serves two modes, as the exported JSON
 * and as the text to import, so it has to be emptied in between.
 */
#include "devtools/pages/merge_snapshots_game_test.h"

#include "backend/client/api_user_id.h"
#include "devtools/snapshots/merge_snapshots_utilities.h"
#include "devtools/snapshots/snapshot_storage.h"
#include "engine/device/system_services.h"

#include <utility>

namespace quarrytide {

void MergeSnapshotsGameTest::drawWidget()
{
    Header("Snapshots");
    // The picker is hidden during a delete, so the snapshot can't change between the question and
    // the answer.
    if (currentMode == EditMode::None || currentMode == EditMode::Export) drawPicker();
    switch (currentMode) {
    case EditMode::None:
        return drawCommands();
    case EditMode::Import:
        return drawImport();
    case EditMode::Export:
        return drawExport();
    case EditMode::New:
        return drawNew();
    case EditMode::Delete:
        return drawDelete();
    }
}

void MergeSnapshotsGameTest::drawPicker()
{
    const auto chosen = Dropdown("Snapshot", currentSnapshot, MergeSnapshotsUtilities::getSnapshots(),
        [](const Own<SnapshotStorage>& storage) { return storage->displayName(); });
    // Stores the new choice and compares it with the old one. Going from snapshot A to B during an
    // export empties A's code, and drawExport then builds B's in the same draw.
    if (std::exchange(currentSnapshot, chosen) != chosen) snapshotCode.clear();
}

void MergeSnapshotsGameTest::drawCommands()
{
    if (currentSnapshot) {
        if (!ApiUserId::hasDeviceId()) Label("Logged out. Apply snapshot");
        if (Button("Apply snapshot")) forget(MergeSnapshotsUtilities::applySnapshot(*currentSnapshot));
        // Delete mode can be entered only here, with a snapshot chosen; drawDelete counts on that
        // when it calls value().
        if (Button("Delete snapshot")) currentMode = EditMode::Delete;
        if (Button("Export snapshot")) currentMode = EditMode::Export;
    }
    Header("New Snapshot");
    if (Button("Import new snapshot")) currentMode = EditMode::Import;
    if (Button("Create new snapshot")) currentMode = EditMode::New;
}

void MergeSnapshotsGameTest::drawNew()
{
    newName = TextField("Name", newName);
    if (!newName.empty() && Button("Save")) {
        // The exchange hands the name over and empties the field for the next snapshot. Cancel, by
        // contrast, keeps what was typed.
        MergeSnapshotsUtilities::addSnapshot(MergeSnapshotsUtilities::createSnapshot(std::exchange(newName, {})));
        leaveMode();
    }
    if (Button("Cancel")) leaveMode();
}

void MergeSnapshotsGameTest::drawDelete()
{
    Label("Delete: " + currentSnapshot.value()->displayName() + "?");
    if (Button("Delete")) {
        // Empties the choice while handing the snapshot over, so the picker doesn't hold on to a
        // deleted one.
        MergeSnapshotsUtilities::deleteSnapshot(*std::exchange(currentSnapshot, {}));
        leaveMode();
    }
    if (Button("Cancel")) leaveMode();
}

void MergeSnapshotsGameTest::drawExport()
{
    if (!currentSnapshot) return;
    // The JSON is built once and kept until the choice or the mode changes, instead of on each
    // draw.
    if (snapshotCode.empty()) snapshotCode = (*currentSnapshot)->toJSON().ToString();
    Label("Code:");
    // The result is ignored, so typing here doesn't alter the code that Copy takes.
    TextArea(snapshotCode);
    if (Button("Copy")) SystemServices::current().setClipboard(snapshotCode);
    if (Button("Cancel")) leaveMode();
}

void MergeSnapshotsGameTest::drawImport()
{
    Label("Insert code:");
    snapshotCode = TextArea(snapshotCode);
    if (!snapshotCode.empty() && Button("Save")) {
        MergeSnapshotsUtilities::importSnapshot(snapshotCode);
        leaveMode();
    }
    // Replaces whatever was typed; the text area shows it on the next draw.
    if (Button("Paste")) snapshotCode = SystemServices::current().clipboard();
    if (Button("Cancel")) leaveMode();
}

void MergeSnapshotsGameTest::leaveMode()
{
    currentMode = EditMode::None;
    // Without this, text left over from an import would pass for the exported code, since
    // drawExport fills only an empty one.
    snapshotCode.clear();
}

}
