/*
 * Builds the payment record for analytics from the product's id and current price.
 */
#include "shop/store/i_purchasable_product.h"

#include "services/analytics/real_money_payment.h"

namespace quarrytide {

PaidProduct IPurchasableProduct::forAnalytics(std::string storeTransactionId) const
{
    return {id, price, std::move(storeTransactionId)};
}

}
