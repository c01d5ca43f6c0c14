/*
 * Sets the terms of the larger pack, 24 hours on sale, and ties its start to the history of the
 * first one.
 */
#include "shop/starter_packs/super_starter_pack_sale_info.h"

#include "data/time/time_utils.h"
#include "shop/payments/product_id.h"
#include "shop/sales/sale_manager.h"
#include "shop/starter_packs/new_starter_pack_sale_info.h"

namespace quarrytide {

SuperStarterPackSaleInfo::SuperStarterPackSaleInfo()
    : StarterPackInfo({.saleId = SaleId,
          .productId = ProductId::superStarterPackId,
          .duration = TimeUtilsMS::hours(24),
          .sameSaleInterval = SaleManager::BasicSameSaleInterval})
{
}

bool SuperStarterPackSaleInfo::isStartConditionFullFilled()
{
    const auto first = SaleManager::getSaleHistoryInfo(NewStarterPackSaleInfo::SaleId);
    // The wait runs from the end of the first pack: 10:00 allows a start after 22:00. A first pack
    // that ended unbought doesn't count.
    return first && first->hasSaleBought
        && BackendTime::Now() > first->timeSaleFinished + INTERVAL_AFTER_SIMPLE_STARTER_PACK && !hasEndedBefore();
}

}
