#pragma once

#include "data/json/json.h"
#include "standin/safe_database.h"

#include <limits>
#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

struct StoredPlayer {
    std::string id;
    JSONObject record; // as the game reads it
    int64_t resetAt = 0; // parcels from before then belong to the progress that was given up
    int64_t updated = 0; // the newest time that he has used
    int64_t clockAhead = 0; // How far his time was ahead of the machine's clock then.
    std::string stored = {}; // the record's text in the file; empty makes the next save write in any case

    std::string nameOfProgress() const { return id + "." + std::to_string(resetAt); } // Each reset begins another one.
    void setResetTime(int64_t time)
    {
        resetAt = time;
        stored.clear();
    }
    void keepTime() { stored.clear(); } // The next save keeps his time, even if nothing else has changed.
};

struct StoredPayment {
    std::string player;
    JSONObject info;
    bool credited = false;
};

// When a player bought a subscription, on his clock and on the machine's.
struct StoredSubscription {
    std::string id;
    int64_t bought = 0, boughtByMachine = 0, duration = 0;
};

// Which player a log-in leads to. Parcels from before the link belong to the player that it led to then.
struct StoredLink {
    // The player's newest state was lost, so whatever the game had queued before its next log-in belongs to that one.
    static constexpr int64_t sinceDamage = std::numeric_limits<int64_t>::max();
    // Another player was chosen. Until its next log-in the game still plays the one before.
    static constexpr int64_t sinceChoice = sinceDamage - 1;
    // The game has logged in since the damage, but may have missed the answer that told it. What it sends counts again.
    static constexpr int64_t toldOfDamage = -1;

    std::string player;
    int64_t since = 0;
};

struct FriendRequest {
    std::string id, from, type;
    int64_t date = 0;
};

// The players and what belongs to them, in one file. Whoever changes something does so inside a transaction.
class PlayerStore {
public:
    static constexpr int rememberedParcels = 10'000; // At least so many for each player.

    explicit PlayerStore(const std::string& path);
    Database::Transaction begin() { return database.begin(); }
    void reopen() { database.reopen(); } // After damage has shown.
    void copyAtOnce() { database.copyAtOnce(); } // For what must not be lost, nor come back.
    std::string secret(); // seals the access tokens; drawn once and kept

    std::optional<StoredPlayer> player(const std::string& id);
    void save(StoredPlayer& player); // when its record has changed

    std::optional<StoredLink> link(const std::string& provider, const std::string& user);
    void setLink(const std::string& provider, const std::string& user, const StoredLink& link);
    void noteThatGameKnows(const std::string& player); // of the damage
    std::optional<std::string> newestDevice(); // on which somebody has played last

    // False when the player's parcel was remembered before.
    bool remember(const std::string& player, const std::string& parcel);
    void endBatch(const std::string& player, const std::string& firstParcel); // Forgets old ids.

    // Whether no newer state has been applied at this place of the player's record. Then this one counts as applied.
    bool isNewest(const std::string& player, const std::string& place, int64_t time);
    void forgetStates(const std::string& player);

    std::vector<StoredSubscription> subscriptions(const std::string& player);
    void setSubscription(const std::string& player, const StoredSubscription& subscription);
    void forgetSubscriptions(const std::string& player);

    void addPayment(const std::string& id, const std::string& player, const JSONObject& info);
    std::optional<StoredPayment> payment(const std::string& id);
    void markCredited(const std::string& payment);
    void movePayments(const std::string& from, const std::string& to); // those not credited yet

    std::vector<std::string> friends(const std::string& player);
    void addFriends(const std::string& a, const std::string& b);
    void removeFriends(const std::string& a, const std::string& b);
    std::vector<FriendRequest> requests(const std::string& recipient);
    void addRequest(const std::string& recipient, const FriendRequest& request);
    void closeRequest(const std::string& recipient, const std::string& id);

private:
    SafeDatabase database;
};

}
