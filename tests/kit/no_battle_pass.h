#pragma once

#include "backend/records/player.h"

namespace quarrytide {

// Keeps battle passes from interrupting tests that are about something else.
struct NoBattlePass {
    // A running pass of a kind that the game doesn't know shows nothing, and no other starts beside it. A player who
    // was described with a pass, even a finished one, is left alone.
    static void keepAway(ApiPlayer& player)
    {
        Own<BattlePassStatus>& status = player.ongoingEvents->battlePassEvent->activeBattlePass;
        if (status && !status->eventId.empty()) return;
        status = make<BattlePassStatus>();
        status->eventId = "kept-away";
        status->isActive = true;
    }
};

}
