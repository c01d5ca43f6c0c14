/*
 * Plain flags and one icon type that each MergeCellContent holds by value, all off or None at
 * first. MergeCellContent neither stores nor clones them, so a loaded or copied content starts
 * from these defaults until they are set again.
 */
#pragma once

namespace quarrytide {

enum class BuildingWidgetIconType { None = 0, Attention = 1, BonusWorker = 2 };

// What a content shows while nobody touches it.
struct IdleBehaviourInfo {
    bool isSelected = false;
    bool canProduce = false;
    bool isOpenedChest = false;
    bool needsEnergy = false;
    bool isPendingItem = false;
    bool needsWorker = false;
    bool assignedWorker = false;
    bool canShowLevelOverlayWidget = false;
    bool canShowStepWiseOverlayWidget = false;
    bool isMaxLevelConsumable = false;
    bool isSpecificShineItem = false;
    bool canShowRemovingProgress = false;
    bool canShowWorkingProgress = false;
    bool showWorkingProgress = false;
    bool canShowBonusWorkerDuration = false;
    bool shouldShowBpPin = false;
    BuildingWidgetIconType buildingWidgetIconType = BuildingWidgetIconType::None;
};

}
