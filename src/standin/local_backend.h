#pragma once

#include "standin/event_log.h"
#include "standin/player_store.h"
#include "standin/settings.h"

#include <atomic>
#include <functional>
#include <mutex>

namespace quarrytide {

// The backend without its wires: a request's text goes in, the reply's text comes out. Each request is one
// transaction, stored before its answer is handed out, and a request that can't be answered changes nothing. Any thread
// may ask; requests are carried out one at a time.
class LocalBackend {
public:
    using Now = std::function<int64_t()>; // milliseconds since 1970, from any thread
    using OnStoreFailure = std::function<void(std::string message)>; // Called on the thread that asked.

    LocalBackend(StandInSettings settings, const std::string& dataFolder, Now now, OnStoreFailure onStoreFailure);

    std::string answer(const std::string& route, const std::string& token, const std::string& request);
    std::string success(const JSONObject& data) const;
    std::string refusal(const std::string& message, bool needsLogIn = false) const;

    // The store reports a completed purchase or subscription of a player, named by his log-in or his id. Whichever
    // comes first, this or the game's own confirmation, pays the reward. False when the player is unknown, or was
    // damaged and has gone back: the store has to report it again.
    bool completePurchase(const std::string& user, const std::string& productId, const std::string& transaction);

    // The device on which somebody has played last, by its user id.
    std::optional<std::string> newestDevice();

    // For tests and for looking.
    EventLog events;
    JSONObject player(const std::string& user); // a copy; none when there is no such player
    void addPlayer(const std::string& device); // A new one, unless the device has a player already.
    // With a new progress, what the game has played before and not delivered yet is dropped.
    bool setPlayer(const std::string& user, const JSONObject& record, bool isNewProgress = false);
    // Replaces the settings "priceList", "remoteConfig", "newPlayer" or "oldestVersion" from the next log-in on.
    void configure(const JSONObject& changes);
    void shiftClock(int64_t milliseconds) { clockShift = milliseconds; }

private:
    std::string carryOut(const std::string& route, const std::string& token, const std::string& request);
    void reopenStore();
    void reportFailure(const StoreFailure& failure);
    std::optional<StoredPlayer> find(const std::string& user);
    int64_t time() const { return now() + clockShift; }

    std::mutex lock; // for the store and the settings
    StandInSettings settings;
    Now now;
    OnStoreFailure onStoreFailure;
    std::atomic<int64_t> clockShift{0};
    PlayerStore store;
};

}
