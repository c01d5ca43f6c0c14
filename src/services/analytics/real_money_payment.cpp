/*
 * Picks the transaction number of a purchase and writes its details into event parameters.
 */
#include "services/analytics/real_money_payment.h"

#include "engine/core/text.h"

namespace quarrytide {

std::string RealMoneyPayment::anyTransactionId() const
{
    return utf16Part(storeTransactionId.empty() ? transactionId : storeTransactionId, 0, 60);
}

void RealMoneyPayment::appendTo(StatisticsParameters& parameters) const
{
    parameters.setString("productId", productId);
    parameters.setString("category", category);
    // Without a price the name is left out altogether, not set to an empty text.
    if (price) parameters.setString("price", price->fullText());
}

}
