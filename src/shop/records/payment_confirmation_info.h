#pragma once

#include "economy/records/transaction_benefit.h"

namespace quarrytide {

// Says whether a finished purchase is confirmed to the player with a result window, and what that window shows.
struct PaymentConfirmationInfo {
    enum class ConfirmationType { NoConfirm = 0, Confirm = 1 };

    ConfirmationType confirmationType = ConfirmationType::Confirm;
    std::optional<TransactionBenefit> transactionBenefit = {};
};

}
