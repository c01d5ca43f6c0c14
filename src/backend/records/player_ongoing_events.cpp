/*
 * Maps the state of the live events to and from JSON and, after reading, handles keys that the
 * text lacked.
 */
#include "backend/records/player_ongoing_events.h"

namespace quarrytide {

void PlayerOngoingEvents::fields(Fields& f)
{
    f("playerPiggyEvent", piggyEvent);
    f("lotteryStatus", lotteryStatus);
    f("lotteryStatuses", lotteryStatuses);
    f("dailyBonus", dailyBonus);
    f("salesHistory", salesHistory);
    f("tournamentMatches", tournamentMatches);
    f("weekendTournament", weekendTournament);
    f("battlePassEvent", battlePassEvent);
    if (!f.isReading()) return;
    // The bonus object exists either way, so only the key tells whether one was sent.
    hasDailyBonus = f.json().hasKey("dailyBonus");
    if (!f.json().hasKey("battlePassEvent")) battlePassEvent = make<PlayerBattlePass>(); // without any status
}

}
