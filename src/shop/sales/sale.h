#pragma once

#include "shop/sales/i_sale_info.h"

namespace quarrytide {

// One start of a sale, in one world.
struct Sale {
    Own<ISaleInfo> info;
    BackendTime endTime;
    bool isFinished = false; // SaleManager has taken it from the running sales.
    bool isPopUpPlanned = false; // Its flow waits in the scene's queue, or runs.

    bool isExpired() const { return endTime < BackendTime::Now(); }
};

}
