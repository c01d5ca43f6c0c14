#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// What the record of every kind of tournament holds.
struct ITournament : JSONSupport {
    Guid id;
    bool isMatchingDone = false; // The tournament was started against its opponents.
    BackendTime startTime; // Buying additional time moves it to the moment of the purchase.
    BackendTime lastLeaderboardUpdate;
    bool isFinished = false; // The prize was handled.
    bool isAdditionalTimeAdded = false;

    virtual int score() const = 0;
    virtual BackendTime chargeTimeEnd() const = 0; // A tournament charges for a while before points count.
};

}
