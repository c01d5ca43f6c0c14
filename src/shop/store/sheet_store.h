#pragma once

#include "engine/device/store.h"

namespace quarrytide {

// The store of the game's window. Before each purchase it shows a sheet with the product and its price, above all
// scenes and their busy signs. It charges nothing, and says so.
class SheetStore final : public Store {
protected:
    Task<std::optional<PurchaseFailure>> askPlayer(Own<StoreProduct> product) override;
};

}
