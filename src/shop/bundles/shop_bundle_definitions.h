#pragma once

#include "engine/core/object.h"

#include <string>
#include <vector>

namespace quarrytide {

class ShopBundleOffer;

// The five bundles of each world, from the smallest to the largest. Their contents come from the price list.
struct ShopBundleDefinitions {
    static std::vector<Own<ShopBundleOffer>> getBundles(const std::string& tableId);
    static std::vector<std::string> productIds(const std::string& tableId);
};

}
