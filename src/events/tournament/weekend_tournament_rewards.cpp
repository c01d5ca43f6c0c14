/*
 * Holds the prizes of the weekend by final place and turns one into a gift. Both public methods
 * find their row through weekendPrizeOf(), so the id and the content for a place agree.
 */
#include "events/tournament/weekend_tournament_rewards.h"

#include "board/model/merge_item.h"
#include "catalogue/item_groups.h"

#include <algorithm>
#include <climits>

namespace quarrytide {

namespace {
struct WeekendPrize {
    // The rows must ascend by this field, because the search is binary. A row covers the places
    // after the row before it, up to this one.
    int lastPlace;
    const char* name;
    int energy, crystals, crownLevel, crowns, workers, chests;
};

// clang-format off
constexpr WeekendPrize weekendPrizes[] = {
    // last place         energy  crystals  crown level  crowns  workers  chests
    {1,       "rewardSet1", 300,    110,        3,         5,      5,       5},
    {2,       "rewardSet2", 200,     55,        3,         3,      3,       3},
    {3,       "rewardSet3", 100,     30,        2,         2,      2,       2},
    {10,      "rewardSet4",  75,     10,        2,         1,      1,       1},
    {15,      "rewardSet5",  40,      0,        0,         0,      1,       1},
    {INT_MAX, "rewardSet6",  20,      0,        0,         0,      0,       0},
};
// clang-format on
constexpr int prizeWorkerLevel = 4, prizeChestLevel = 2;

const WeekendPrize* weekendPrizeOf(int place)
{
    // Place 0 stands for a missing leaderboard, which earns no prize.
    if (place < 1) return nullptr;
    // This is the first row whose lastPlace isn't below the place: 7 finds the row of 10, and 16
    // the last one. INT_MAX there means that a row is always found.
    return std::ranges::lower_bound(weekendPrizes, place, {}, &WeekendPrize::lastPlace);
}
}

std::optional<std::string> WeekendTournamentRewards::getGiftIdByPlace(int place) const
{
    const WeekendPrize* prize = weekendPrizeOf(place);
    if (!prize) return std::nullopt;
    return prize->name;
}

std::optional<TransactionBenefit> WeekendTournamentRewards::getGiftByPlace(const std::string& tableId, int place) const
{
    const WeekendPrize* prize = weekendPrizeOf(place);
    if (!prize) return std::nullopt;

    TransactionBenefit gift = TransactionBenefit::energyBenefit(prize->energy, tableId);
    gift.crystals = prize->crystals;
    const auto addItems = [&](const char* groupId, int level, int amount) {
        // An amount of 0 adds no entry, so place 12 gets 40 energy, one worker and one chest.
        if (amount > 0) BonusGiftExtensions::addMergeItem(gift, MergeItemId{groupId, level}, amount, tableId);
    };
    addItems(TapeItem::ID, prize->crownLevel, prize->crowns);
    addItems(BonusWorker::ID, prizeWorkerLevel, prize->workers);
    addItems(IngredientChest::ID, prizeChestLevel, prize->chests);
    return gift;
}

}
