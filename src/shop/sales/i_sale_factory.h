#pragma once

#include "shop/sales/sale_type.h"

namespace quarrytide {

class ISaleInfo;

// An entry of the registry of sales, as SaleManager sees it.
class ISaleFactory {
public:
    virtual ~ISaleFactory() = default;

    virtual SaleType getSaleType() const = 0;
    virtual ISaleInfo& getSaleInfo() = 0;
};

}
