/*
 * Works out the chance of each item that a chest can drop and gathers the items under the
 * translated names of their sets. setUpInfos walks through the sets in order, resolves
 * placeholders through the electors and passes each result to addItemToDictionary. The groups
 * therefore stand in the order in which they first get an item.
 */
#include "popups/contents/drop_chances.h"

#include "board/electors/i_electors_controller.h"
#include "board/rules/merge_rules.h"
#include "data/translations/translation.h"

#include <algorithm>
#include <fmt/format.h>

namespace quarrytide {

namespace {

void addItemToDictionary(std::vector<DropChances::Group>& groups, const MergeProducedItems& set,
    const DropChances::ItemProbabilityInfo& chance)
{
    const std::string alias = Translation::_(set.setAlias);
    const auto group = std::ranges::find(groups, alias, &DropChances::Group::alias);
    if (group == groups.end())
        groups.push_back({alias, set.dropQuantities, {chance}});
    else
        group->items.push_back(chance);
}

}

std::string DropChances::Group::title() const
{
    const auto [least, most] = dropQuantities.quantities;
    return least == most ? fmt::format("{}, {}", alias, least) : fmt::format("{}, {}-{}", alias, least, most);
}

std::vector<DropChances::Group> DropChances::setUpInfos(
    const MergeProducedItemsSets& producedSets, IElectorsController& electors)
{
    std::vector<Group> groups;
    for (const MergeProducedItems& set : producedSets.producedSets)
        for (const ItemProbabilityPair& pair : set.probabilityPairs) {
            // The share of a skipped draw is not spread over the others, so the listed chances may
            // add up to less than 100.
            if (!pair.item || MergeRules::isDullItem(pair.item)) continue;
            // An elector names an item several times to make it more likely.
            const IElectorsController::Items outcomes = MergeRules::isAdaptiveItem(pair.item)
                ? electors.getAllAdaptiveItems(pair.item->electorType, 0)
                : IElectorsController::Items{pair.item};
            for (const MergeItem* item : getUniqueMergeItems(outcomes)) {
                // A pair of 30 percent with the outcomes A, A and B gives A 30 * 2 / 3 = 20 and B
                // 10, which keeps the pair's total.
                const auto occurrences = static_cast<float>(std::ranges::count(outcomes, item));
                addItemToDictionary(
                    groups, set, {item, pair.percentage * occurrences / static_cast<float>(outcomes.size())});
            }
        }
    return groups;
}

}
