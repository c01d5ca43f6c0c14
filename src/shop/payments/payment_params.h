#pragma once

#include "economy/records/currencies.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

// What a caller says about one purchase for real money.
struct PaymentParams {
    RefererCategory referer = RefererCategory::Unknown; // Where it was made, for analytics.
    std::string refererId; // The sale or offer there.
    std::optional<std::string> extraId; // The child product of the price point.
    std::optional<TransactionBenefit> fixedBenefit; // It replaces the price list's bundle.

    PaymentParams() = default;
    PaymentParams(RefererCategory referer, std::string refererId)
        : referer(referer)
        , refererId(std::move(refererId))
    {
    }
    PaymentParams(RefererCategory referer, TransactionBenefit fixedBenefit, std::string refererId)
        : referer(referer)
        , refererId(std::move(refererId))
        , fixedBenefit(std::move(fixedBenefit))
    {
    }
};

}
