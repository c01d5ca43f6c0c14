/*
 * Holds one board's electors in a map keyed by type, so a question that names an ElectorType goes
 * to the elector found under it. Calls that take an item instead concern what that item can show
 * as or become. The map owns the electors, while the table and experience controllers are held as
 * Ref.
 */
#pragma once

#include "board/electors/i_electors_controller.h"
#include "engine/core/ordered_map.h"

namespace quarrytide {

// Passes each question on to the board's elector of that type.
class ElectorsController : public IElectorsController {
public:
    using Electors = OrderedMap<ElectorType, Own<IElector>>;

    ElectorsController(
        Electors electors, Ref<IMergeTableController> tableController, Ref<IExperienceController> experienceController);

    void ensureInitialElectorsInTable() override;
    Own<IElector> getElector(ElectorType type) const override;
    ItemRef getAdaptiveItem(ElectorType type, const Items& except = {}) override;
    ItemRef getAdaptiveItem(ElectorType type, const Guid& seed, int offset, const Items& except = {}) override;
    Items getAllAdaptiveItems(ElectorType type, int overstepFromCurrent = 0) override;
    ItemRef replaceElector(const MergeItem* item) override;
    Items getElectorItemsWithoutDuplicates(const MergeItem* item) override;

private:
    Electors electors;
    Ref<IMergeTableController> tableController;
    Ref<IExperienceController> experienceController;
};

}
