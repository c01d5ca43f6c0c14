/*
 * Books a benefit as bought energy, which stops at the largest int, or as bought unlimited time.
 * Other entity types change nothing.
 */
#include "economy/records/player_energy_info.h"

#include "economy/records/amounts.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

void PlayerEnergyInfo::applyEnergyBenefit(const AdditionalBenefit& benefit)
{
    if (benefit.entityType == EntityType::Energy) boughtEnergy = addAmount(boughtEnergy, benefit.amount);
    if (benefit.entityType == EntityType::UnlimitedEnergy) boughtEnergyTime += benefit.amount;
}

}
