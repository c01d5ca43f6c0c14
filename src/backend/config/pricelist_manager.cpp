/*
 * Looks up prices by id. An unknown id gives 0, so the result alone can't tell a missing product
 * from one priced at 0.
 */
#include "backend/config/pricelist_manager.h"

namespace quarrytide {

int PricelistManager::getDollarPrice(const std::string& purchaseId) const
{
    const Purchase* product = getProductById(purchaseId);
    return product ? product->dollarPrice : 0;
}

int PricelistManager::getCrystalsPrice(const std::string& innerProductId) const
{
    const InnerProduct* product = priceList.getInnerPurchaseById(innerProductId);
    return product ? product->crystalsPrice : 0;
}

}
