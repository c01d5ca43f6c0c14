/*
 * Keeps videoAvailability up to date by asking canShow() in a loop until the log-in's token is
 * cancelled, and counts watched videos in TrellisAnalytics. Each look passes through
 * setFillRate(), which adds the player's permission.
 */
#include "services/ads/video_ad_manager.h"

#include "runtime/subjects/subject_extensions.h"

namespace quarrytide {

int VideoAdManager::getWatchedVideosQuantity() const
{
    return TrellisAnalytics::Instance().getIntDataKey(keyWatched);
}

void VideoAdManager::saveImpression()
{
    TrellisAnalytics::Instance().setDataKey(keyWatched, getWatchedVideosQuantity() + 1);
}

std::function<void()> VideoAdManager::impressionCounter()
{
    // The flag is shared by all copies of the function, so one copy for the click and one for the
    // result still count one video.
    return [this, counted = std::make_shared<bool>(false)] {
        if (!std::exchange(*counted, true)) saveImpression();
    };
}

void VideoAdManager::start(const Own<ITrellisGameApi>& gameApi)
{
    refreshAvailability();
    checkVideoAvailability();
    forget(refreshButton(SubjectExtensions::getCancellationToken(gameApi->context())));
}

bool VideoAdManager::isAllowed()
{
    if (!isVideoEnabled) isVideoEnabled = canShowVideoForPlayer();
    return isVideoEnabled;
}

void VideoAdManager::setFillRate(bool fillRate)
{
    // Must come before the value is set, as it may renew isVideoEnabled. It is skipped while a
    // video is on offer.
    if (!videoAvailability.value()) refreshAvailability();
    videoAvailability.setValue(fillRate && isVideoEnabled);
}

Task<> VideoAdManager::refreshButton(CancellationToken token)
{
    while (!token.cancelled()) {
        const bool ready = canShow();
        setFillRate(ready);
        co_await delay(ready ? 10000 : 1000, token);
        if (!token.cancelled()) co_await betweenLooks(token);
    }
}

SceneIsBusy::SceneIsBusy(const Own<ITrellisGameApi>& api)
{
    if (const auto scene = api->activeScene()) indicator = scene->loadingIndicator();
    if (indicator) indicator->show();
}

void SceneIsBusy::end()
{
    if (const auto shown = std::exchange(indicator, {})) shown->hide();
}

}
