/*
 * Follows the player's level through a subscription and offers the crops whose level range
 * contains it, as seeds or harvested crops depending on itemLevel().
 */
#include "board/electors/main_crops_elector.h"

#include "board/controllers/i_experience_controller.h"
#include "board/electors/required_level_bounds.h"

namespace quarrytide {

namespace {
struct AdaptiveProduct {
    const char* groupId;
    RequiredLevelBounds requiredLevelBounds;
};

// At level 8 wheat, strawberry and carrot qualify, and apple joins at 9. Above 33 none does.
constexpr AdaptiveProduct adaptiveProducts[] = {
    {"wheat-crops", {1, 33}},
    {"strawberry-crops", {5, 33}},
    {"carrot-crops", {8, 33}},
    {"apple-crops", {9, 33}},
};
}

void MainCropsElector::init(
    const Ref<IMergeTableController>& tableController, const Ref<IExperienceController>& experienceController)
{
    Elector::init(tableController, experienceController);
    // Without this a repeated init() would leave the earlier level subscription running beside the
    // new one.
    levelContext->unsubscribeAll();
    experienceController->currentLevel().subscribe(levelContext, [this](int level) { updateContent(level); });
}

IElector::Items MainCropsElector::getAdaptiveItems(int overstepFromCurrent)
{
    Items crops;
    for (const AdaptiveProduct& product : adaptiveProducts)
        if (product.requiredLevelBounds.insideBounds(getCurrentState()))
            crops.push_back(getItem(product.groupId, itemLevel()));
    return crops;
}

}
