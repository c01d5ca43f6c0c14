/*
 * Applies saved progress to the merge player's record. Energy, experience and orders are shared
 * objects that are appended only when the list lacks them, locks are replaced by their group id,
 * and ingredient totals are replaced by item id.
 */
#include "economy/records/progress_actions.h"

#include "data/records/record_lists.h"
#include "economy/records/amounts.h"

namespace quarrytide {

void EnergyStatusSaveAction::updatePlayer(MergePlayer& player)
{
    appendUnlessThere(player.energyInfos, energyInfo);
}

void EnergyUseBoughtEnergyAction::fields(Fields& f)
{
    f("useEnergy", useEnergy);
    f("useUnlimitedTime", useUnlimitedTime);
    f("energyInfo", energyInfo);
}

void EnergyUseBoughtEnergyAction::updatePlayer(MergePlayer& player)
{
    // A record that isn't in the list yet is added with its amounts as they stand, and nothing is
    // subtracted.
    if (std::ranges::find(player.energyInfos, energyInfo) == player.energyInfos.end()) {
        player.energyInfos.push_back(energyInfo);
        return;
    }
    energyInfo->boughtEnergy = subtractAmount(energyInfo->boughtEnergy, useEnergy);
    // Using 500 of 300 leaves 0, since the time left must not become negative.
    energyInfo->boughtEnergyTime = std::max<int64_t>(0, energyInfo->boughtEnergyTime - useUnlimitedTime);
}

void ExperienceSaveAction::updatePlayer(MergePlayer& player)
{
    appendUnlessThere(player.experienceInfos, experienceInfo);
}

void ExperienceLockSaveAction::updatePlayer(MergePlayer& player)
{
    replaceOrAppend(player.experienceLocks, experienceLock, &PlayerExperienceLock::groupId);
}

void OrdersSaveAction::updatePlayer(MergePlayer& player)
{
    appendUnlessThere(player.ordersInfos, ordersInfo);
}

void IngredientSaveAction::updatePlayer(MergePlayer& player)
{
    for (const MergeItemQuantity& total : ingredients) {
        // The old entry goes first, so that the new total doesn't stand beside it as a second one.
        removeFirst(*player.ingredients, &MergeItemQuantity::mergeItemSerializationId, total.mergeItemSerializationId);
        player.ingredients->push_back(total);
    }
}

void IngredientRemoveAction::updatePlayer(MergePlayer& player)
{
    for (const MergeItemQuantity& total : ingredients) {
        removeFirst(*player.ingredients, &MergeItemQuantity::mergeItemSerializationId, total.mergeItemSerializationId);
        // A total of 3 puts the ingredient back with 3, while a total of 0 leaves it removed.
        if (!removeAll && total.amount > 0) player.ingredients->push_back(total);
    }
}

}
