/*
 * Turns an elector's candidate list into one chosen item, either at random or from a seed. Both
 * ways go through candidatesFor(), which asks the subclass for its current list and removes what
 * the caller excludes. An empty result leads to the exclusion item instead.
 */
#include "board/electors/elector.h"

#include "board/model/items_list.h"
#include "board/model/seeded_random.h"
#include "engine/core/log.h"
#include "runtime/util/u_random.h"

namespace quarrytide {

void Elector::init(
    const Ref<IMergeTableController>& tableController, const Ref<IExperienceController>& experienceController)
{
    table = tableController;
    experience = experienceController;
}

const MergeItem* Elector::adaptItem(const MergeItem* item)
{
    if (item->electorType == ElectorType::None) {
        logException("Tried to adapt an item without electorType " + item->serializeId());
        return item;
    }
    const MergeItem* chosen = nullptr;
    // The answer can be ignored, because without a candidate this is already the exclusion item.
    getAdaptiveItem(item->electorType, chosen);
    return chosen;
}

bool Elector::getAdaptiveItem(ElectorType type, const MergeItem*& item, const Items& except)
{
    const Items candidates = candidatesFor(type, except);
    item = candidates.empty() ? getExclusionItem() : URandom::getArrayRandomElement(candidates);
    return !candidates.empty();
}

const MergeItem* Elector::getAdaptiveItem(ElectorType type, const Guid& seed, int offset, const Items& except)
{
    const Items candidates = candidatesFor(type, except);
    if (candidates.empty()) return getExclusionItem();
    return candidates[SeededRandom(seed, offset).next(0, static_cast<int>(candidates.size()))];
}

// Once anything is excluded, the remaining candidates are all equally likely.
IElector::Items Elector::candidatesFor(ElectorType type, const Items& except)
{
    if (type != getElectorType()) return {};
    Items candidates = getAdaptiveItems(0);
    // Repeats stay in the list here and act as weights: A, A, B holds A in two places of three.
    // Excluding C from A, A, B, C leaves A and B once each.
    if (except.empty()) return candidates;
    std::erase_if(candidates, [&](const MergeItem* item) { return std::ranges::find(except, item) != except.end(); });
    return getUniqueMergeItems(candidates);
}

const MergeItem* Elector::getItem(const std::string& group, int level)
{
    return ItemListBuilder::getItem(group, level);
}

// An unknown group gives null. A known one must hold at least one item, as back() needs a list
// that isn't empty.
const MergeItem* Elector::getTopItem(const std::string& group)
{
    const MergeItemGroup* found = ItemListBuilder::getGroup(group);
    return found ? found->items.back() : nullptr;
}

}
