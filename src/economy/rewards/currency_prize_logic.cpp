/*
 * Breaks a reward into a flat list of prizes and holds the per-currency rules for showing them.
 * getCurrencyPrizes reads coins and crystals from their own fields and the other currencies
 * through getBenefitAmount, then adds the items. The remaining methods are stateless lookups that
 * CurrencyPrizeViewer uses to format an amount, split it into pieces and pick where it flies.
 */
#include "economy/rewards/currency_prize_logic.h"

#include "board/view/i_scene_prize_destinations.h"
#include "economy/records/transaction_benefit.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "world/feedback/fly_params.h"
#include "world/feedback/i_consumable_prize_destination.h"

#include <algorithm>

namespace quarrytide {

std::vector<CurrencyPrizeInfo> CurrencyPrizeLogic::getCurrencyPrizes(const TransactionBenefit& benefit)
{
    using enum PaymentCurrency;
    std::vector<CurrencyPrizeInfo> prizes;
    // Amounts of zero or less are left out: a reward of 300 coins, 0 crystals and one energy entry
    // of 10 gives two prizes, coins and then energy.
    for (const PaymentCurrency currency : {Experience, Crystals, Coins, Energy, TemporaryWorker, UnlimitedEnergy})
        if (const int64_t amount = getAmount(currency, benefit); amount > 0) prizes.push_back({amount, currency, {}});
    // Each entry becomes a prize with its own copy of the benefit, so the list doesn't depend on
    // the reward staying alive.
    for (const MergeItemBenefit& item : benefit.mergeItems)
        if (item.amount > 0) prizes.push_back({item.amount, Item, make<MergeItemBenefit>(item)});
    return prizes;
}

int64_t CurrencyPrizeLogic::getAmount(PaymentCurrency currency, const TransactionBenefit& benefit)
{
    switch (currency) {
    case PaymentCurrency::Coins:
        return benefit.coins;
    case PaymentCurrency::Crystals:
        return benefit.crystals;
    case PaymentCurrency::Energy:
        return getBenefitAmount(benefit, EntityType::Energy);
    case PaymentCurrency::Experience:
        return getBenefitAmount(benefit, EntityType::Experience);
    case PaymentCurrency::TemporaryWorker:
        return getBenefitAmount(benefit, EntityType::TemporaryWorker);
    case PaymentCurrency::UnlimitedEnergy:
        return getBenefitAmount(benefit, EntityType::UnlimitedEnergy);
    default:
        logError("CurrencyPrizeLogic does not support " + enumName(currency));
        return 0;
    }
}

int64_t CurrencyPrizeLogic::getBenefitAmount(const TransactionBenefit& benefit, EntityType type)
{
    // A missing type counts as 0, which getCurrencyPrizes then leaves out. With two energy entries
    // of 10 and 20 the answer is 10, not 30.
    const auto found = std::ranges::find(benefit.additionalBenefits, type, &AdditionalBenefit::entityType);
    return found == benefit.additionalBenefits.end() ? 0 : found->amount;
}

CurrencyAmountType CurrencyPrizeLogic::getAmountType(PaymentCurrency currency)
{
    const bool isTime = currency == PaymentCurrency::TemporaryWorker || currency == PaymentCurrency::UnlimitedEnergy;
    return isTime ? CurrencyAmountType::Time : CurrencyAmountType::Amount;
}

int CurrencyPrizeLogic::getCurrencyPerFlyingPiece(PaymentCurrency currency)
{
    switch (currency) {
    case PaymentCurrency::Coins:
        return 100;
    case PaymentCurrency::Crystals:
        return 20;
    case PaymentCurrency::Energy:
        return 5;
    case PaymentCurrency::Experience:
        return 25;
    // Timed currencies land here too. Their amount is already cut to five-minute units by
    // CurrencyPrizeViewer::getFlyAmount, so half an hour counts as 6 units of one each.
    default:
        return 1;
    }
}

Ref<IConsumablePrizeDestination> CurrencyPrizeLogic::getDefaultDestination(
    Ref<IScenePrizeDestinations> scenePrize, PaymentCurrency currency)
{
    if (!scenePrize) return {};
    switch (currency) {
    case PaymentCurrency::Coins:
        return scenePrize->coins();
    case PaymentCurrency::Crystals:
        return scenePrize->crystals();
    case PaymentCurrency::Energy:
    case PaymentCurrency::UnlimitedEnergy:
        return scenePrize->energy();
    case PaymentCurrency::Experience:
        return scenePrize->experience();
    case PaymentCurrency::TemporaryWorker:
        return scenePrize->workers();
    case PaymentCurrency::Item:
        return scenePrize->objectDelivery();
    case PaymentCurrency::Ingredient:
        return scenePrize->orders();
    // CurrencyPrizesViewer::addIcon gives this currency to items of another table.
    case PaymentCurrency::TravelItem:
        return scenePrize->travelItem();
    default:
        logError("No fly destination for " + enumName(currency));
        return {};
    }
}

}
