#pragma once

#include "economy/records/energy_lottery_status.h"
#include "events/records/player_battle_pass.h"
#include "events/records/tournament_match.h"
#include "events/records/weekend_tournament.h"
#include "shop/records/player_daily_bonus.h"
#include "shop/records/player_piggy_event.h"
#include "shop/records/sale_history.h"

namespace quarrytide {

// The player's state in the live events and daily features.
struct PlayerOngoingEvents : JSONSupport {
    Own<EnergyLotteryStatus> lotteryStatus = make<EnergyLotteryStatus>();
    std::vector<Own<EnergyLotteryStatus>> lotteryStatuses; // One status for each board.
    Own<PlayerPiggyEvent> piggyEvent = make<PlayerPiggyEvent>();
    Own<PlayerDailyBonus> dailyBonus = make<PlayerDailyBonus>();
    Own<SaleHistory> salesHistory = make<SaleHistory>();
    Own<PlayerBattlePass> battlePassEvent = make<PlayerBattlePass>();
    std::vector<TournamentMatch> tournamentMatches;
    Own<WeekendTournament> weekendTournament = make<WeekendTournament>();

    bool hasDailyBonus = false; // a player without one gets the first spins tomorrow; see PlayerReader

    void fields(Fields& f) override;
};

}
