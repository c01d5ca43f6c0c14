/*
 * Sets the terms of the VIP sale: when it may start, how long it runs and which route shows it.
 * Both tables share one product id, and the end of the sale also clears what VipOfferRoute
 * remembers of its showings.
 */
#include "shop/vip/vip_sale_info.h"

#include "board/tables/table_ids.h"
#include "data/time/time_utils.h"
#include "shop/vip/vip_manager.h"
#include "shop/vip/vip_offer_route.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void VipSaleInfo::initPurchaseId()
{
    const PaymentProductId productId{"p7", "vip"};
    currentProductId = {{MAIN_TABLE_ID, productId}, {SECOND_TABLE_ID, productId}};
}

bool VipSaleInfo::isStartConditionFullFilled()
{
    return VipManager::Instance().canBeOffered();
}

int64_t VipSaleInfo::getDuration() const
{
    // In milliseconds, so one hour is 3,600,000.
    return TimeUtilsMS::hours(1);
}

int64_t VipSaleInfo::getSameSaleInterval() const
{
    return TimeUtilsMS::hours(24);
}

void VipSaleInfo::createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback)
{
    VipOfferRoute::startRoute(scene, saleInDelegate, make<VipOfferRoute>(), std::move(callback));
}

MiniRoute VipSaleInfo::getCustomRoute() const
{
    return &VipOfferRoute::commonRoute;
}

// It ends in both worlds.
void VipSaleInfo::onSaleFinish()
{
    BaseSaleInfo::onSaleFinish();
    resetSale();
}

// The saver is static in the route and outlives a single sale, so it is replaced by an empty one
// here.
void VipSaleInfo::resetSale()
{
    *VipOfferRoute::saleShowSaver = {};
}

}
