#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// The last start of a sale.
struct SaleHistoryInfo : JSONSupport {
    std::string saleId;
    BackendTime timeSaleFinished; // while it runs for the first time, the planned end
    bool hasSaleBought = false;
    JSONObject customParameters; // the sale's own

    void fields(Fields& f) override;
};

// A sale that runs in one world, so that it goes on after a restart.
struct SaleRestartInfo : JSONSupport {
    std::string saleId;
    std::string tableId = "main";
    BackendTime endTime;
    std::string productId;
    std::optional<std::string> childProductId; // none and empty are two products

    void fields(Fields& f) override;
};

struct SaleHistory : JSONSupport {
    std::vector<Own<SaleHistoryInfo>> saleHistoryInfo; // One entry for each sale.
    std::vector<Own<SaleRestartInfo>> activeSales; // One entry for each sale and world.

    void fields(Fields& f) override;
};

}
