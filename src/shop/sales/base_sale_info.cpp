/*
 * Answers what a sale contains by looking up its gift in the price list. The amounts and the items
 * go through getGift(), which by default needs the product chosen for currentTableId, so before a
 * world and its product are set they come out as 0 or empty. Nothing is cached here, and each
 * question looks the gift up again.
 */
#include "shop/sales/base_sale_info.h"

#include "backend/config/pricelist_manager.h"
#include "shop/payments/payments_manager.h"
#include "shop/sales/sale_manager.h"

#include <algorithm>

namespace quarrytide {

float BaseSaleInfo::averageCheck()
{
    return PaymentsManager::Instance().getAverageCheck();
}

std::optional<PaymentProductId> BaseSaleInfo::getCurrentTablePaymentProductId() const
{
    const PaymentProductId* product = currentTableId.empty() ? nullptr : currentProductId.get(currentTableId);
    if (!product) return {};
    return *product;
}

// Null when there is no product id or the price list doesn't know the product. Otherwise the
// pointer leads into the price list's record, which this class doesn't own.
const TransactionBenefit* BaseSaleInfo::getGift()
{
    const auto id = getPurchaseId();
    const Purchase* purchase = id ? PricelistManager::Instance().getProductById(id->productId) : nullptr;
    if (!purchase) return nullptr;
    const ExtraBenefit* child = id->childProductId ? purchase->getChildProduct(*id->childProductId) : nullptr;
    return child ? &child->benefit : &purchase->benefit;
}

int BaseSaleInfo::getCrystalAmount()
{
    const TransactionBenefit* gift = getGift();
    return gift ? gift->crystals : 0;
}

int BaseSaleInfo::getBanknotesAmount()
{
    const TransactionBenefit* gift = getGift();
    return gift ? gift->coins : 0;
}

int BaseSaleInfo::getEntityTypeAmount(EntityType type)
{
    const TransactionBenefit* gift = getGift();
    if (!gift) return 0;
    // Only the first entry of the type counts; several are not added up.
    const auto found = std::ranges::find(gift->additionalBenefits, type, &AdditionalBenefit::entityType);
    return found == gift->additionalBenefits.end() ? 0 : found->amount;
}

std::optional<MergeItemBenefit> BaseSaleInfo::getSecondItem()
{
    const TransactionBenefit* gift = getGift();
    if (!gift || gift->mergeItems.empty()) return {};
    return gift->mergeItems.back();
}

int BaseSaleInfo::getFirstItemAmount()
{
    // Asks the virtual getFirstItem(), so a sale that overrides the item gets the matching amount.
    const auto item = getFirstItem();
    return item ? item->amount : 0;
}

int BaseSaleInfo::getSecondItemAmount()
{
    const auto item = getSecondItem();
    return item ? item->amount : 0;
}

BackendTime BaseSaleInfo::getFixedEndTime() const
{
    return SaleManager::BasicFixedEndTime;
}

void BaseSaleInfo::onSaleFinish()
{
    SaleManager::Instance().setSaleFinishedTime(BackendTime::Now(), getSaleId());
}

}
