/*
 * Shows an info button for chests and hides it for anything else, including an empty item.
 */
#include "shop/market/chest_info.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "popups/contents/info_content_overview_pop_up.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

void ChestInfo::trySetInfoButton(const Ref<GGButton>& button, ItemRef item, const Ref<MergeGameRunner>& runner)
{
    const bool isChest = item && item->specialItemType == SpecialItemType::Chest;
    button->object()->setActive(isChest);
    // The old listeners go even when the button hides, so a button used again for another item
    // can't open the former chest.
    button->signalOnClick.RemoveAllListeners();
    if (!isChest) return;
    button->signalOnClick.AddListener(
        runner, [runner, item] { InfoContentOverviewPopUp::createPopUp(GameScene::activeScene(), runner, item); });
}

}
