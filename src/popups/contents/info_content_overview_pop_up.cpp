/*
 * Shows a chest's picture, name and drop chances. createPopUp opens the scene with a lambda that
 * runs init, which turns the chest's sets into groups and has createTabs add a block for each. The
 * caller's callback comes last, so it finds the pop-up filled.
 */
#include "popups/contents/info_content_overview_pop_up.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "engine/core/numbers.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "popups/contents/group_tab.h"
#include "shell/widgets/candy_label.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void InfoContentOverviewPopUp::createPopUp(Ref<GameScene> parent, Ref<MergeGameRunner> gameRunner, ItemRef targetChest,
    Fill<InfoContentOverviewPopUp> callback)
{
    // The arguments are captured by copy, so the lambda does not depend on this call still being
    // under way.
    openPopUp<InfoContentOverviewPopUp>(parent, [=](Ref<InfoContentOverviewPopUp> popUp) {
        popUp->init(*gameRunner, *targetChest);
        if (callback) callback(popUp);
    });
}

void InfoContentOverviewPopUp::init(MergeGameRunner& gameRunner, const MergeItem& targetChest)
{
    chestSprite->setupSpriteWithParameters(
        MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(targetChest));
    popUpTitleLabel->setText(Translation::_(targetChest.displayName));
    // An item without sets still gets its picture and name, beside an empty list.
    if (targetChest.producedItemsSets)
        createTabs(
            DropChances::setUpInfos(*targetChest.producedItemsSets, *gameRunner.getController<IElectorsController>()));
}

void InfoContentOverviewPopUp::createTabs(const std::vector<DropChances::Group>& producedGroupsInfos)
{
    const int width = roundToInt(tabsPanel->rect().width);
    for (const DropChances::Group& group : producedGroupsInfos)
        groupTabPrefab.instantiate<GroupTab>(contentTable->object())->init(group, itemTabPrefab, width);
    // The blocks are placed before the view is reset, so the reset works on the finished list.
    contentTable->reposition();
    scrollView->reset();
}

}
