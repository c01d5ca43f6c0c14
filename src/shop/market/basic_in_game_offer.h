#pragma once

#include "shop/market/limited_offer.h"

namespace quarrytide {

// The base of a kind of offers, T, whose limits can be set in a chain:
//
//     const auto offer = InGamePurchase::createCoinsPurchase<MarketOffer>(PaymentCurrency::Crystals, id, 15, 125);
//     offer->setDefaultQuantity(3).setRequiredLevel(5);
template <class T>
class BasicInGameOffer : public LimitedOffer {
public:
    T& setDefaultQuantity(int quantity)
    {
        defaultQuantity = quantity;
        return static_cast<T&>(*this);
    }
    T& setRequiredLevel(int level)
    {
        unlocksAtLevel = level;
        return static_cast<T&>(*this);
    }
    T& setCooldown(int64_t milliseconds)
    {
        offerCooldown = milliseconds;
        return static_cast<T&>(*this);
    }
};

}
