/*
 * Turns an event of the board into a haptic type, plays it through VibrationsManager and logs it.
 * One switch holds the mapping, so callers name the event and not its strength.
 */
#include "world/feedback/merge_vibrations.h"

#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "services/bridge/vibrations_manager.h"

namespace quarrytide {

namespace {
VibrationType hapticOf(MergeVibrationType type)
{
    using enum MergeVibrationType;
    // With no default case, a compiler can warn about an event that is added to the enum but not
    // here.
    switch (type) {
    case GrabItem:
    case SelectedCell:
    case OnOrdersClick:
    case OnChestClick:
    case OnPointerClick:
    case OnButtonClick:
        return VibrationType::LightImpact;
    case UnCollectableConsumable:
    case NotEnoughSpace:
    case DropInCloud:
    case NoAvailableWorkers:
    case NoAvailableEnergy:
        return VibrationType::Warning;
    case DestroyCloud:
        return VibrationType::Success;
    case DoubleCLickCollectCrops:
        return VibrationType::HeavyImpact;
    case MergeItems:
    case CollectConsumable:
    case OnItemsProduced:
    case ConstructionComplete:
    case OnFlyBonusClick:
    case ObjectDeliveryClick:
    case CollectBpExperience:
    case RemoveItem:
        return VibrationType::MediumImpact;
    }
    // Reached by a value that no case lists; playVibration() then neither vibrates nor logs.
    return VibrationType::None;
}
}

void MergeVibrations::playVibration(MergeVibrationType type)
{
    const VibrationType haptic = hapticOf(type);
    if (haptic == VibrationType::None) return;
    VibrationsManager::playVibration(haptic);
    logInfo("VibrationType - " + enumName(haptic));
}

}
