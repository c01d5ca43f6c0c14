/*
 * Answers for a final place in the weekend tournament with the id or content of its prize.
 */
#pragma once

#include "events/tournament/i_tournament_rewards.h"

namespace quarrytide {

struct WeekendTournamentRewards final : ITournamentRewards {
    std::optional<std::string> getGiftIdByPlace(int place) const override;
    std::optional<TransactionBenefit> getGiftByPlace(const std::string& tableId, int place) const override;
};

}
