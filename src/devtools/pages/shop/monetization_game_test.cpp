/*
 * Shows what the game knows about the player's rewarded videos and segments, and changes it by
 * buttons. drawWidget stops when warnsOfInvalidTime() answers true, and calls drawRewardedVideo
 * only when the user info exists, since that method reads it without a check of its own.
 */
#include "devtools/pages/shop/monetization_game_test.h"

#include "data/time/time_utils.h"
#include "devtools/pages/page_texts.h"
#include "services/analytics/analytics_manager.h"
#include "services/records/accumulated_user_info.h"
#include "shop/monetization/monetization_manager.h"

#include <fmt/format.h>

namespace quarrytide {

void MonetizationGameTest::drawWidget()
{
    if (warnsOfInvalidTime()) return;
    if (AnalyticsManager::Instance().userInfo) drawRewardedVideo();
    drawSegmentation();
}

void MonetizationGameTest::drawRewardedVideo() const
{
    AnalyticsManager& analytics = AnalyticsManager::Instance();
    const auto userInfo = analytics.userInfo;
    Header("Rewarded Video");
    Label(fmt::format("Watched today: {}", analytics.getTodayWatchedRewardedVideos()));
    Label("Last rewarded video: " + PageTexts::of(userInfo->lastRewardedVideo.toDeviceDate()));
    // Each press goes back six hours from the stored time: 14:00 becomes 08:00, then 02:00.
    if (Button("Last rewarded minus 6h"))
        userInfo->lastRewardedVideo = userInfo->lastRewardedVideo - TimeUtilsMS::hours(6);
    // Only the date is set to unknown, the rest of the status stays; the user is then saved at
    // once.
    if (Button("Reset status date")) {
        userInfo->todayMonetizationStatus->lastUpdate = BackendTime::Unknown;
        analytics.saveUser(PendingActionMode::SaveAndNotifyImmediately);
    }
}

void MonetizationGameTest::drawSegmentation() const
{
    const PlayerSegmentation& segmentation = MonetizationManager::Instance().playerSegmentation;
    Header("Segmentation");
    if (const auto& attribution = segmentation.attribution) {
        Label("Attribution:");
        Label("Network: " + attribution->network);
        Label("Campaign: " + attribution->campaign);
        Label("AdGroup: " + attribution->adGroup);
        Label("Creative: " + attribution->creative);
    } else {
        Label("Attribution: unknown");
    }
    // A player without a segment gets an empty name here.
    Label("RV Segment: " + segmentation.segmentRewardedVideo.currentSegment.value_or(""));
    if (Button("Reset segments")) MonetizationManager::Instance().resetSegments();
}

}
