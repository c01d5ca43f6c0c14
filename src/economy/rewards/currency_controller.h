#pragma once

#include "economy/records/currencies.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class IEnergyController;
class IExperienceController;

// Finds the subject that counts a currency. Each lookup answers none for a currency that it doesn't cover.
struct CurrencyController {
    using Amount = std::optional<IBehaviorSubjectReadonly<int>>;

    static Amount getPaymentCurrencyManager(PaymentCurrency currencyType); // Covers coins and crystals.
    static Amount getPaymentExperienceCurrencyManager(
        PaymentCurrency currencyType, const IExperienceController& experienceController);
    static ISubject<int> getEnergyUseSubject(const IEnergyController& energyController);
    static std::optional<ISubject<int>> getPurchaseFromMarket(PaymentCurrency currencyType);
};

}
