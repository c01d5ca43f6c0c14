#pragma once

#include "engine/core/object.h"
#include "engine/core/ordered_map.h"

#include <functional>
#include <string>

namespace quarrytide {

class BaseSaleInfo;

struct RegisteredSale {
    std::function<Own<BaseSaleInfo>()> factory; // Each call makes a new description.
    bool startsByItself = false; // Otherwise a feature starts it, through SalesRoute.
};

// All sales of the game, by their id, in the order in which they are tried.
OrderedMap<std::string, RegisteredSale> saleRegistry();

}
