/*
 * Walks the registry of sales and commits a last start in the far future for each one that isn't
 * excepted, once for every table id in the inner list.
 */
#include "kit/no_sales.h"

#include "board/tables/table_ids.h"
#include "data/time/time_utils.h"
#include "shop/sales/base_sale_info.h"
#include "shop/sales/sale_manager.h"

#include <algorithm>

namespace quarrytide {

void NoSales::putOff(const std::vector<std::string>& exceptIds)
{
    for (const auto& [id, entry] : saleRegistry()) {
        if (std::ranges::count(exceptIds, id) > 0) continue;
        const Own<BaseSaleInfo> info = entry.factory();
        for (const std::string tableId : {MAIN_TABLE_ID, SECOND_TABLE_ID, ""}) {
            info->currentTableId = tableId;
            // 100,000 days are about 273 years.
            SaleManager::commitSaleInfoLastTime(*info, BackendTime::createFromBackendTime(TimeUtilsMS::days(100'000)));
        }
    }
}

}
