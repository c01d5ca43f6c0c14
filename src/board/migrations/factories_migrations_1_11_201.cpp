/*
 * Closes gaps in the chain of factories. The unblocked cells of each factory are collected first,
 * then the chain is walked from its start. A factory that has reached its old highest level is
 * rebuilt in place; for any other, the nearest later one that qualifies is turned into it, and a
 * product factory takes its source along. The later factory's list is emptied by this, so it
 * becomes a gap that one still further on can fill.
 */
#include "board/migrations/factories_migrations_1_11_201.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/rules/merge_rules.h"

namespace quarrytide {

namespace {
struct ChainFactory {
    const char* ID;
    int maxLevel; // The group's highest level before the update.
    const char* linkedSourceID;
};

constexpr ChainFactory factoryChain[] = {
    {"chicken-animal-factory", 2, "wood-source"},
    {"bakery-factory", 4, "brick-source"},
    {"cow-animal-factory", 3, "bamboo-source"},
    {"dairy-plant-factory", 5, "glass-source"},
    {"pig-animal-factory", 4, "metal-tile-source"},
    {"fast-food-factory", 6, "concrete-source"},
    {"sheep-animal-factory", 5, "hay-chest"},
    {"weaving-factory", 7, "iron-source"},
};

int getOldMaxLevel(std::string_view groupID)
{
    // No level equals the -1 of a group outside the chain. Sources pass through counterpartOf too,
    // so they count as unfinished and keep their level where the new group has it.
    const auto factory = std::ranges::find(factoryChain, groupID, &ChainFactory::ID);
    return factory == std::end(factoryChain) ? -1 : factory->maxLevel;
}

bool hasMaxLevel(const std::vector<Own<MergeCell>>& cells, std::string_view groupID)
{
    // False for an empty list, so a factory that is missing from the board counts as skipped.
    return std::ranges::any_of(
        cells, [&](const Own<MergeCell>& cell) { return cell->content()->item->level == getOldMaxLevel(groupID); });
}

bool isAnimalFactory(std::string_view groupID)
{
    return ItemListBuilder::getGroup(groupID)->items.back()->specialItemType == SpecialItemType::AnimalFactory;
}

bool isProductFactory(std::string_view groupID)
{
    return ItemListBuilder::getGroup(groupID)->items.back()->specialItemType == SpecialItemType::Factory;
}

// What was finished stays finished. Anything else keeps its level as far as the new group has it.
const MergeItem* counterpartOf(const MergeItem& item, const MergeItemGroup& group)
{
    // A bakery-factory of level 4, its old highest, becomes the last item of the new group. One of
    // level 3 stays at 3, or becomes the last item too if the new group has no level 3.
    const MergeItem* sameLevel = group.getItemWithLevel(item.level);
    return sameLevel && item.level != getOldMaxLevel(item.groupId) ? sameLevel : &*group.items.back();
}

void migrateGroup(const std::vector<Own<MergeCell>>& targets, std::string_view migrateTo)
{
    for (const Own<MergeCell>& cell : targets) {
        const MergeCellContent& old = *cell->content();
        // The content is built afresh, so the old timer and counts are not carried over.
        const auto content =
            MergeRules::createCellContent(counterpartOf(*old.item, *ItemListBuilder::getGroup(migrateTo)));
        content->blockingLayers = old.blockingLayers;
        if (isProductFactory(migrateTo))
            MergeItemRequirementExtensions::fillRequirement(content->requiredItems, *content->item);
        if (isProductFactory(migrateTo) || isAnimalFactory(migrateTo))
            content->tag = MergeCellContentTag::ConstructionDone;
        // Comes last, because old refers to the content that is replaced here.
        cell->setContent(content);
    }
}
}

void FactoriesMigrations1_11_201::applyMigrations()
{
    struct MigrationTarget : ChainFactory {
        Cells fromCells;
    };
    std::vector<MigrationTarget> migrationTargets;
    for (const ChainFactory& factory : factoryChain) {
        const auto isThisFactory = [&](const MergeCellContent& content) {
            return content.item->groupId == factory.ID && content.blockingLayers == BlockingLayerType::None;
        };
        migrationTargets.push_back({factory, cellsWhere(isThisFactory)});
    }

    // A group that ends in an animal factory qualifies at any level, another one only at its old
    // highest.
    const auto canTakeThePlace = [](const MigrationTarget& later) {
        return !later.fromCells.empty() && (hasMaxLevel(later.fromCells, later.ID) || isAnimalFactory(later.ID));
    };
    for (auto target = migrationTargets.begin(); target != migrationTargets.end(); ++target) {
        if (hasMaxLevel(target->fromCells, target->ID)) {
            migrateGroup(target->fromCells, target->ID);
            continue;
        }
        // With no chicken-animal-factory and a bakery-factory of level 4, the bakery turns into
        // the chicken factory. On its own turn the bakery then has an empty list, and the search
        // goes on from the cow.
        const auto later = std::find_if(target + 1, migrationTargets.end(), canTakeThePlace);
        if (later == migrationTargets.end()) continue;
        migrateGroup(std::exchange(later->fromCells, {}), target->ID);
        // Going forward keeps the sources apart: brick turns into wood before a later step can
        // turn another source into brick, so none moves twice.
        if (isProductFactory(later->ID))
            migrateGroup(getCellsOccupiedBySource(later->linkedSourceID), target->linkedSourceID);
    }
}

MainTableMigration::Cells FactoriesMigrations1_11_201::getCellsOccupiedBySource(const std::string& sourceID) const
{
    // Blocked sources are included, unlike blocked factories; migrateGroup keeps their layers.
    return cellsWhere([&](const MergeCellContent& content) { return content.item->groupId == sourceID; });
}

}
