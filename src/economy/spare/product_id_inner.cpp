/*
 * Builds the coin products from the price list in the order of the ids below, and keeps them for
 * later calls.
 */
#include "economy/spare/product_id_inner.h"

#include "backend/config/pricelist_manager.h"

namespace quarrytide {

const std::vector<InnerProduct>& ProductId_Inner::getCoinsPurchases()
{
    static PerRun<std::vector<InnerProduct>> products{&createInnerCoinsProducts};
    return *products;
}

std::vector<InnerProduct> ProductId_Inner::createInnerCoinsProducts()
{
    const PricelistManager& prices = PricelistManager::Instance();
    std::vector<InnerProduct> products;
    for (const std::string id : {"crystals2coins_1", "crystals2coins_5", "crystals2coins_10", "crystals2coins_20",
             "crystals2coins_40", "crystals2coins_100"}) {
        const InnerProduct* listed = prices.priceList.getInnerPurchaseById(id);
        // One id without an entry stops the whole build, so callers never get a partial list.
        if (!listed) throw std::runtime_error("The price list has no product " + id);
        InnerProduct& product = products.emplace_back();
        product.productId = id;
        // The bundle comes from the listed entry, but the price is asked of the manager. No coins
        // price is copied.
        product.benefit = listed->benefit;
        product.crystalsPrice = prices.getCrystalsPrice(id);
    }
    return products;
}

}
