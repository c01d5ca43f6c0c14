/*
 * Counts the rewarded videos of a device day in the player's status record and pays a prize for
 * each one. A tap runs show, which plays the video and, on success, starts executeFinishAction to
 * pick the prize, raise the count, credit the prize and save. tryToChangeDayForVideos puts the
 * count back to zero on a new day. Both paths change the record in place first and then queue it
 * for the backend.
 */
#include "shop/daily_video/daily_video_manager.h"

#include "backend/config/game_features.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "economy/experience/experience_manager.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "popups/market/market_pop_up.h"
#include "services/ads/rewarded_video_manager.h"
#include "services/analytics/session_manager.h"
#include "shop/daily_video/daily_video_rewards.h"
#include "shop/records/shop_actions.h"

namespace quarrytide {

void DailyVideoManager::init()
{
    // Without a valid time there is no day to compare with, so the reset is left to a later
    // onPopUpChange.
    if (BackendTime::isTimeValid()) tryToChangeDayForVideos();
}

bool DailyVideoManager::isFeatureEnabled()
{
    return GameFeatures::dailyVideoBonusFeature;
}

bool DailyVideoManager::isDailyVideoActive() const
{
    // Both limits are inclusive: a launch count of 3 at level 3 passes, and a 2 in either fails.
    return isFeatureEnabled() && SessionManager::getLaunchOnTheDevice() >= MIN_SESSIONS_COUNT_REQUIRED
        && ExperienceManager::Instance().mainExperienceLevel() >= MIN_LEVEL_REQUIRED;
}

// ---- The day's count ----------------------------------------------------------------------------------------------

Own<DailyVideoStatus> DailyVideoManager::dailyVideoStatus() const
{
    return MergeApi::Instance().currentPlayer()->dailyVideoStatus;
}

int DailyVideoManager::getCurrentVideoIndex() const
{
    return dailyVideoStatus()->currentVideoIndex;
}

bool DailyVideoManager::isLastVideoResetToday() const
{
    return BackendTime::isSameDeviceDay(dailyVideoStatus()->lastVideoResetTime, BackendTime::Now());
}

void DailyVideoManager::tryToChangeDayForVideos()
{
    // This makes repeated calls harmless: after a reset, further calls on the same day leave the
    // count alone.
    if (isLastVideoResetToday()) return;
    const auto status = dailyVideoStatus();
    status->currentVideoIndex = 0;
    // The time must change together with the count. With the old time, the next call would wipe
    // the videos watched since.
    status->lastVideoResetTime = BackendTime::Now();
    saveOnBackend(status);
}

void DailyVideoManager::saveOnBackend(const Own<DailyVideoStatus>& status)
{
    ApiPendingActions::addAction(make<UpdateDailyVideoAction>(status));
}

// ---- Watching -----------------------------------------------------------------------------------------------------

bool DailyVideoManager::canShowVideo() const
{
    return !isDailyVideoFinishedForToday() && RewardedVideoManager::Instance().isReadyToShow();
}

void DailyVideoManager::show(const std::string& tableId)
{
    // The state may have changed since the row was drawn, so a tap is checked again here.
    if (!canShowVideo()) return;
    GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(
        GameRewardedVideo::createReferer(VideoAdReferrer::DailyVideo, eventInfo), [tableId](bool success) {
            // A video that fails pays nothing and leaves the count as it was.
            if (success) forget(Instance().executeFinishAction(tableId));
        });
}

// The prize is credited before its flight, which a new log-in or a kill may cut short.
Task<> DailyVideoManager::executeFinishAction(std::string tableId)
{
    const auto status = dailyVideoStatus();
    // The count before the increase is the index of the prize: after two videos it is 2, which
    // picks the third prize, and then it becomes 3.
    const auto prize = DailyVideoRewards::getRewardsByIndex(status->currentVideoIndex, tableId);
    // Without a prize the count stays put and nothing is saved.
    if (!prize) co_return;
    ++status->currentVideoIndex;
    applyBenefitOnClient(*prize);
    saveOnBackend(status);
    // With no market open the flight is skipped, and the prize is already credited.
    if (const auto market = MarketPopUp::activePopUp()) co_await market->showDailyVideoRowFlyAnimation(*prize);
}

void DailyVideoManager::applyBenefitOnClient(const TransactionBenefit& prize) const
{
    TransactionBenefitProcessor::give(prize, RefererCategory::ProgressiveRvTask, eventInfo);
}

}
