#pragma once

#include "engine/core/object.h"
#include "shop/sales/sale_type.h"

#include <vector>

namespace quarrytide {

class ThemedOfferRoute;

// What tells one themed offer from the others, apart from its trigger and its pop-up. Times are in milliseconds.
struct ThemedOffer {
    // A price for players whose average payment, in dollars, passes the test. The second world's product has the same
    // name with "_second" at its end.
    struct Tier {
        bool (*suits)(float averageCheck);
        const char* pricePoint;
        const char* product;
    };

    SaleType type;
    const char* saleId;
    const char* routeId;
    const char* buttonId; // An instant offer has none: it shows its pop-up once, and is over.
    int64_t duration, interval;
    int minLevel;
    Own<ThemedOfferRoute> (*makeRoute)();
    std::vector<Tier> tiers; // The first that suits is taken.

    bool isInstant() const { return !buttonId; }
    static const ThemedOffer& of(SaleType type);
};

}
