#pragma once

#include "economy/records/currencies.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

struct InAppProduct;
struct PaymentProductId;

// The part of its bundle that an offer is about.
enum class PurchaseMainContent { Coins = 0, Energy = 1, Items = 2, Bundle = 3, DailyDeal = 4 };

// What one row of a shop sells: a bundle for a price. The shops make their offers anew whenever they list them.
class InGamePurchase {
public:
    virtual ~InGamePurchase() = default;

    PaymentCurrency paymentCurrency = PaymentCurrency::Coins;
    PurchaseMainContent mainContent = PurchaseMainContent::Coins;
    int price = 0; // In coins or crystals.
    std::string productId; // The key under which purchases of the offer are counted.
    TransactionBenefit benefit;
    Own<InAppProduct> realMoneyProduct; // None unless the offer can be bought for real money.

    template <class T>
    static Own<T> createCoinsPurchase(PaymentCurrency currency, const std::string& productId, int price, int coins)
    {
        return create<T>(
            currency, PurchaseMainContent::Coins, productId, price, TransactionBenefit::coinsBenefit(coins));
    }
    template <class T>
    static Own<T> createMainEnergyPurchase(
        PaymentCurrency currency, const std::string& tableId, const std::string& productId, int price, int amount)
    {
        return create<T>(currency, PurchaseMainContent::Energy, productId, price,
            TransactionBenefit::energyBenefit(amount, tableId));
    }
    template <class T>
    static Own<T> createMainItemPurchase(PaymentCurrency currency, const std::string& tableId,
        const std::string& productId, const MergeItemQuantity& quantity)
    {
        return create<T>(currency, PurchaseMainContent::Items, productId, getPriceForItem(currency, quantity),
            itemBundle(quantity, tableId));
    }
    // The copy has neither the store's product nor the offer's limits.
    template <class T>
    Own<T> copy() const
    {
        return create<T>(paymentCurrency, mainContent, productId, price, benefit.clone());
    }

    static int getPriceForItem(PaymentCurrency currency, const MergeItemQuantity& quantity); // It follows the rarity.
    void beautifyPrice(); // Rounds to steps of 5. What is free stays free.

    int getAmount() const; // The amount of the main content.
    void setAmount(int newAmount);
    ItemRef getFirstPurchaseItem() const; // None unless the offer is about items.

    // The price in the player's real currency, as a button shows it. It is empty without a store product.
    std::string getPrice() const;
    virtual bool isMarketOffer() const { return false; }

protected:
    // Sells the price list's bundle of a child product. When the list lacks it, the offer gets no store product.
    void sellForRealMoney(PurchaseMainContent content, const PaymentProductId& product);

private:
    template <class T>
    static Own<T> create(PaymentCurrency currency, PurchaseMainContent content, const std::string& productId, int price,
        TransactionBenefit benefit)
    {
        const auto offer = make<T>();
        offer->paymentCurrency = currency;
        offer->mainContent = content;
        offer->productId = productId;
        offer->price = price;
        offer->benefit = std::move(benefit);
        return offer;
    }
    static TransactionBenefit itemBundle(const MergeItemQuantity& quantity, const std::string& tableId);
};

}
