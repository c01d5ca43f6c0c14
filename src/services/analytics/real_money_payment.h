#pragma once

#include "services/analytics/statistics_parameters.h"
#include "shop/records/in_app_price.h"

namespace quarrytide {

// A product that is bought with real money.
struct PaidProduct {
    std::string id; // without the store's prefix
    std::optional<InAppPrice> price; // as the store has it
    std::string storeTransactionId; // of its last purchase
};

// What analytics services hear of a purchase with real money, at each of its stages.
struct RealMoneyPayment {
    std::string transactionId; // the backend's
    std::string productId;
    std::optional<InAppPrice> price;
    std::string category;
    std::string storeTransactionId;

    std::string anyTransactionId() const; // the store's where it has one; its first 60 characters
    void appendTo(StatisticsParameters& parameters) const; // "productId", "category", "price"
};

}
