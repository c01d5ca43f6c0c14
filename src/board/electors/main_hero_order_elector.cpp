/*
 * Builds the candidate list afresh on each call from four crops at product level, keeping those
 * whose serialized id DiscoveriesManager knows. While none is known the list is empty, and the
 * choice falls on the harvested wheat from getExclusionItem().
 */
#include "board/electors/main_hero_order_elector.h"

#include "board/electors/main_crops_elector.h"
#include "board/model/merge_item.h"
#include "popups/discoveries/discoveries_manager.h"

namespace quarrytide {

IElector::Items MainHeroOrderElector::getAdaptiveItems(int overstepFromCurrent)
{
    Items ingredients;
    for (const char* group : {"wheat-crops", "carrot-crops", "apple-crops", "strawberry-crops"}) {
        const MergeItem* crop = getItem(group, MainCropsElector::PRODUCT_LEVEL);
        if (DiscoveriesManager::Instance().isKnownItem(crop->serializeId())) ingredients.push_back(crop);
    }
    return ingredients;
}

const MergeItem* MainHeroOrderElector::getExclusionItem() const
{
    return getItem("wheat-crops", MainCropsElector::PRODUCT_LEVEL);
}

}
