/*
 * Answers from the shared store record, with empty texts where there is none. An empty receipt
 * becomes nullopt, so callers can use getReceipt() as a condition.
 */
#include "shop/store/store_native_product.h"

#include "engine/device/store.h"

namespace quarrytide {

std::string StoreNativeProduct::storeProductId() const
{
    return product ? product->id : "";
}

std::string StoreNativeProduct::transactionID() const
{
    return product ? product->transactionId : "";
}

std::string StoreNativeProduct::payload() const
{
    return product ? product->payload : "";
}

std::optional<std::string> StoreNativeProduct::getReceipt() const
{
    if (!product || product->receipt.empty()) return {};
    return product->receipt;
}

}
