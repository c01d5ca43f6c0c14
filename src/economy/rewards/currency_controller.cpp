/*
 * Maps a currency to the live subject behind it, taken from the coins or crystals manager or from
 * a controller that the caller passes in. Balances are handed out read-only, so callers can watch
 * them but not change them.
 */
#include "economy/rewards/currency_controller.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"

namespace quarrytide {

CurrencyController::Amount CurrencyController::getPaymentCurrencyManager(PaymentCurrency currencyType)
{
    if (currencyType == PaymentCurrency::Crystals) return CrystalsManager::Instance().crystalsQuantity.getReadonly();
    if (currencyType == PaymentCurrency::Coins) return CoinsManager::Instance().coinsQuantity.getReadonly();
    // Energy, for one, ends here, so the caller must test the answer before using it.
    return {};
}

CurrencyController::Amount CurrencyController::getPaymentExperienceCurrencyManager(
    PaymentCurrency currencyType, const IExperienceController& experienceController)
{
    // Experience is counted by a controller, not by a singleton, so it has a lookup of its own.
    if (currencyType == PaymentCurrency::Experience) return experienceController.experience();
    return {};
}

ISubject<int> CurrencyController::getEnergyUseSubject(const IEnergyController& energyController)
{
    return energyController.onEnergyUsed();
}

std::optional<ISubject<int>> CurrencyController::getPurchaseFromMarket(PaymentCurrency currencyType)
{
    if (currencyType == PaymentCurrency::Crystals) return CrystalsManager::Instance().onMarketPurchase;
    if (currencyType == PaymentCurrency::Coins) return CoinsManager::Instance().onMarketPurchase;
    return {};
}

}
