#pragma once

#include "economy/records/inner_product.h"
#include "shop/records/real_money_subscription.h"

namespace quarrytide {

// A price point of the store, or a variation of it that gives other things.
struct PaymentProductId {
    std::string productId;
    std::optional<std::string> childProductId = {};

    std::string ToString() const;
    friend bool operator==(const PaymentProductId&, const PaymentProductId&) = default;
};

struct ExtraBenefit : JSONSupport {
    TransactionBenefit benefit;
    std::string productId; // the child's own
    std::string parentProductId;

    std::string fullProductId() const { return parentProductId + '.' + productId; }
    void fields(Fields& f) override
    {
        f("benefit", benefit);
        f("productId", productId);
    }
};

// A product for real money.
struct Purchase : JSONSupport {
    TransactionBenefit benefit;
    std::string productId;
    int dollarPrice = 0;
    OrderedMap<std::string, ExtraBenefit> extraBenefits; // by child id

    void fromJSON(const JSONObject& json) override;
    const std::string& fullProductId() const { return productId; }
    const ExtraBenefit* getChildProduct(const std::string& childId) const { return extraBenefits.get(childId); }
};

// Everything that the backend lets the game sell. Entries without an id, or with one that came before, are left out.
struct FullPriceList : JSONSupport {
    OrderedMap<std::string, InnerProduct> idsToInnerPurchases;
    OrderedMap<std::string, Purchase> idsToPaymentPurchases;
    std::vector<RealMoneySubscription> subscriptions;

    void fromJSON(const JSONObject& json) override;
    const Purchase* getProductById(const std::string& id) const { return idsToPaymentPurchases.get(id); }
    const Purchase* getPaymentPurchaseById(const std::string& id) const { return getProductById(id); }
    const InnerProduct* getInnerPurchaseById(const std::string& id) const { return idsToInnerPurchases.get(id); }
    // None for an unknown product or child.
    const TransactionBenefit* getPurchaseBenefit(const PaymentProductId& id) const;
    const TransactionBenefit* getPurchaseBenefit(
        const std::string& productId, const std::optional<std::string>& extraId) const
    {
        return getPurchaseBenefit({productId, extraId});
    }
};

}
