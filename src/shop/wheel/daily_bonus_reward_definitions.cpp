/*
 * Holds the table of the wheel's sectors and turns it into weights for the draw and into the
 * reward of one sector. The position in the table links the two: it enters the draw as a level and
 * comes back as the sector to pay.
 */
#include "shop/wheel/daily_bonus_reward_definitions.h"

#include "board/model/merge_produced_items.h"
#include "board/tables/table_ids.h"
#include "catalogue/item_groups.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

namespace {
struct WheelSector {
    int percent;
    int amount;
    const char* groupId = nullptr; // A sector without a group pays crystals.
    int level = 0;
};

// The percentages add up to 100. Moving a row changes which place on the disc pays it, since the
// position is the sector's number. The sixth row, sector 5, pays 15 crystals and has a weight of
// 5.
constexpr WheelSector wheelSectors[DailyBonusRewardDefinitions::SECTORS] = {
    {10, 1, "banknotes-item", 2},
    {10, 1, "tape-item", 3},
    {20, 2, "enegry-item", 1},
    {10, 1, "fortune-chest", 0},
    {20, 1, "tape-item", 1},
    {5, 15},
    {15, 2, "fortune-chest", 0},
    {10, 5, "enegry-item", 0},
};
}

MergeProducedItems DailyBonusRewardDefinitions::getWeightedRewards()
{
    ProducedGroup group{FortuneWheelItem::ID};
    for (int sector = 0; sector < SECTORS; ++sector)
        group.levelProbabilityMap.emplace_back(sector, wheelSectors[sector].percent);
    return {.producedGroups = {group}};
}

std::optional<TransactionBenefit> DailyBonusRewardDefinitions::getRewardForLevel(int level)
{
    if (level < 0 || level >= SECTORS) return std::nullopt;
    const WheelSector& sector = wheelSectors[level];
    return sector.groupId
        ? TransactionBenefit::mergeItemBenefit(sector.groupId, sector.level, sector.amount, MAIN_TABLE_ID)
        : TransactionBenefit::crystalsBenefit(sector.amount);
}

}
