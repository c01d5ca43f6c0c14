/*
 * Declares the snapshot page, whose fields carry the mode, the choice and the texts from one draw
 * to the next.
 */
#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

struct SnapshotStorage;

// Saves, applies, deletes, exports and imports snapshots of the game.
class MergeSnapshotsGameTest final : public UGameTestWidget {
public:
    enum class EditMode { None, Import, Export, New, Delete };

    std::string getName() const override { return "Snapshots Save-Load"; }
    bool isActive() const override { return hasPlayer(); }
    void drawWidget() override;

private:
    void drawPicker();
    void drawCommands();
    void drawNew();
    void drawDelete();
    void drawExport();
    void drawImport();
    void leaveMode();

    EditMode currentMode = EditMode::None;
    // Empty while no snapshot is chosen.
    std::optional<Own<SnapshotStorage>> currentSnapshot;
    // snapshotCode is shared by export and import, and leaveMode empties it; newName outlives a
    // cancelled mode.
    std::string snapshotCode, newName;
};

}
