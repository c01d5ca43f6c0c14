#pragma once

#include "economy/records/transaction_benefit.h"

#include <optional>
#include <string>

namespace quarrytide {

// The prizes of a kind of tournament. Places count from 1, and one that wins nothing answers none.
struct ITournamentRewards {
    virtual ~ITournamentRewards() = default;
    virtual std::optional<std::string> getGiftIdByPlace(int place) const = 0; // The prize's name in the analytics.
    virtual std::optional<TransactionBenefit> getGiftByPlace(const std::string& tableId, int place) const = 0;
};

}
