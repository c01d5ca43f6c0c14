#pragma once

namespace quarrytide {

// The occasion on which features may plan their pop-ups.
enum class InGameRoutesMoveType { AnyMoveResult = 0, OnWorldLaunch = 1, Merge = 2 };

// What becomes of an item that was dropped on another one without merging.
enum class CustomMergeResult {
    Unknown = 0, // No feature took the drop, so the two items swap.
    FlyBack = 1, // The feature has sent the item back itself.
    FlyBackNearest = 2, // The board puts the item on the free cell nearest to the drop.
    DoNothing = 3,
    DestroyContent = 4, // The target has used the item up, and the board removes it.
};

enum class CellClickType {
    None = 0,
    First = 1, // The tap selected the item.
    Second = 2, // The item was selected already.
    Pointer = 3, // The tap hit the widget above the item.
};

// The change that an item's look has to follow.
enum class ItemPhaseType {
    None = 0,
    UpdatePointer = 1,
    BubblePopped = 3,
    CellLostFocus = 4,
    CellRefresh = 5,
    BuildDone = 6,
    ItemMerged = 7,
    TimerShowCrystal = 8,
};

}
