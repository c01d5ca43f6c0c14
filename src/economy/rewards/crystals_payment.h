#pragma once

#include "economy/records/currencies.h"
#include "economy/records/transaction_benefit.h"
#include "engine/core/task.h"

#include <functional>
#include <optional>

namespace quarrytide {

struct InGameEventInfo;

// The price of something that the game sells for crystals, and the way to pay it:
//
//     const CrystalsPayment price{5, {RefererCategory::FortuneWheel, "fortune_spin_crystals"}, event};
//     if (co_await CrystalsPayment::pay(price, [this] { return canSpin(); })) spin();
struct CrystalsPayment {
    int price = 0;
    PurchaseReferer referer; // Its id is that of the product.
    Own<InGameEventInfo> event;
    std::optional<TransactionBenefit> prize = {}; // Analytics hears of it. The caller hands it over.
    Own<InGameEventInfo> eventInShop = event; // Analytics puts what is bought in the crystals shop down to this one.

    // A player who is short is led to the crystals shop. Afterwards the offer is asked once more: nothing is taken, and
    // the answer is false, unless it still stands and the crystals suffice.
    static Task<bool> pay(CrystalsPayment payment, std::function<bool()> isStillOffered);
};

}
