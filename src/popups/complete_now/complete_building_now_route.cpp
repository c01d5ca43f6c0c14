/*
 * Runs the complete-now pop-up for a construction, with the video button allowed. Each choice ends
 * in a call to the building extension, on the cell as it is looked up at that moment. After
 * crystals or a video this class calls finish() itself; after the free finish and the stop the
 * base class does.
 */
#include "popups/complete_now/complete_building_now_route.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "features/building/building_extension.h"
#include "features/work/item_timer.h"
#include "runtime/routes/call_after.h"
#include "services/ads/rewarded_video_manager.h"
#include "services/analytics/in_game_event_info.h"
#include "shop/monetization/ads_info_manager.h"

namespace quarrytide {

void CompleteBuildingNowRoute::startRoute(Ref<CellContentRenderer> renderer, Ref<BuildingExtension> buildingLogic,
    Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, std::function<void()> callback)
{
    const CompleteNowParams args{.currentRenderer = renderer,
        .mechanics = gameRunner->mergeMechanics,
        .buildingExtension = buildingLogic,
        .canUseAds = true};
    forget(callAfter(make<CompleteBuildingNowRoute>(args, gameRunner, scene)->showPopUp(), std::move(callback)));
}

Task<> CompleteBuildingNowRoute::speedUp()
{
    // The extension answers through a callback, and this lets the coroutine wait for it. On false
    // the route isn't finished, so the player can choose again.
    const Completion<bool> finished;
    data.buildingExtension->tryCrystalSpeedUpBuilding(
        currentItemCell(), [finished](bool success) { finished.set(success); });
    if (co_await finished.task()) finish();
}

void CompleteBuildingNowRoute::freeSpeedUp()
{
    data.buildingExtension->updateBuildTime(currentItemCell(), 0, true, 0);
}

Task<> CompleteBuildingNowRoute::adSpeedUp()
{
    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::SkipTime, make<InGameEventInfo>());
    // The item may have gone or the pop-up closed during the video, so the offer is checked again
    // before the cell is used.
    if (!co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer) || !isOffered()) co_return;

    AdsInfoManager::Instance().setLastViewedTime(BuildingExtension::BUILDING_SPEED_UP_AD, BackendTime::BackendNow());
    const auto cell = currentItemCell();
    // The time comes from the same function as the caption of the video button, so the two agree.
    data.buildingExtension->updateBuildTime(cell, 0, false, BuildingExtension::getBuildingAdsTime(cell->content()));
    finish();
}

void CompleteBuildingNowRoute::cancellation()
{
    const auto cell = currentItemCell();
    // The timer may have run out while the player was confirming, and then there is nothing left
    // to cancel.
    if (ItemTimer::runs(*cell->content())) data.buildingExtension->cancelBuilding(cell);
}

}
