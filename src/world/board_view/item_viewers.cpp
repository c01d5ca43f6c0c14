/*
 * Builds an item viewer inside a layout's place, and fills it with the picture that the tables
 * hold for an item's group and level.
 */
#include "world/board_view/item_viewers.h"

#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "shell/layouts/place.h"
#include "world/board_view/all_merge_items_rendering.h"

namespace quarrytide {

Ref<MergeItemSpriteViewer> ItemViewers::addTo(const Place& place)
{
    const auto widget = place.widget<Widget>("Item");
    const auto viewer = widget->object()->addComponent<MergeItemSpriteViewer>();
    viewer->viewerWidget = widget;
    // With both references set here, the viewer need not look for its widget or add a sprite of
    // its own at the first picture.
    viewer->sprite = Place::within(widget).widget<Sprite>("Sprite");
    return viewer;
}

bool ItemViewers::show(MergeItemSpriteViewer& viewer, const MergeItem& item)
{
    const auto group = MergeTablesManager::Instance().mergeItemsRendering()->getGroupConfig(item.groupId);
    if (group) viewer.setupSpriteWithParameters(group->getSpriteParamsForLevel(item.level));
    // The result speaks for the group alone. A negative level has no parameters, so the picture
    // stays as it was, and the result is still true.
    return static_cast<bool>(group);
}

}
