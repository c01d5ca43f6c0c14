#pragma once

namespace quarrytide {

// How an item type stands in the collection.
enum class DiscoveriesItemState {
    Locked = 0, // The player has never had it.
    WaitForUnlock = 1, // It is known, and its reward waits.
    HeroUnlockInProgress = 2, // Only the heroes' tab uses this state.
    Unlocked = 3, // It is known, and its reward was collected.
    Hide = 4, // Only the heroes' tab uses this state.
};

}
