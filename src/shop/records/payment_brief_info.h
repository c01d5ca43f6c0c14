/*
 * Describes one payment and builds its full product ids, for the store and for the game, by the
 * same rule. PaymentFullInfo extends the record and calls fields() here before adding its own.
 */
#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// A payment in real money, as the backend lists it.
struct PaymentBriefInfo : JSONSupport {
    Guid transactionId;
    std::string storeProductId; // with the store's prefix
    std::string gameProductId;
    std::string variationId; // the child product
    BackendTime paymentDate;
    int dollarPrice = 0;
    bool sandbox = false;

    std::string fullProductId() const { return withVariation(storeProductId); }
    std::string fullGameProductId() const { return withVariation(gameProductId); }

    void fields(Fields& f) override
    {
        f("transactionId", transactionId);
        f("storeProductId", storeProductId);
        f("gameProductId", gameProductId);
        f("variationId", variationId);
        f("paymentDate", paymentDate);
        f("dollarPrice", dollarPrice);
        f("sandbox", sandbox);
    }

private:
    // The id "pack" with the variation "b" becomes "pack:b". Without a variation it stays "pack",
    // with no trailing colon.
    std::string withVariation(const std::string& id) const { return variationId.empty() ? id : id + ':' + variationId; }
};

}
