#pragma once

#include "standin/actions.h"
#include "standin/event_log.h"
#include "standin/player_store.h"
#include "standin/settings.h"

namespace quarrytide {

// Why a request is answered with "success" false.
struct Refusal : std::runtime_error {
    using std::runtime_error::runtime_error;
};
struct NotLoggedIn : Refusal {
    NotLoggedIn()
        : Refusal("Log in first")
    {
    }
};

struct Credential {
    std::string provider;
    std::string user;
};

// One request being carried out: who asks, when, and all that it may read and change.
class Visit final : public ActionDesk {
public:
    PlayerStore& store;
    const StandInSettings& settings;
    EventLog& log;
    const int64_t machineTime;
    int64_t now; // The player's time. It never runs back, whatever the machine's clock does.
    StoredPlayer player; // the caller; without an id until the request has named one

    Visit(PlayerStore& store, const StandInSettings& settings, EventLog& log, int64_t machineTime)
        : store(store)
        , settings(settings)
        , log(log)
        , machineTime(machineTime)
        , now(machineTime)
    {
    }

    void enter(const std::string& id); // refuses an unknown player
    StoredLink enter(const Credential& device); // a new installation gets a new player
    void save();
    void moveSubscriptions(); // to the ends that they have by the clock as it is set now

    // Each credential proves itself with the hash of its user and our salt.
    Credential checked(const JSONObject& credential) const;
    Credential checkedDevice(const JSONObject& information) const;

    // Makes the changes that the game reports, each once, in their order. Those from before a time stay out.
    void apply(const JSONArray& parcels, int64_t since);

    // The store's word that a purchase is through. Whichever comes first, this or the game's own, pays the player.
    void completePurchase(const std::string& productId, const std::string& transaction);
    void confirmPayment(const JSONObject& player, const std::string& transaction) override;
    void closeRequest(const std::string& request) override;

private:
    void apply(const JSONObject& parcel, int64_t since);
    void addEarlierSubscriptions();
};

// A brand-new player, not counted in yet.
JSONObject newRecord(const std::string& id, const std::string& displayId, int64_t now, const NewPlayerSettings& start);

void beginAnew(Visit& visit); // The player keeps his ids, and what was bought for a time goes on.

// ---- The routes. Each takes the request's entity and gives the answer's. ------------------------------------------

JSONObject authenticate(Visit& visit, const JSONObject& request);
JSONObject mergeProfile(Visit& visit, const JSONObject& request);
JSONObject exchangeToken(Visit& visit, const JSONObject& request);
JSONObject updateMe(Visit& visit, const JSONObject& request);
JSONObject resetProgress(Visit& visit, const JSONObject& request);
JSONObject createPayment(Visit& visit, const JSONObject& request);
JSONObject getFriends(Visit& visit, const JSONObject& request);
JSONObject getRequests(Visit& visit, const JSONObject& request);
JSONObject sendRequests(Visit& visit, const JSONObject& request);
JSONObject confirmFriendRequest(Visit& visit, const JSONObject& request);
JSONObject confirmRequests(Visit& visit, const JSONObject& request);
JSONObject deleteFriend(Visit& visit, const JSONObject& request);
JSONObject getOpponents(Visit& visit, const JSONObject& request);

}
