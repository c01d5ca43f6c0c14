/*
 * Keeps the factory pop-up single through a shared reference, which init sets and createPopUp
 * tests. Init then splits the pictures of the group's levels between a still viewer and an
 * animated one.
 */
#include "popups/item_help/factory_item_info_pop_up.h"

#include "board/tables/merge_tables_manager.h"
#include "popups/item_help/merge_item_sprite_viewer_animation.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

namespace {
PerRun<Ref<FactoryItemInfoPopUp>> openFactoryInfo;
}

void FactoryItemInfoPopUp::createPopUp(
    Ref<GameScene> parent, const std::string& groupId, Fill<FactoryItemInfoPopUp> callback)
{
    if (*openFactoryInfo) return;
    openPopUp<FactoryItemInfoPopUp>(parent, initThen(callback, groupId));
}

void FactoryItemInfoPopUp::init(const std::string& groupId)
{
    *openFactoryInfo = this;
    const auto art = MergeTablesManager::Instance().mergeItemsRendering();
    const std::vector<SpritesParameters>& levels = art->getGroupConfig(groupId)->levelSpritesParameters;
    if (levels.empty()) return;
    // The last level is the factory itself and the others take turns: of four levels, 0 to 2 cycle
    // while 3 stands still. A single level leaves the animation without frames.
    factorySpriteViewer->setupSpriteWithParameters(&levels.back());
    mergeItemSpriteViewer->setSprites({levels.begin(), levels.end() - 1});
    mergeItemSpriteViewer->launch();
}

}
