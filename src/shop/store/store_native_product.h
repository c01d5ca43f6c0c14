#pragma once

#include "engine/core/object.h"

#include <optional>
#include <string>

namespace quarrytide {

struct StoreProduct;

// The store's own record of a product or a subscription. It is empty until the store is ready, and answers empty texts
// then.
class StoreNativeProduct {
public:
    StoreNativeProduct() = default;
    explicit StoreNativeProduct(Own<StoreProduct> product)
        : product(std::move(product))
    {
    }

    explicit operator bool() const { return static_cast<bool>(product); }
    const Own<StoreProduct>& getUnderlyingProduct() const { return product; }

    std::string storeProductId() const;
    std::string transactionID() const; // The store's id of the last purchase.
    std::string payload() const; // The backend's payment that the last purchase was made for.
    std::optional<std::string> getReceipt() const; // None unless the store holds a purchase.

private:
    Own<StoreProduct> product;
};

}
