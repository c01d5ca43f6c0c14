/*
 * Prices the offers of the shops, and reads and changes the amount that an offer is about.
 * mainContent decides which part of the bundle getAmount, setAmount and getFirstPurchaseItem look
 * at. Prices in coins or crystals come from the rarity of an item, while a real price comes from
 * the store product that sellForRealMoney attaches.
 */
#include "shop/market/in_game_purchase.h"

#include "backend/config/pricelist_manager.h"
#include "board/model/merge_item.h"
#include "economy/rewards/crystals_manager.h"
#include "shop/market/purchase_helpers.h"
#include "shop/payments/product_id.h"
#include "shop/store/currency_format.h"

#include <algorithm>

namespace quarrytide {

TransactionBenefit InGamePurchase::itemBundle(const MergeItemQuantity& quantity, const std::string& tableId)
{
    TransactionBenefit bundle;
    // The entry carries the table's id along, so the bundle itself knows where its item belongs.
    bundle.mergeItems.emplace_back(quantity.mergeItemSerializationId, quantity.amount, tableId);
    return bundle;
}

void InGamePurchase::sellForRealMoney(PurchaseMainContent content, const PaymentProductId& product)
{
    paymentCurrency = PaymentCurrency::RealMoney;
    mainContent = content;
    productId = product.childProductId.value_or("");
    const TransactionBenefit* bundle = PricelistManager::Instance().getPurchaseBenefit(product);
    // By now the currency, content and key are set. The bundle and the store product stay as they
    // were, so a new offer has an empty getPrice.
    if (!bundle) return;
    benefit = *bundle;
    realMoneyProduct = ProductId::getInAppProduct(product.productId);
}

// ---- Prices -------------------------------------------------------------------------------------------------------

int InGamePurchase::getPriceForItem(PaymentCurrency currency, const MergeItemQuantity& quantity)
{
    const ItemRef item = quantity.item();
    if (!item) return 0;
    // A rarity of 2.4 and an amount of 3 make 7.2, which is 7 crystals. Coins are worked out from
    // the unrounded 7.2, so that the crystal rounding doesn't distort them. Real money gets 0.
    const float crystals = item->rarity * static_cast<float>(quantity.amount);
    if (currency == PaymentCurrency::Crystals) return roundToInt(crystals);
    return currency == PaymentCurrency::Coins ? CrystalsManager::getCoinsAmountFromCrystals(crystals) : 0;
}

void InGamePurchase::beautifyPrice()
{
    // A price of 13 becomes 15.
    if (price != 0) price = PurchaseHelpers::roundToNearest(static_cast<float>(price), 5);
}

std::string InGamePurchase::getPrice() const
{
    return realMoneyProduct ? CurrencyFormat::format(realMoneyProduct->price) : "";
}

// ---- The main content ---------------------------------------------------------------------------------------------

int InGamePurchase::getAmount() const
{
    // It stays 0 for Bundle and DailyDeal, which have no single amount. Items and energy are
    // summed over their entries, so 2 and 3 give 5.
    int amount = 0;
    if (mainContent == PurchaseMainContent::Coins) amount = benefit.coins;
    if (mainContent == PurchaseMainContent::Items)
        for (const MergeItemBenefit& entry : benefit.mergeItems) amount += entry.amount;
    if (mainContent == PurchaseMainContent::Energy)
        for (const AdditionalBenefit& entry : benefit.additionalBenefits)
            if (entry.isCorrectType(EntityType::Energy)) amount += entry.amount;
    return amount;
}

void InGamePurchase::setAmount(int newAmount)
{
    if (mainContent == PurchaseMainContent::Coins) benefit.coins = newAmount;
    // Just the first entry changes, so getAmount returns newAmount when the bundle has one entry.
    // An empty bundle is left alone, because front needs an element.
    if (mainContent == PurchaseMainContent::Items && !benefit.mergeItems.empty())
        benefit.mergeItems.front().amount = newAmount;
    if (mainContent == PurchaseMainContent::Energy) {
        auto& entries = benefit.additionalBenefits;
        // This finds the first energy entry. Without one nothing changes, and no entry is added.
        const auto energy = std::ranges::find(entries, EntityType::Energy, &AdditionalBenefit::entityType);
        if (energy != entries.end()) energy->amount = newAmount;
    }
}

ItemRef InGamePurchase::getFirstPurchaseItem() const
{
    // The content is checked as well, so an offer about coins gives no item even if its bundle
    // holds some.
    if (mainContent != PurchaseMainContent::Items || benefit.mergeItems.empty()) return {};
    return benefit.mergeItems.front().item();
}

}
