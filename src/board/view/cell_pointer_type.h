#pragma once

namespace quarrytide {

// The kinds of small widget above an item. An item shows at most one at a time.
enum class CellPointerType {
    None = 0,
    Remove = 1,
    ProducedItem = 2,
    Timer = 3,
    CropsHarvest = 4,
    BuildBoth = 5,
    Build = 6,
    SourceRemoving = 7,
    MineRemoving = 8,
    MineRemovingReady = 9,
    CommunityReloading = 10,
    Hero = 11,
    Bubble = 12,
    AnimalFactoryProducedItem = 13,
    BonusWorker = 14,
    FeatureLocked = 15,
};

// How far a hint arrow has to move aside for a pointer.
enum class CellPointerSize { None = 0, Small = 1, Big = 2 };

}
