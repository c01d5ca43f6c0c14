#pragma once

#include "backend/records/pending_action.h"
#include "economy/records/inner_product.h"

namespace quarrytide {

// Takes the price of a product and gives its bundle.
struct BuyInnerProductAction : PendingActionOf<"economics.transactions.buy-inner-product"> {
    InnerProduct product;

    explicit BuyInnerProductAction(InnerProduct product)
        : product(std::move(product))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(Player& player) override;
};

}
