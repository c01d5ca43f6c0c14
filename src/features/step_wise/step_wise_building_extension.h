#pragma once

#include "board/game/base_logic_extension.h"
#include "engine/core/task.h"

#include <string>

namespace quarrytide {

struct MergeItemGroup;

// Deliveries to an animal factory, and the hints that lead to what it needs. The runner calls none of its hooks: other
// features call it when an item is dropped on a factory, and when a factory is refreshed.
class StepWiseBuildingExtension final : public BaseLogicExtension {
public:
    static constexpr int HIDE_AFTER_USE_SECONDS = 3; // How long a hint's arrow stays.

    static StepWiseBuildingExtension& of(const MergeGameRunner& runner);

    bool isCorrectFeature(const Own<MergeCellContent>&) const override { return false; }

    // ---- Deliveries ----

    // Whether the factory is finished, and the dragged item is another one of its chain.
    static bool checkContentsForStepWise(
        const Own<MergeCellContent>& chargeContent, const Own<MergeCell>& buildingCell);
    // Counts the item against what the factory asks for, or else towards its level. After the last item that it asked
    // for, it has to be built again. True when the item was taken; the caller then removes it and ends the move.
    bool tryToBuild(const Own<MergeCellContent>& chargeContent, const Own<MergeCell>& buildingCell);
    bool tryToUpdate(const Own<MergeCellContent>& chargeContent, const Own<MergeCell>& buildingCell);
    void updateStepWiseBuilding(const Own<MergeCell>& buildingCell); // Draws new requirements when there are none.

    // ---- Hints ----

    void onPointerClick(const Own<MergeCell>& buildingCell); // Points at the best item on the way to a delivery.
    // Points at the group's highest item on the board below its top level. False when there is none.
    bool showHintWithMessage(const MergeItemGroup* group, const std::string& message);
    void showArrow(const Own<MergeCell>& cell);
    static void showToast(const std::string& text, int depth); // The text is translated already.
    void moveCamera(const Own<MergeCell>& cell) const;

private:
    // Each shows its hint if it can.
    bool canShowSecondLastItemHint(const MergeItem& building);
    bool canShowGroupItemsHint(const MergeItem& building);
    bool canShowGroupSourceHint(const MergeItem& building);
    bool canShowMineHint(const MergeItem& building);
    bool pointAtFirst(const MergeItem* item, const std::string& message);
};

}
