/*
 * Runs the market's row for the daily videos. instantiate makes the row and createRow fills in the
 * count, the button and the listeners, while reAssignParams repeats this and renews the picture.
 * The row keeps its own copy of the count, so it must be drawn again after a video.
 */
#include "shop/daily_video/daily_video_one_row.h"

#include "board/game/merge_game_runner.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_video/daily_video_item.h"
#include "shop/daily_video/daily_video_manager.h"
#include "shop/daily_video/daily_video_pop_up_route.h"
#include "world/composition/world_icon_storage.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

Ref<IPurchaseRowPiece> DailyVideoOneRow::instantiate(
    const Template& piece, const Ref<SceneObject>& parent, const Ref<MergeGameRunner>& gameRunner)
{
    if (!DailyVideoManager::Instance().isDailyVideoActive()) return {};
    const auto row = piece.instantiate<DailyVideoOneRow>(parent);
    row->itemID = ITEM_ID;
    row->currentButton = row->videoButton;
    row->gameRunner = gameRunner;
    // This leaves the picture alone. setupSprite sets it, and needs the gameRunner and the count
    // that are in place after this call.
    row->createRow();
    return row;
}

void DailyVideoOneRow::createRow()
{
    using enum DailyVideoItem::StatusLayout;
    const DailyVideoManager& videos = DailyVideoManager::Instance();
    currentVideoId = videos.getCurrentVideoIndex();
    itemAmount->setText(fmt::format("{}/{}", currentVideoId, DailyVideoManager::DAILY_VIDEO_MAX_COUNT));
    // Completed also stands for a video that isn't ready yet, not just for a finished day.
    buttonLayout->setState(videos.canShowVideo() ? Available : Completed);

    // createRow runs again on each redraw, and without this the listeners would pile up and one
    // tap would act several times.
    videoButton->signalOnClick.RemoveAllListeners();
    videoButton->signalOnClick.AddListener(
        this, [this] { DailyVideoManager::Instance().show(gameRunner->currentTableId()); });
    infoButton->signalOnClick.RemoveAllListeners();
    infoButton->signalOnClick.AddListener(
        this, [this] { DailyVideoPopUpRoute::startRoute(GameScene::activeScene(), *gameRunner, {}); });
}

Ref<SceneObject> DailyVideoOneRow::iconTransform() const
{
    return itemSprite->object();
}

void DailyVideoOneRow::setupSprite()
{
    // After the fifth video the count is 5, but the last icon is 4, so the clamp keeps showing the
    // last prize.
    const int shown = std::clamp(currentVideoId, 0, DailyVideoManager::DAILY_VIDEO_MAX_COUNT - 1);
    itemSprite->picture = gameRunner->worldIconStorage->bonusIconStorage.getIcon(std::to_string(shown));
}

void DailyVideoOneRow::reAssignParams()
{
    // createRow comes first, because setupSprite reads the count that it renews.
    createRow();
    setupSprite();
}

}
