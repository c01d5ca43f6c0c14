#pragma once

#include "board/model/merge_item.h"

#include <memory>

namespace quarrytide {

// A merge chain. It owns the records that were added to it; `items` may name a record of another group once the
// catalogue has put replacements in the place of retired levels.
struct MergeItemGroup {
    std::string id;
    TranslationKey displayName;
    std::string parentGroupId;
    std::string linkedSubItemId;
    std::string linkedMineId;
    std::vector<std::string> linkedSourceId;
    DiscoveriesTabs itemDiscoveriesTab = DiscoveriesTabs::None;
    int discoveriesGroupsOrder = 0;
    std::string itemGroupTableId = "main"; // The board that owns the group. It is empty when both boards do.
    bool showGroupAtGameTest = true;
    bool isGeneratorGroup = false; // True when some level produces items for energy.

    std::vector<const MergeItem*> items; // The items, indexed by level.
    std::vector<const MergeItem*> deletedItems;
    std::vector<const MergeItem*> originalItems; // the levels before any replacement
    std::vector<std::unique_ptr<MergeItem>> records;

    // The next level.
    MergeItem& add(MergeItem item);
    int getMaxLevel() const { return static_cast<int>(items.size()) - 1; }
    ItemRef getItemWithLevel(int level) const;
    void replaceElement(int level, const MergeItem* item);
};

}
