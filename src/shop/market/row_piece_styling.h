#pragma once

#include "economy/records/currencies.h"

namespace quarrytide {

// The looks of a row in a shop. Each has a button of its own.
enum class RowPieceStyles { Coins = 0, Crystals = 1, Ads = 2, RealMoney = 3, Unavailable = 4, LockedByLevel = 5 };

struct RowPieceStyling {
    // Real money gives Unavailable too: the rows that sell for it choose their look themselves.
    static constexpr RowPieceStyles getProperStyle(PaymentCurrency currency)
    {
        switch (currency) {
        case PaymentCurrency::Coins:
            return RowPieceStyles::Coins;
        case PaymentCurrency::Crystals:
            return RowPieceStyles::Crystals;
        case PaymentCurrency::Ads:
            return RowPieceStyles::Ads;
        default:
            return RowPieceStyles::Unavailable;
        }
    }
};

}
