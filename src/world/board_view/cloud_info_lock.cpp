/*
 * Fills a padlock with a level number or with the avatar of the required item's group. The first
 * needs label to be set, the second heroIcon once there is an item.
 */
#include "world/board_view/cloud_info_lock.h"

#include "board/model/merge_item.h"
#include "engine/ui/sprite.h"
#include "shell/widgets/candy_label.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

void CloudInfoLock::init(int requiredLevel)
{
    label->setText(std::to_string(requiredLevel));
}

void CloudInfoLock::init(const MergeItem* requiredItem, const WorldIconStorage& worldIconStorage)
{
    if (requiredItem) heroIcon->picture = worldIconStorage.heroesAvatarStorage.getIcon(requiredItem->groupId);
}

}
