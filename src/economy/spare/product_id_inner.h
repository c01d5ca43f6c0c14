#pragma once

#include "economy/records/inner_product.h"

namespace quarrytide {

// The in-game products that turn crystals into coins.
struct ProductId_Inner {
    // The list is built at the first call. That call throws when the price list lacks one of the products.
    static const std::vector<InnerProduct>& getCoinsPurchases();

private:
    static std::vector<InnerProduct> createInnerCoinsProducts();
};

}
