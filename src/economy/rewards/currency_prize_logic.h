#pragma once

#include "economy/records/currencies.h"
#include "engine/core/object.h"

#include <vector>

namespace quarrytide {

class IConsumablePrizeDestination;
class IScenePrizeDestinations;
struct MergeItemBenefit;
struct TransactionBenefit;
enum class CurrencyAmountType;
enum class EntityType;

// One prize of a reward, as a pop-up shows it.
struct CurrencyPrizeInfo {
    int64_t amount = 0; // A count, or a duration in milliseconds.
    PaymentCurrency currency = PaymentCurrency::Coins;
    Own<MergeItemBenefit> itemBenefit; // Only items have one.
};

// Which prizes a reward shows, and where and in how many pieces each flies.
struct CurrencyPrizeLogic {
    // In this order: experience, crystals, coins, energy, a worker, unlimited energy, and then the items.
    static std::vector<CurrencyPrizeInfo> getCurrencyPrizes(const TransactionBenefit& benefit);
    static int64_t getAmount(PaymentCurrency currency, const TransactionBenefit& benefit);
    static int64_t getBenefitAmount(const TransactionBenefit& benefit, EntityType type); // Only the first one counts.

    static CurrencyAmountType getAmountType(PaymentCurrency currency);
    static int getCurrencyPerFlyingPiece(PaymentCurrency currency);
    // None without a scene. A currency that has no destination is logged.
    static Ref<IConsumablePrizeDestination> getDefaultDestination(
        Ref<IScenePrizeDestinations> scenePrize, PaymentCurrency currency);
};

}
