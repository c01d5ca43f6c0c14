/*
 * Carries a tournament's prize as a pending action: the gift is fixed when the action is made, and
 * updatePlayer() credits it.
 */
#pragma once

#include "backend/records/pending_action.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

// Gives the prize of a tournament.
struct WeekendTournamentRewardAction : PendingActionOf<"economics.weekend-tournament.get-reward"> {
    TransactionBenefit gift;

    explicit WeekendTournamentRewardAction(TransactionBenefit gift)
        : gift(std::move(gift))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(Player& player) override;
};

}
