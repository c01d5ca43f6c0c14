/*
 * Shows the pop-up, turns a press on a card into a video, and answers with the reward only if the
 * video was seen. The reward is never credited here. After a press the pop-up closes in either
 * case, with the flight before it when there is something to show.
 */
#include "features/video_bonus/fly_rv_bonus_route.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "services/ads/rewarded_video_manager.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

FlyRvBonusRoute::FlyRvBonusRoute(const MergeGameRunner& gameRunner)
    : tableId(gameRunner.currentTableId())
    , eventInfo(gameRunner.tableController->eventInfo())
    , worldIconStorage(gameRunner.worldIconStorage)
{
}

Task<std::optional<TransactionBenefit>> FlyRvBonusRoute::startRouteAsync(
    FlyRvBonusPopUp::Params params, Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner)
{
    return make<FlyRvBonusRoute>(*gameRunner)->openPopUp(scene, std::move(params));
}

void FlyRvBonusRoute::initButtons()
{
    onTap(popUp->onAdFlyRvBonusClick, &FlyRvBonusRoute::flyRvAdClicked);
}

Task<> FlyRvBonusRoute::flyRvAdClicked()
{
    // The benefit is worked out before the video, so that it stays the one that was chosen at the
    // press.
    const ItemRef item = popUp->selectedItem.item();
    std::optional earned =
        TransactionBenefit::mergeItemBenefit(item->groupId, item->level, popUp->selectedItem.amount, tableId);
    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::FlyRvBonus, eventInfo);
    if (!co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer)) earned.reset();
    const Task<> flight = resultProcessorVisual(earned);
    // The answer goes out before the flight is waited for, so the caller need not wait for the
    // animation to credit the reward.
    answer(earned);
    co_await flight;
}

Task<> FlyRvBonusRoute::resultProcessorVisual(std::optional<TransactionBenefit> earned)
{
    if (earned && isOpen()) co_await popUp->showFlyAnimation(*earned, *worldIconStorage);
    // Asked again, as the pop-up may have gone during the flight.
    if (popUp) popUp->hide();
}

}
