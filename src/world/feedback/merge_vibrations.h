/*
 * Names the events that can make the device vibrate and declares the call that plays them. A new
 * event also needs a case in the switch behind playVibration(), or it stays silent.
 */
#pragma once

namespace quarrytide {

// The events of the board that the player can feel.
enum class MergeVibrationType {
    GrabItem = 0,
    MergeItems = 1,
    UnCollectableConsumable = 2,
    SelectedCell = 3,
    CollectConsumable = 4,
    DestroyCloud = 5,
    NotEnoughSpace = 6,
    OnItemsProduced = 7,
    OnOrdersClick = 8,
    OnChestClick = 9,
    DropInCloud = 10,
    ConstructionComplete = 11,
    NoAvailableWorkers = 12,
    NoAvailableEnergy = 13,
    OnFlyBonusClick = 14,
    OnPointerClick = 15,
    OnButtonClick = 16,
    ObjectDeliveryClick = 17,
    CollectBpExperience = 18,
    RemoveItem = 19,
    DoubleCLickCollectCrops = 20,
};

struct MergeVibrations {
    static void playVibration(MergeVibrationType type);
};

}
