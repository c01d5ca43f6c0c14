/*
 * Looks up the emoji constant that stands for a payment currency, so that code with just the enum
 * value can show the right sign.
 */
#include "shell/layouts/glyphs.h"

namespace quarrytide {

const char* Glyphs::of(PaymentCurrency currency)
{
    switch (currency) {
    case PaymentCurrency::Coins:
        return coins;
    case PaymentCurrency::Crystals:
        return crystals;
    case PaymentCurrency::Energy:
        return energy;
    case PaymentCurrency::Experience:
        return experience;
    case PaymentCurrency::Orders:
        return orders;
    case PaymentCurrency::TemporaryWorker:
        return temporaryWorker;
    case PaymentCurrency::UnlimitedEnergy:
        return unlimitedEnergy;
    case PaymentCurrency::Population:
        return population;
    case PaymentCurrency::Item:
        return parcel;
    case PaymentCurrency::Ingredient:
        return ingredients;
    case PaymentCurrency::Ads:
        return video;
    case PaymentCurrency::Worker:
        return workers;
    case PaymentCurrency::TravelItem: // and Tournament
        return travel;
    case PaymentCurrency::RealMoney:
        return money;
    }
    // A value outside the cases above ends here and gets the parcel, the same sign as Item, so
    // callers don't have to handle null.
    return parcel;
}

}
