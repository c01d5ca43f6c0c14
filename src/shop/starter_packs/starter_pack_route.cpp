/*
 * Brings the starter packs before the player. miniRoute() names the three sales and runs the
 * common route, openPopUp() notes the player's level before the base class goes on, and
 * showPopUp() opens the pop-up itself.
 */
#include "shop/starter_packs/starter_pack_route.h"

#include "data/storage/key_value.h"
#include "economy/experience/experience_manager.h"
#include "shop/starter_packs/new_starter_pack_sale_info.h"
#include "shop/starter_packs/starter_pack_pop_up.h"
#include "shop/starter_packs/super_starter_pack_sale_info.h"
#include "shop/starter_packs/ultimate_value_deal_info.h"

#include <utility>

namespace quarrytide {

void StarterPackRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams& args)
{
    fillAvailableSalesList(
        {NewStarterPackSaleInfo::SaleId, SuperStarterPackSaleInfo::SaleId, UltimateValueDealInfo::SaleId});
    commonRoute(scene, args, make<StarterPackRoute>());
}

void StarterPackRoute::setShownOnLevel(int value)
{
    static PerRun<int> shownOnLevel{-1};
    // Storage is written only when the level differs from the last one noted: from -1, openings on
    // levels 5, 5 and 6 write twice.
    if (std::exchange(*shownOnLevel, value) != value) KeyValue::writeInt(STORAGE_SHOWN_ON_LEVEL, value);
}

Task<> StarterPackRoute::openPopUp()
{
    setShownOnLevel(ExperienceManager::Instance().mainExperienceLevel());
    return LastChanceOfferRoute::openPopUp();
}

Task<bool> StarterPackRoute::showPopUp()
{
    // The callback holds the route itself, so that it still exists when the purchase ends.
    return SalePopUp::showPopUp<StarterPackPopUp>(
        scene, concreteSale, gameRunner, [self = ownOf(*this)](bool result) { self->onPurchaseEnd(result); });
}

}
