/*
 * Routes each request to the elector registered for its type. Construction only stores the
 * electors and the two controllers; ensureInitialElectorsInTable() then hands both to each
 * elector, and has to run before anything is chosen, as an elector may read the table. A type
 * without an elector gives null or an empty list.
 */
#include "board/electors/electors_controller.h"

#include "board/model/merge_item.h"

namespace quarrytide {

ElectorsController::ElectorsController(
    Electors electors, Ref<IMergeTableController> tableController, Ref<IExperienceController> experienceController)
    : electors(std::move(electors))
    , tableController(tableController)
    , experienceController(experienceController)
{
}

void ElectorsController::ensureInitialElectorsInTable()
{
    for (const auto& [type, elector] : electors) elector->init(tableController, experienceController);
}

Own<IElector> ElectorsController::getElector(ElectorType type) const
{
    const Own<IElector>* elector = electors.get(type);
    return elector ? *elector : nullptr;
}

ItemRef ElectorsController::getAdaptiveItem(ElectorType type, const Items& except)
{
    const MergeItem* item = nullptr;
    // Without an elector the item stays null; one built on Elector puts its exclusion item there
    // when it has no candidates.
    if (const auto elector = getElector(type)) elector->getAdaptiveItem(type, item, except);
    return item;
}

ItemRef ElectorsController::getAdaptiveItem(ElectorType type, const Guid& seed, int offset, const Items& except)
{
    const auto elector = getElector(type);
    return elector ? elector->getAdaptiveItem(type, seed, offset, except) : nullptr;
}

IElector::Items ElectorsController::getAllAdaptiveItems(ElectorType type, int overstepFromCurrent)
{
    const auto elector = getElector(type);
    return elector ? elector->getAdaptiveItems(overstepFromCurrent) : Items();
}

ItemRef ElectorsController::replaceElector(const MergeItem* item)
{
    if (item->electorType == ElectorType::None) return item;
    const Items candidates = getAllAdaptiveItems(item->electorType);
    // The first candidate of the same level wins, with no random choice and no exclusion item:
    // among levels 0, 0, 1 a wanted 1 gives the third, and a wanted 2 gives null.
    const auto found = std::ranges::find(candidates, item->level, &MergeItem::level);
    return found == candidates.end() ? nullptr : *found;
}

IElector::Items ElectorsController::getElectorItemsWithoutDuplicates(const MergeItem* item)
{
    if (item->electorType == ElectorType::None) return {item};
    return toMergeItemsOrderedList(getUniqueMergeItems(getAllAdaptiveItems(item->electorType)));
}

}
