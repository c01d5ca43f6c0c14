/*
 * Keeps the current price list and passes look-ups on to it. setNewPriceList replaces the list as
 * a whole; until then the look-ups run on an empty one.
 */
#pragma once

#include "economy/records/full_price_list.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// The price list of the last authentication.
class PricelistManager : public Manager<PricelistManager> {
public:
    FullPriceList priceList; // empty before the first one

    void init() override { }
    void setNewPriceList(FullPriceList newList) { priceList = std::move(newList); }
    const std::vector<RealMoneySubscription>& subscriptions() const { return priceList.subscriptions; }
    int getDollarPrice(const std::string& purchaseId) const; // 0 for an unknown product
    int getCrystalsPrice(const std::string& innerProductId) const;
    // Don't keep the pointer past the next setNewPriceList, which replaces the list it was found
    // in.
    const Purchase* getProductById(const std::string& id) const { return priceList.getProductById(id); }
    const TransactionBenefit* getPurchaseBenefit(const PaymentProductId& id) const
    {
        return priceList.getPurchaseBenefit(id);
    }
};

}
