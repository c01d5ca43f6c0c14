/*
 * Names the animations that a caller can request from an overlay, for instance through
 * playAnimationAsync(), as a plain list without behaviour.
 */
#pragma once

namespace quarrytide {

// The animations that overlays and pointers know. Each plays those that apply to it.
enum class MergeItemAnimationType {
    // Each value is written out, so moving or adding an entry does not renumber the others. The
    // numbers from 0 to 32 are taken without a gap.
    NeedsEnergy = 0,
    CanProduce = 1,
    JustMerged = 2,
    OutOfStorage = 3,
    ShowCanMerge = 4,
    HideCanMerge = 5,
    PendingItemsHighlight = 6,
    OpenChestHighlight = 7,
    BlockedUnlock = 8,
    JustProduced = 9,
    RemoveModeCanRemove = 10,
    RemoveModeNoRemoval = 11,
    ShowSelectedTileNormal = 12,
    ShowSelectedTileError = 13,
    NeedWorker = 14,
    AssignedWorker = 15,
    ShowPopUp = 16,
    HidePopUp = 17,
    CanConsume = 18,
    JustProducedWhirl = 19,
    MergedLights = 20,
    BlockedItem = 21,
    SourceProduction = 22,
    AnimalFactoryProduction = 23,
    MineProduction = 24,
    RechargeAuraLow = 25,
    RechargeAuraFull = 26,
    SpecialShineItem = 27,
    HideItem = 28,
    ShowItem = 29,
    ShowWorking = 30,
    StopWorking = 31,
    itemPopUpTimerDecreasing = 32,
};

}
