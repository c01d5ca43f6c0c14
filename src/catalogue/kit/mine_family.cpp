/*
 * Builds a mine's merge group of nine items, in which working and reload levels take turns. A
 * working level is removed in phases: several that draw from weighted lists, then one with fixed
 * drops, among them the reload level that comes next. A reload level has a single phase, which
 * drops the working level named in its row. So the mine climbs from level 0 to 7 and then
 * alternates between 6 and 7, while level 8 leads to level 0.
 */
#include "catalogue/kit/mine_family.h"

namespace quarrytide {

namespace {

// Weights of what a working phase draws, for levels 0, 2 and 4 of the source and 0 and 1 of the factory.
struct MineWeights {
    int source[3];
    int factory[2];
    int banknotes, gold, bonusWorker, tape;
};

struct WorkingLevel {
    int level, upgradeLevel;
    int drawingPhases, min, max, energy, experience;
    int closingEnergy, closingExperience;
    MineWeights weights;
};

// Energy and experience count for each phase. The first row costs 4 x 4 + 4 = 20 energy, gives 4 x
// 10 + 10 = 50 experience and draws 8 to 12 items before the closing drops.
constexpr WorkingLevel WORKING_LEVELS[] = {
    // level, upgrade; drawing phases, items, energy, experience; closing energy, experience; source, factory, others
    {0, 1, 4, 2, 3, 4, 10, 4, 10, {{75, 0, 0}, {15, 0}, 15, 5, 0, 0}},
    {2, 2, 5, 3, 4, 6, 15, 6, 15, {{28, 15, 0}, {20, 15}, 6, 6, 5, 5}},
    {4, 3, 5, 4, 5, 8, 20, 8, 20, {{15, 25, 0}, {10, 25}, 5, 6, 7, 7}},
    {6, 4, 6, 4, 6, 10, 25, 5, 10, {{17, 20, 10}, {10, 20}, 3, 6, 7, 7}},
};

struct ReloadLevel {
    int level;
    int64_t duration; // 0: the mine's own
    int experience;
    int nextLevel;
};

constexpr ReloadLevel RELOAD_LEVELS[] = {
    {1, 600000, 15, 2},
    {3, 1200000, 15, 4},
    {5, 1800000, 15, 6},
    {7, 1800000, 15, 6},
    {8, 0, 5, 0},
};

MergeItem mineItem(const MineGroup& mine, int level)
{
    return {.displayName = mine.names[static_cast<size_t>(level)],
        .size = {1, 1},
        .mergeAbility = MergeAbility::NonMergeable,
        .productionMode = ProductionMode::WorkerAndEnergy,
        .productionStartEmpty = true,
        .produceOnDeath = true,
        .specialItemType = SpecialItemType::SourceMine};
}

PhaseData drawingPhase(const MineGroup& mine, const WorkingLevel& row)
{
    const MineWeights& w = row.weights;
    std::vector<ProducedGroup> groups;
    // A weight's position is its level, so the zeros hold the places of levels 1 and 3.
    groups.push_back(levels(mine.source, {w.source[0], 0, w.source[1], 0, w.source[2]}));
    groups.push_back(levels(mine.animalFactory, {w.factory[0], w.factory[1]}));
    groups.push_back(levels(BanknotesItem::ID, {w.banknotes}));
    groups.push_back(levels(GoldItem::ID, {w.gold}));
    if (w.bonusWorker) groups.push_back(levels(BonusWorker::ID, {w.bonusWorker}));
    if (w.tape) groups.push_back(levels(TapeItem::ID, {w.tape}));
    return {.energyCount = row.energy,
        .removingExperience = row.experience,
        .itemQuantity = ItemDropQuantities::minAmount(row.min).maxAmount(row.max),
        .producedItems = weighted(std::move(groups))};
}

MergeItem workingLevel(const MineGroup& mine, const WorkingLevel& row)
{
    MergeItem item = mineItem(mine, row.level);
    item.upgradeLevel = row.upgradeLevel;
    // Counts the closing phase as well: 4 drawing phases give a limit of 5.
    item.productionLimit = row.drawingPhases + 1;
    item.itemPointerYOffset = 110;
    auto& phases = item.removingPhase.emplace().phases;
    // The phases are equal, but each has its own lists, because finish fills them in phase by
    // phase.
    for (int i = 0; i < row.drawingPhases; ++i) phases.push_back(drawingPhase(mine, row));
    phases.push_back(closingPhase(0, row.closingEnergy, row.closingExperience,
        {{mine.source, 4}, {mine.source, 2}, {mine.source, 0}, {mine.id, row.level + 1}}));
    return item;
}

MergeItem reloadLevel(const MineGroup& mine, const ReloadLevel& row)
{
    MergeItem item = mineItem(mine, row.level);
    item.productionLimit = 1;
    item.creationExperience = 3;
    item.creationBanknotes = mine.reloadBanknotes;
    item.isSourceMineReloading = true;
    item.itemCenterPoint = {0, 30};
    if (row.level == 1) item.levelOverlayWidgetOffset = -130;
    // Of the rows above, just level 8 has duration 0 and takes the mine's own.
    const int64_t duration = row.duration ? row.duration : mine.tutorialReload;
    item.removingPhase.emplace().phases.push_back(
        closingPhase(duration, 0, row.experience, {{mine.id, row.nextLevel}}));
    return item;
}

}

MergeItemGroup buildMine(const MineGroup& mine)
{
    MergeItemGroup group{.id = mine.id,
        .displayName = mine.displayName,
        .itemGroupTableId = mine.tableId,
        .showGroupAtGameTest = mine.showGroupAtGameTest};
    // addGroup numbers items by position, so the two tables must interleave to exactly the levels
    // their rows state; the drops that lead from level to level rely on it. The mine's names need
    // an entry for each of the nine.
    for (size_t i = 0; i < std::size(WORKING_LEVELS); ++i) {
        group.add(workingLevel(mine, WORKING_LEVELS[i]));
        group.add(reloadLevel(mine, RELOAD_LEVELS[i]));
    }
    group.add(reloadLevel(mine, RELOAD_LEVELS[4]));
    return group;
}

}
