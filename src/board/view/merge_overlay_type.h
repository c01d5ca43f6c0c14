#pragma once

namespace quarrytide {

// The layers of an item's view. The item's picture is one of them.
enum class MergeOverlayType {
    None = -1,
    CellItem = 0,
    Energy = 1,
    Bubble = 2,
    Worker = 3,
    RemovingPhases = 4,
    BonusWorker = 5,
    Level = 6,
    StepWise = 7,
    SelectedTile = 8,
    BuildingInfo = 9,
    BattlePassPin = 10,
};

}
