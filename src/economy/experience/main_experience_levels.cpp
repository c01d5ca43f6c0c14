/*
 * Turns a fixed table of thresholds and payouts into the record for one level. A row's position is
 * its level, so rows must stay in order, and the blank row 0 keeps the numbering straight.
 */
#include "economy/experience/main_experience_levels.h"

#include "board/tables/table_ids.h"

namespace quarrytide {

namespace {
struct LevelRow {
    int experience; // What it takes to leave the level. The rewards are paid then.
    int crystals;
    int coins;
    int energy; // Each of the two worlds gets this much.
};

constexpr LevelRow levels[] = {
    {}, // Levels count from 1.
    {10, 5, 75, 0}, // 1
    {100, 5, 25, 25}, // 2
    {200, 5, 25, 25}, // 3
    {400, 5, 25, 25}, // 4
    {650, 5, 25, 30}, // 5
    {1100, 5, 25, 35}, // 6
    {1725, 5, 25, 40}, // 7
    {2225, 5, 25, 45}, // 8
    {3000, 5, 40, 50}, // 9
    {3650, 5, 40, 55}, // 10
    {4450, 5, 40, 60}, // 11
    {5250, 5, 40, 65}, // 12
    {6150, 5, 50, 65}, // 13
    {7050, 5, 50, 65}, // 14
    {8050, 5, 50, 70}, // 15
    {9250, 10, 50, 70}, // 16
    {10450, 10, 60, 75}, // 17
    {11850, 10, 60, 75}, // 18
    {13250, 10, 60, 75}, // 19
    {14850, 10, 75, 75}, // 20
};
}

int MainExperienceLevels::levelsCount() const
{
    // The blank row counts too: 21 rows, so the highest level is 20.
    return static_cast<int>(std::size(levels));
}

ExperienceOneLevel MainExperienceLevels::getInfoAboutLevel(int index) const
{
    // Level 0, negative numbers and anything from 21 up get a default record and never index the
    // array.
    if (!containsLevel(index)) return {};
    const LevelRow& row = levels[index];
    ExperienceOneLevel level;
    level.experience = row.experience;
    if (row.energy > 0) {
        level.rewardsMain = TransactionBenefit::energyBenefit(row.energy, MAIN_TABLE_ID);
        level.rewardsSecond = TransactionBenefit::energyBenefit(row.energy, SECOND_TABLE_ID);
    }
    // This follows the energy branch because the assignment there replaces the whole of
    // rewardsMain and would wipe crystals and coins set earlier.
    level.rewardsMain.crystals = row.crystals;
    level.rewardsMain.coins = row.coins;
    return level;
}

}
