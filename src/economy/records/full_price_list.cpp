/*
 * Reads the price list from JSON into maps by product id and looks up what a purchase gives. Inner
 * products and payments share one reader that filters bad entries, while subscriptions are read as
 * a plain list. Extra benefits hang below their payment product and are found through it.
 */
#include "economy/records/full_price_list.h"

#include "engine/core/log.h"

namespace quarrytide {

namespace {
template <class T>
OrderedMap<std::string, T> readProducts(const JSONArray& array)
{
    OrderedMap<std::string, T> products;
    for (int i = 0; array && i < array.Count(); ++i) {
        const JSONObject json = array.getObject(i);
        T product;
        // An entry that isn't an object leaves the product empty, so the check for a missing id
        // below rejects it too.
        if (json) product.fromJSON(json);
        if (product.productId.empty() || products.contains(product.productId)) {
            logError("wrong purchase");
            continue;
        }
        products.set(product.productId, std::move(product));
    }
    return products;
}
}

std::string PaymentProductId::ToString() const
{
    // Product p1 with child c2 gives p1:c2; a missing or empty child gives just p1.
    return childProductId.value_or("").empty() ? productId : productId + ':' + *childProductId;
}

void Purchase::fromJSON(const JSONObject& json)
{
    Fields f = Fields::reading(json);
    f("benefit", benefit);
    f("productId", productId);
    f("dollarPrice", dollarPrice);
    extraBenefits = {};
    for (ExtraBenefit& child : JSONArray::read<ExtraBenefit>(json.getArray("extraBenefits"))) {
        // The child's JSON doesn't name its parent, so the id read above is copied in for
        // fullProductId.
        child.parentProductId = productId;
        extraBenefits.set(child.productId, child);
    }
}

void FullPriceList::fromJSON(const JSONObject& json)
{
    idsToInnerPurchases = readProducts<InnerProduct>(json.getArray("innerProducts"));
    idsToPaymentPurchases = readProducts<Purchase>(json.getArray("payments"));
    subscriptions = JSONArray::read<RealMoneySubscription>(json.getArray("subscriptions"));
}

const TransactionBenefit* FullPriceList::getPurchaseBenefit(const PaymentProductId& id) const
{
    const Purchase* product = getProductById(id.productId);
    // Without a child id the product's own benefit counts. An unknown child doesn't fall back to
    // it.
    if (!product || !id.childProductId) return product ? &product->benefit : nullptr;
    const ExtraBenefit* child = product->getChildProduct(*id.childProductId);
    return child ? &child->benefit : nullptr;
}

}
