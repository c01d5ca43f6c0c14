/*
 * Reads and writes the sale records, and tidies up entries as they are read.
 */
#include "shop/records/sale_history.h"

namespace quarrytide {

void SaleHistoryInfo::fields(Fields& f)
{
    f("saleId", saleId);
    f("timeSaleFinished", timeSaleFinished);
    f("hasSaleBought", hasSaleBought);
    // Data without this key skips the read, so customParameters keeps the value it had. Writing
    // doesn't depend on the key.
    if (!f.isReading() || f.json().hasKey("customParameters")) f("customParameters", customParameters, ifSet);
}

void SaleRestartInfo::fields(Fields& f)
{
    f("saleId", saleId);
    f("tableId", tableId);
    f("endTime", endTime);
    f("productId", productId);
    f("childProductId", childProductId);
    // An entry that was read with an empty table id belongs to "main".
    if (tableId.empty()) tableId = "main";
}

void SaleHistory::fields(Fields& f)
{
    f("saleHistoryInfo", saleHistoryInfo);
    f("activeSales", activeSales);
    // This has to follow the read of the list, since it drops the entries that came in without a
    // sale id.
    if (f.isReading()) std::erase_if(saleHistoryInfo, [](const auto& info) { return info->saleId.empty(); });
}

}
