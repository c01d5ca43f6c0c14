#pragma once

#include "engine/core/random.h"
#include "shop/payments/payment_params.h"
#include "shop/records/create_payment_request.h"
#include "shop/store/in_app_product.h"

namespace quarrytide {

// The outcome of one attempt to buy, or a purchase that the store has delivered by itself.
struct PaymentResult {
    Guid resultId = newGuid();
    bool canceled = false; // The purchase did not go through.
    bool canceledNetworkError = false; // The backend couldn't be reached.
    bool canBeTroubleshooted = false; // Another attempt may succeed after a repair.
    std::string paymentId; // The backend's id of the payment.
    StoreNativeProduct storeProduct;
    Own<InAppProduct> product;
    std::optional<PaymentFullInfo> paymentFullInfo; // None unless this attempt has created a payment.
    PaymentParams paymentParams;
};

}
