/*
 * Loads the player's stored segmentation, settles the rewarded video segment, and answers
 * questions about crystal prices, flash sale pricing and interstitials. init reads the record
 * first, because the segment update works on it and then writes it back. Prices go through
 * policy(), so they follow the remote configuration at the moment of the call. The video counters
 * are kept twice, for the session and in the analytics user record, and saveStatus stamps and
 * saves the latter.
 */
#include "shop/monetization/monetization_manager.h"

#include "backend/config/game_features.h"
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/model/merge_item.h"
#include "data/storage/secured_key_value.h"
#include "data/time/time_utils.h"
#include "economy/rewards/balances_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "engine/core/numbers.h"
#include "popups/offers/turn_off_ads_route.h"
#include "services/analytics/analytics_manager.h"
#include "shop/payments/payments_manager.h"

namespace quarrytide {

namespace {
constexpr auto RV_SEGMENT_TYPE = "RVCap";
constexpr auto customerSegment = "RVCap.customer", campaignSegment = "RVCap.mai",
               noPaymentsSegment = "RVCap.nopayments", defaultSegment = "RVCap.default";
constexpr auto CAMPAIGN_PATTERN_MAI = "MAI";
constexpr int SEGMENTATION_HOURS = 120;
}

Routine MonetizationManager::init()
{
    const auto stored = SecuredKeyValue::readAsync<PlayerSegmentation>(KEY);
    while (!stored.done()) co_yield nextStep;
    // A failed or empty read leaves the default segmentation in place, so the update below still
    // has a record to work on.
    if (!stored.failed() && stored.result()) playerSegmentation = *stored.result();
    updateSegments();

    // The counters of today start afresh when their last saved change fell on another device day.
    // saveStatus sets that date.
    if (!BackendTime::isSameDeviceDay(statusToday().lastUpdate, BackendTime::Now()))
        statusToday() = MergeMonetizationStatus();
    MergeApi::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<MergePlayer>&) { refreshDisableAds(); });
}

// ---- Prices -------------------------------------------------------------------------------------------------------

int MonetizationManager::getCrystalsPriceBubble(const MergeItem& item) const
{
    return roundToInt(policy().bubbleRarityCostMultiplier * item.rarity);
}

int MonetizationManager::getCrystalsPriceExtraObject(const MergeItem& item) const
{
    // getExtraObjectDiscount gives a fraction of the rarity, not an amount: for rarity 100 and a
    // fraction of 0.2, discount is 20 and the multiplier applies to the remaining 80.
    const float discount = item.rarity * CrystalsManager::getExtraObjectDiscount(item.rarity);
    return CrystalsManager::roundCurrencyAmount(policy().extraObjectRarityCostMultiplier * (item.rarity - discount));
}

FlashSalePricing MonetizationManager::getFlashSalePricing() const
{
    // A player without a segment matches neither name and gets the Payer pricing, as a customer
    // does.
    const auto& segment = playerSegmentation.segmentRewardedVideo.currentSegment;
    return segment == campaignSegment || segment == noPaymentsSegment ? FlashSalePricing::NonPayer
                                                                      : FlashSalePricing::Payer;
}

// ---- Advertisements -----------------------------------------------------------------------------------------------

bool MonetizationManager::isSegmentationDone() const
{
    // With the fallback of 120 hours, an account created on Monday at noon passes on Saturday at
    // noon. The age of the account decides, not its segment.
    const int hours = RemoteConfig::getInt("interstitials", "gracePeriodHours", SEGMENTATION_HOURS);
    return BackendTime::Now().timeSince(Api::Instance().currentPlayer()->created) >= TimeUtilsMS::hours(hours);
}

bool MonetizationManager::isAdsDisabled() const
{
    return PaymentsManager::Instance().hasMadeRealPayments()
        || BalancesManager::Instance().getBalance(BALANCE_ID_DISABLE_ADS).value() > 0;
}

bool MonetizationManager::canShowInterstitial() const
{
    return GameFeatures::interstitialsEnabled && !isAdsDisabled()
        && RemoteConfig::getBool("interstitials", "allowInterstitials") && isSegmentationDone();
}

bool MonetizationManager::allowDisableAdsPurchase() const
{
    return TurnOffAdsRoute::canDisableAds() && !isAdsDisabled();
}

MergeMonetizationStatus& MonetizationManager::statusToday() const
{
    return *AnalyticsManager::Instance().getUserInfo()->todayMonetizationStatus;
}

void MonetizationManager::logRewardedVideoSpeedUp()
{
    for (MergeMonetizationStatus* status : {&statusSession, &statusToday()}) ++status->rvSpeedUps;
    saveStatus();
}

void MonetizationManager::logRewardedVideoBubble()
{
    for (MergeMonetizationStatus* status : {&statusSession, &statusToday()}) {
        ++status->rvUnlockedBubbles;
        // Keeps the total of merged items as it stood at this unlock, overwriting the mark of the
        // previous one.
        status->mergesOnLastRvBubble = AnalyticsManager::Instance().getUserInfo()->mergedItems;
    }
    saveStatus();
}

void MonetizationManager::saveStatus() const
{
    statusToday().lastUpdate = BackendTime::Now();
    AnalyticsManager::Instance().saveUser(PendingActionMode::SaveAndNotifyLater);
}

// ---- Segments -----------------------------------------------------------------------------------------------------

void MonetizationManager::updateSegments()
{
    updateRewardedVideoSegments();
    saveSegments();
}

void MonetizationManager::resetSegments()
{
    playerSegmentation.segmentRewardedVideo = SegmentInfo();
    updateSegments();
}

void MonetizationManager::saveSegments() const
{
    SecuredKeyValue::writeAsyncLater(KEY, playerSegmentation);
}

void MonetizationManager::updateRewardedVideoSegments()
{
    SegmentInfo& info = playerSegmentation.segmentRewardedVideo;
    const auto& attribution = playerSegmentation.attribution;
    // This has to be a copy, since info is a reference and the lines below may change the segment.
    const auto previous = info.currentSegment;
    // A payment overrides whatever segment is stored, while the campaign fills an empty one, so a
    // payer stays a customer whatever the campaign is called.
    if (PaymentsManager::Instance().hasMadeRealPayments()) info.currentSegment = customerSegment;
    if (!info.currentSegment && attribution && attribution->campaign.find(CAMPAIGN_PATTERN_MAI) != std::string::npos)
        info.currentSegment = campaignSegment;

    if (info.isReported && info.currentSegment == previous) return;
    info.isReported = true;
    // The default name goes into the report but not into info, so a later campaign match can still
    // set the segment.
    AnalyticsManager::Instance().logUserSegment(RV_SEGMENT_TYPE, info.currentSegment.value_or(defaultSegment));
}

}
