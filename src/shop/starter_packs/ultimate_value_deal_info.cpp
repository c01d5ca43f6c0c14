/*
 * Sets the terms of the deal, 72 hours on sale and seven days between runs, and decides when it
 * may start.
 */
#include "shop/starter_packs/ultimate_value_deal_info.h"

#include "backend/player/api.h"
#include "data/time/time_utils.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"
#include "shop/sales/sale_manager.h"
#include "shop/starter_packs/super_starter_pack_sale_info.h"

namespace quarrytide {

UltimateValueDealInfo::UltimateValueDealInfo()
    : StarterPackInfo({.saleId = SaleId,
          .productId = ProductId::ultimateValueDealId,
          .duration = TimeUtilsMS::hours(72),
          .sameSaleInterval = TIME_BETWEEN_SALES})
{
}

bool UltimateValueDealInfo::isStartConditionFullFilled()
{
    // The clock must be valid, as the account's age is measured by it. An entry for the larger
    // pack is enough, bought or not. There is no hasEndedBefore() here, so an earlier run is no
    // bar.
    return BackendTime::isTimeValid() && SaleManager::getSaleHistoryInfo(SuperStarterPackSaleInfo::SaleId)
        && Api::Instance().currentPlayer()->created + TIME_SINCE_STARTED_PLAYING < BackendTime::Now()
        && !PaymentsManager::Instance().hasMadeRealPayments();
}

std::optional<SaleLimit> UltimateValueDealInfo::saleLimits() const
{
    return SaleManager::smallSalesLimit();
}

}
