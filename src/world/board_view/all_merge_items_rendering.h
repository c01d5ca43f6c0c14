#pragma once

#include "shell/tools/prefab_dictionary.h"
#include "world/board_view/merge_item_group_config.h"

#include <unordered_map>

namespace quarrytide {

struct MergeItem;

// Finds the pictures of all items, for the whole game. What is missing is logged and answered with none.
class AllMergeItemsRendering : public Component {
public:
    static constexpr auto TEMPLATE = "AllMergeItems";
    static void layOut(Ref<SceneObject> root);

    PrefabDictionarySceneObject itemGroups; // From a group's id to its template.

    Ref<MergeItemGroupConfig> getGroupConfig(const std::string& groupId); // It logs nothing.
    Ref<MergeItemGroupConfig> getGroup(const MergeItem& item);

    // For pop-ups, icons and flights: the bare model in a square.
    Own<Picture> getSpriteForItem(const MergeItem& item);
    const SpritesParameters* getSpriteParametersForItem(const MergeItem& item);
    const SpritesParameters* getMarketSpriteParametersForItem(const MergeItem& item);

    // For the board: the model in the frame of its footprint (see ItemFrame).
    Own<Picture> getBoardSpriteForItem(const MergeItem& item);
    Own<Picture> getSpriteForSubItem(const MergeItem& item, int subLevel);

private:
    // Asks the item's group, and logs the complaint when it has no answer.
    template <class Ask>
    auto lookUp(const MergeItem& item, const char* complaint, const Ask& ask);

    std::unordered_map<std::string, Ref<MergeItemGroupConfig>> groupsCache; // It also remembers misses.
};

}
