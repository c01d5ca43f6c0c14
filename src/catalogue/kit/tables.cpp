/*
 * Builds the production tables, chests and closing phases from which the catalogue's groups are
 * put together. dropSet and closingPhase start from the plain weighted and fixed tables and add a
 * label or quantities to them. Vectors are taken by value and moved into the result, so a caller
 * can hand over a temporary without a copy.
 */
#include "catalogue/kit/tables.h"

namespace quarrytide {

ProducedGroup levels(const char* groupId, std::initializer_list<int> weights)
{
    ProducedGroup group{.groupId = groupId};
    group.levelProbabilityMap.reserve(weights.size());
    int level = 0;
    for (const int weight : weights) {
        if (weight > 0) group.levelProbabilityMap.emplace_back(level, weight);
        // The level advances for a weight of 0 too, so {3, 0, 2} gives entries for levels 0 and 2.
        ++level;
    }
    return group;
}

MergeProducedItems weighted(std::vector<ProducedGroup> groups)
{
    MergeProducedItems table;
    table.producedGroups = std::move(groups);
    return table;
}

MergeProducedItems fixed(std::vector<ProducedFixedItem> items)
{
    MergeProducedItems table;
    table.fixedItems = std::move(items);
    return table;
}

MergeProducedItems dropSet(TranslationKey alias, int min, int max, std::vector<ProducedGroup> groups)
{
    MergeProducedItems table = weighted(std::move(groups));
    table.setAlias = alias;
    table.dropQuantities = ItemDropQuantities::minAmount(min).maxAmount(max);
    return table;
}

MergeItem chest(MergeItem item, std::vector<MergeProducedItems> sets)
{
    item.specialItemType = SpecialItemType::Chest;
    item.productionMode = ProductionMode::FreeProduction;
    item.productionLimit = 1;
    item.producedItemsSets = MergeProducedItemsSets{std::move(sets)};
    return item;
}

PhaseData closingPhase(int64_t duration, int energy, int experience, std::vector<ProducedFixedItem> items)
{
    // The count is read before items is moved from, because a braced list is evaluated from left
    // to right.
    return {.phaseDuration = duration,
        .energyCount = energy,
        .removingExperience = experience,
        .itemQuantity = ItemDropQuantities::minAmount(static_cast<int>(items.size())),
        .producedItems = fixed(std::move(items))};
}

}
