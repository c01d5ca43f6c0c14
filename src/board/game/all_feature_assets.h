#pragma once

#include "engine/scene/scenes.h"

namespace quarrytide {

// The templates of the pointers that several features share.
struct CoreFeatureAssets {
    Template pointerProducedItem;
    Template pointerToRemove;
    Template pointerTimer;
};

struct BuildingFeatureAssets {
    Template pointerBuild;
    Template pointerBuildBoth; // It also has the bonus worker's button.
};

struct CropsFeatureAssets {
    Template pointerCropsHarvest;
};

struct SourceFeatureAssets {
    Template pointerSourceRemoving;
};

struct MineFeatureAssets {
    Template pointerProducedItem;
    Template pointerRemoving;
};

struct BubbleFeatureAssets {
    Template pointerBubbleCollect;
};

struct BonusWorkerFeatureAssets {
    Template pointerBonusWorkerInfo;
};

struct CommunityBuildingFeatureAssets {
    Template pointerReloading;
};

struct OrdersFeatureAssets {
    Template pointerHeroProduced;
};

struct AnimalFactoryFeatureAssets {
    Template pointerAFProducedItem;
};

struct BattlePassFeatureAsset {
    Template bpExperienceWidget;
    Template bpPinWidget;
};

// The templates of all features. The look of each feature reads its own record from here.
struct AllFeatureAssets {
    Template lockedFeaturePointer;
    CoreFeatureAssets coreFeatureAssets;
    OrdersFeatureAssets ordersFeatureAssets;
    AnimalFactoryFeatureAssets animalFactoryFeatureAssets;
    BattlePassFeatureAsset battlePassFeatureAsset;
    BuildingFeatureAssets buildingFeatureAssets;
    CropsFeatureAssets cropsFeatureAssets;
    SourceFeatureAssets sourceFeatureAssets;
    MineFeatureAssets mineFeatureAssets;
    BubbleFeatureAssets bubbleFeatureAssets;
    BonusWorkerFeatureAssets bonusWorkerFeatureAssets;
    CommunityBuildingFeatureAssets communityFeatureAssets;
};

}
