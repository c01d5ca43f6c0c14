/*
 * Assembles the electors for one table and wraps them in an ElectorsController. The template
 * arguments supply the heroes and the chests, and need constructors without parameters. The
 * controller that comes back still needs ensureInitialElectorsInTable() before its electors know
 * the table.
 */
#pragma once

#include "board/electors/adaptive_chest_elector.h"
#include "board/electors/electors_controller.h"
#include "board/electors/heroes_elector.h"
#include "board/electors/i_elector_builder.h"
#include "board/electors/main_crops_elector.h"
#include "board/electors/main_hero_order_elector.h"

namespace quarrytide {

// The islands differ only in their heroes and their chests.
template <class Heroes, class Chests>
class ElectorsBuilder : public IElectorBuilder {
public:
    Own<IElectorsController> createElectorTableController(const Ref<IMergeTableController>& tableController,
        const Ref<IExperienceController>& experienceController) override
    {
        // Each key must be the type that its elector reports: an Elector asked for another type
        // finds no candidates and gives its exclusion item.
        const ElectorsController::Electors electors{
            {ElectorType::CropsIngredient, make<MainCropsIngredientsElector>()},
            {ElectorType::CropsProduct, make<MainCropsProductsElector>()},
            {ElectorType::HeroComponent, make<Heroes>()},
            {ElectorType::HeroOrdersElector, make<MainHeroOrderElector>()},
            {ElectorType::AdaptiveChest, make<Chests>()},
        };
        return make<ElectorsController>(electors, tableController, experienceController);
    }
};

using MainElectorsBuilder = ElectorsBuilder<MainHeroesElector, MainAdaptiveChestElector>;
using SecondElectorsBuilder = ElectorsBuilder<SecondHeroesElector, SecondAdaptiveChestElector>;

}
