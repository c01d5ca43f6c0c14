#pragma once

#include "backend/records/player.h"
#include "runtime/app/manager.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class PromoGames;

using SignalPlayer = Signal<Own<Player>>;

// Holds the player record. It is none until the first authentication; from then on each answer of the backend replaces
// it, and pending actions change it in place and have it published again.
class Api : public Singleton<Api> {
public:
    static constexpr double SHORT_TIMEOUT = 8; // The time-out, in seconds, of a delivery that the player waits for.
    static constexpr double BACKGROUND_ACTION_TIMEOUT = 120;

    BehaviorSubjectRepeat<Own<Player>> playerUpdate;
    SignalPlayer signalPlayerUpdated;

    static void relogin(); // Drops this holder. It lets go of its record, although it lives on itself.
    const Own<Player>& currentPlayer() const { return playerUpdate.value(); }
    void setPlayerFromBackend(const Own<Player>& player);
    void notifyPlayerUpdated(); // Publishes the record again after an action has changed it in place.

    static PromoGames& promoGames(); // Starts empty. The game doesn't show it, so it stands in social/spare/.
};

}
