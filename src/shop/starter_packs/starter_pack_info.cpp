#include "shop/starter_packs/starter_pack_info.h"

#include "board/tables/table_ids.h"
#include "shop/sales/sale_manager.h"
#include "shop/starter_packs/starter_pack_route.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void StarterPackInfo::initPurchaseId()
{
    currentProductId.set(MAIN_TABLE_ID, terms.productId);
}

void StarterPackInfo::createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback)
{
    LastChanceOfferRoute::startRoute(scene, saleInDelegate, make<StarterPackRoute>(), std::move(callback));
}

MiniRoute StarterPackInfo::getCustomRoute() const
{
    return &StarterPackRoute::miniRoute;
}

// This very millisecond counts, because the manager asks for new sales as soon as it has finished one.
bool StarterPackInfo::hasEndedBefore() const
{
    const auto entry = SaleManager::getSaleHistoryInfo(terms.saleId);
    return entry && entry->timeSaleFinished <= BackendTime::Now();
}

}
