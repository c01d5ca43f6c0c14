#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace quarrytide {

// One purchase in the store.
struct StoreSale {
    std::string productId;
    std::string transactionId; // The store's own id.
    std::string payload; // What the game has passed along.
    int64_t runsUntil = 0; // The end of a subscription, in milliseconds since 1970. Other products have 0.
    bool isConfirmed = false; // The game has taken it.
    bool isReported = false; // The backend has heard of it.
    int64_t firstEnd = runsUntil; // A clock that shows an earlier time may move the other one forward for a while.

    bool isHeld() const; // It is a subscription that still runs, or a product that the game hasn't confirmed.
};

// The purchases that the store isn't done with. They outlive the run: a change is on the disk when its call returns.
struct StoreLedger {
    static std::vector<StoreSale> sales(); // Oldest first.
    static void add(const StoreSale& sale);
    static void markConfirmed(const std::string& transactionId);
    static void markReported(const std::string& transactionId);
    static void setEnd(const std::string& transactionId, int64_t runsUntil);
};

}
