#pragma once

#include "board/model/merge_monetization_status.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "shop/monetization/monetization_policy.h"
#include "shop/records/player_segmentation.h"

namespace quarrytide {

struct MergeItem;

enum class FlashSalePricing { Payer = 0, NonPayer = 1 };

// Decides how generous the game is with videos and bubbles, what bubbles and extra objects cost, and who sees
// interstitials.
class MonetizationManager final : public AsyncManager<MonetizationManager> {
public:
    static constexpr auto BALANCE_ID_DISABLE_ADS = "disableAds";
    static constexpr auto KEY = "monetization.segmentation";

    PlayerSegmentation playerSegmentation;
    MergeMonetizationStatus statusSession; // It counts from the log-in.
    BehaviorSubject<bool> allowDisableAds{false}; // The purchase that removes advertisements may be offered.

    Routine init() override;

    // ---- Limits and prices ----

    // Each call reads the remote configuration anew. Payers, new players and all others get the same values.
    MonetizationPolicy getMonetizationPolicy() const { return MonetizationPolicy::fromRemoteConfig(); }
    MonetizationPolicy policy() const { return getMonetizationPolicy(); }
    int getCrystalsPriceBubble(const MergeItem& item) const;
    int getCrystalsPriceExtraObject(const MergeItem& item) const;
    FlashSalePricing getFlashSalePricing() const;

    // ---- Advertisements ----

    bool isRewardedVideoAllowed() const { return true; }
    bool isSegmentationDone() const; // The grace period of a new player is over.
    bool isAdsDisabled() const;
    bool canShowInterstitial() const;
    bool allowDisableAdsPurchase() const;
    void refreshDisableAds() { allowDisableAds.setValue(allowDisableAdsPurchase()); }

    MergeMonetizationStatus& statusToday() const; // It lies in the player record, so don't keep it.
    void logRewardedVideoSpeedUp();
    void logRewardedVideoBubble();

    // ---- Segments ----

    void updateSegments();
    void resetSegments();
    void saveSegments() const;

private:
    void updateRewardedVideoSegments();
    void saveStatus() const;
};

}
