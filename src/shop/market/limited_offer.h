#pragma once

#include "data/time/backend_time.h"
#include "shop/market/in_game_purchase.h"

namespace quarrytide {

// An offer that may have a stock, a level and a cooldown. What was bought is kept in the player record, so the offer
// itself has no state. Kinds of offers derive from it through BasicInGameOffer.
class LimitedOffer : public InGamePurchase {
public:
    static constexpr int UNLIMITED = 999; // The quantity left of an offer without a limit.

    int64_t offerCooldown = 0; // Milliseconds between two takings of an offer that costs a video.
    int defaultQuantity = 0; // How often it can be bought in a period of the market. Below 1 there is no limit.
    int unlocksAtLevel = 0;

    bool isAvailableByLevel() const;
    std::string getUnlockTitle() const;
    int getQuantityLeft() const;
    BackendTime getNextCooldownExpire() const; // Unknown without a cooldown, and in the past once it is over.

    virtual std::string getAdProductId(const std::string& baseId) const = 0; // The key of the stored cooldown.
    virtual void postTransaction(); // Records that the offer was taken.

private:
    int64_t cooldownLeft() const;
};

}
