#pragma once

#include "backend/records/player.h"

namespace quarrytide {

// Keeps the piggy bank out of tests that are about something else.
struct NoPiggyBank {
    // The last bank has just been bought, so the next one is three days away.
    static void putOff(ApiPlayer& player)
    {
        PlayerPiggyEvent& last = *player.ongoingEvents->piggyEvent;
        last.piggyStart = last.piggyBuyout = BackendTime::createFromBackendTime(BackendTime::Now().timestamp);
        last.isLastChanceShowed = true;
    }
};

}
