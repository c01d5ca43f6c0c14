/*
 * Builds a source's merge group from a plan of three tables: levels, phases and draw rows.
 * buildSource first adds an item for each level, then gives the levels listed in the phases table
 * their removing phases. These are a run of weighted draws, picked by a string of digits, and a
 * closing phase with fixed drops: a chest and, for levels 1 and 3, the next crate. Crates have no
 * phases.
 */
#include "catalogue/kit/source_family.h"

namespace quarrytide {

namespace {

using enum SourceRole;
constexpr int NONE = SourcePhases::NONE;

// items, energy, experience, weights
constexpr DrawRow DRAW_ROWS[] = {
    {2, 4, 5, 5, WEIGHTS_1},
    {3, 5, 7, 7, WEIGHTS_2},
    {3, 5, 10, 10, WEIGHTS_3},
    {4, 6, 12, 12, WEIGHTS_4},
    {4, 6, 15, 15, WEIGHTS_5},
    {5, 7, 17, 17, WEIGHTS_5},
    {6, 8, 20, 20, WEIGHTS_6},
    {7, 9, 25, 25, WEIGHTS_7},
    {4, 6, 12, 12, WEIGHTS_4, true},
};

// role, rarity, experience and banknotes for creating, experience for removing, phases
constexpr SourceLevel LONG_LEVELS[] = {
    {Crate, 4, 0, 0, 1, 0},
    {Source, 4, 1, 1, 0, 2},
    {Crate, 12, 2, 2, 2, 0},
    {Source, 12, 3, 3, 0, 4},
    {Crate, 36, 4, 4, 4, 0},
    {Source, 36, 5, 5, 0, 6},
    {Obstacle, 0, 4, 0, 0, 4},
    {Obstacle, 0, 5, 0, 0, 5},
    {Obstacle, 0, 6, 0, 0, 6},
    {Obstacle, 0, 5, 0, 0, 5},
    {Obstacle, 0, 7, 0, 0, 9},
};

// level, draw rows; the closing phase's time, energy, experience, crate and chest
constexpr SourcePhases LONG_PHASES[] = {
    {1, "1", 15000, 7, 7, 2, 0},
    {3, "123", 60000, 12, 12, 4, 1},
    {5, "12345", 300000, 17, 17, NONE, 2},
    {6, "123", 30000, 12, 12, NONE, 0},
    {7, "1234", 300000, 15, 15, NONE, 1},
    {8, "12345", 2400000, 17, 17, NONE, 2},
    {9, "1113", 180000, 12, 15, NONE, 1},
    {10, "12345678", 2400000, 30, 30, NONE, 2},
};

// The second big obstacle has one phase fewer than its limit.
constexpr SourceLevel TWIN_LEVELS[] = {
    {Crate, 4, 0, 0, 1, 0},
    {Source, 4, 1, 1, 0, 2},
    {Crate, 12, 2, 2, 2, 0},
    {Source, 12, 3, 3, 0, 4},
    {Crate, 36, 4, 4, 4, 0},
    {Source, 36, 5, 5, 0, 6},
    {Obstacle, 0, 4, 0, 0, 4},
    {Obstacle, 0, 5, 0, 0, 5},
    {Obstacle, 0, 6, 0, 0, 6},
    {Obstacle, 0, 6, 0, 0, 6},
    {Obstacle, 0, 7, 0, 0, 9},
};

// Differs from LONG_PHASES in the closing phases of three levels: 8 and 10 take half the time,
// while 9 takes 900000 instead of 180000 and has 17 for both energy and experience.
constexpr SourcePhases TWIN_PHASES[] = {
    {1, "1", 15000, 7, 7, 2, 0},
    {3, "123", 60000, 12, 12, 4, 1},
    {5, "12345", 300000, 17, 17, NONE, 2},
    {6, "123", 30000, 12, 12, NONE, 0},
    {7, "1234", 300000, 15, 15, NONE, 1},
    {8, "12345", 1200000, 17, 17, NONE, 2},
    {9, "1113", 900000, 17, 17, NONE, 1},
    {10, "12345678", 1200000, 30, 30, NONE, 2},
};

PhaseData drawingPhase(const SourceGroup& source, const DrawRow& row)
{
    const SourceWeights& w = row.weights;
    std::vector<ProducedGroup> groups;
    // Eight groups when the banknotes are entered twice, otherwise seven.
    groups.reserve(8);
    groups.push_back(levels(source.animalFactory, {w.factory[0], w.factory[1], w.factory[2]}));
    groups.push_back(levels(source.id, {w.own}));
    groups.push_back(levels(BanknotesItem::ID, {w.banknotes[0], w.banknotes[1]}));
    groups.push_back(levels(HeroElector::ID, {w.hero}));
    groups.push_back(levels(BonusWorker::ID, {w.bonusWorker}));
    if (row.banknotesTwice) groups.push_back(levels(BanknotesItem::ID, {w.banknotes[0], w.banknotes[1]}));
    groups.push_back(levels(CropsIngredientElector::ID, {w.ingredient}));
    groups.push_back(levels(TapeItem::ID, {w.tape}));
    return {.energyCount = row.energy,
        .removingExperience = row.experience,
        .itemQuantity = ItemDropQuantities::minAmount(row.min).maxAmount(row.max),
        .producedItems = weighted(std::move(groups))};
}

// Makes one phase more than plan.drawRows has digits. LONG_LEVELS states the same number as
// productionLimit: "12345" at level 5 goes with 6.
ItemRemovingPhase removingPhase(const SourceGroup& source, const SourcePhases& plan)
{
    ItemRemovingPhase removing;
    // A digit names a draw row counted from 1 and must not exceed the number of rows. "1113" draws
    // three times by the first row and once by the third. "123" costs 5 + 7 + 10 = 22 energy, and
    // closing level 3 takes 12 more.
    for (const char* row = plan.drawRows; *row; ++row)
        removing.phases.push_back(drawingPhase(source, source.plan.drawRows[static_cast<size_t>(*row - '1')]));
    std::vector<ProducedFixedItem> drops;
    // With NONE the chest is the only drop.
    if (plan.crate != SourcePhases::NONE) drops.push_back({source.id, plan.crate});
    drops.push_back({source.chest, plan.chest});
    removing.phases.push_back(
        closingPhase(plan.closingDuration, plan.closingEnergy, plan.closingExperience, std::move(drops)));
    return removing;
}

MergeItem sourceItem(const SourceGroup& source, size_t index)
{
    // Names and pointer offsets are indexed by level too, so the source needs an entry in both for
    // each row of its plan.
    const SourceLevel& level = source.plan.levels[index];
    MergeItem item{.displayName = source.names[index],
        .rarity = level.rarity,
        .productionLimit = level.productionLimit,
        .creationExperience = level.creationExperience,
        .removingExperience = level.removingExperience,
        .itemPointerYOffset = source.pointerOffsets[index],
        .creationBanknotes = level.creationBanknotes};
    // A crate is done here: it isn't worked on, so it keeps the defaults for merging, production
    // and moving.
    if (level.role == SourceRole::Crate) {
        item.allowSelling = true;
        return item;
    }
    item.mergeAbility = MergeAbility::NonMergeable;
    item.productionMode = ProductionMode::WorkerAndEnergy;
    item.productionStartEmpty = true;
    item.produceOnDeath = true;
    item.specialItemType = SpecialItemType::Source;
    item.allowMoving = level.role != SourceRole::Obstacle;
    item.hideInDiscoveries = level.role == SourceRole::Obstacle;
    return item;
}

}

// Both plans share DRAW_ROWS, so a change to a draw row affects the sources of either plan.
constinit const SourcePlan LONG_SOURCE{LONG_LEVELS, LONG_PHASES, DRAW_ROWS};
constinit const SourcePlan TWIN_SOURCE{TWIN_LEVELS, TWIN_PHASES, DRAW_ROWS};

MergeItemGroup buildSource(const SourceGroup& source)
{
    MergeItemGroup group{.id = source.id,
        .displayName = source.displayName,
        .itemDiscoveriesTab = source.tab,
        .discoveriesGroupsOrder = source.order,
        .itemGroupTableId = source.tableId,
        .showGroupAtGameTest = source.showGroupAtGameTest};
    for (size_t level = 0; level < source.plan.levels.size(); ++level) group.add(sourceItem(source, level));
    // The records are indexed by level, so the items must all be added first, and each row's level
    // must be one of them.
    for (const SourcePhases& phases : source.plan.phases)
        group.records[static_cast<size_t>(phases.level)]->removingPhase = removingPhase(source, phases);
    return group;
}

}
