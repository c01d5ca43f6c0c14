#pragma once

#include "economy/records/transaction_benefit.h"
#include "shop/records/payment_brief_info.h"

namespace quarrytide {

// Asks the backend for a payment, before the store sells anything.
struct CreatePaymentRequest : JSONSupport {
    std::string gameProductId;
    std::string storeProductId;
    std::optional<std::string> variationId; // the child product
    TransactionBenefit benefit; // what the backend will credit
    int processingVersion = 2;

    void fields(Fields& f) override
    {
        f("gameProductId", gameProductId);
        f("storeProductId", storeProductId);
        f("variationId", variationId);
        f("benefit", benefit);
        f("processingVersion", processingVersion);
    }
};

// The payment that the backend has made.
struct PaymentFullInfo : PaymentBriefInfo {
    TransactionBenefit benefit;

    void fields(Fields& f) override
    {
        PaymentBriefInfo::fields(f);
        f("benefit", benefit);
    }
};

}
