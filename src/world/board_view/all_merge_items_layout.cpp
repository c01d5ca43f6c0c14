/*
 * Prepares the data from which item pictures are looked up. One template is registered for each
 * item group, and the rendering component gets a dictionary from group id to template.
 */
#include "board/model/items_list.h"
#include "world/art/items/item_models.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/all_merge_items_rendering.h"

namespace quarrytide {

namespace {
void layOutItemGroup(const std::string& groupId, Ref<SceneObject> root)
{
    const auto config = root->addComponent<MergeItemGroupConfig>();
    for (const MergeItem* item : ItemListBuilder::getGroup(groupId)->items) {
        // This list gets an entry for every item, without its level, so the order of the group's
        // items matters.
        config->levelSpritesParameters.push_back(
            {.sprite = ItemPictures::icon(*item), .boardSprite = ItemPictures::onBoard(*item)});
        // Only items with a growing picture get an entry here, so it has to name its level.
        if (const auto growing = ItemPictures::growing(*item))
            config->subItemSprites.push_back({item->level, {growing}});
    }
}
}

// A group's template is laid out when its first item is asked for.
void AllMergeItemsRendering::layOut(Ref<SceneObject> root)
{
    const auto rendering = root->addComponent<AllMergeItemsRendering>();
    for (const std::string& groupId : ItemModels::groupIds()) {
        const std::string name = "ItemGroup " + groupId;
        // The id is captured by value because the function runs after this loop has moved on.
        Template::add(name, [groupId](Ref<SceneObject> group) { layOutItemGroup(groupId, group); });
        rendering->itemGroups.dictionary.set(groupId, Template(name));
    }
}

}
