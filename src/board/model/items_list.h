#pragma once

#include "board/model/merge_item.h"
#include "board/model/merge_item_group.h"
#include "engine/core/ordered_map.h"

#include <deque>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

struct ItemFamily {
    MergeItemGroup (*itemGroup)();
    bool isObsolete;
};

// The registry of all item types of both worlds. The game's own one is built by whoever asks for it first, lives as
// long as the program and never changes. Bad data throws, and the log or the message names the item.
class ItemsList {
public:
    static const ItemsList& Instance();
    explicit ItemsList(std::span<const ItemFamily> families = allFamilies());
    ItemsList(const ItemsList&) = delete;
    ItemsList& operator=(const ItemsList&) = delete;

    // By id, in the order of registration.
    const OrderedMap<std::string, const MergeItemGroup*>& itemGroups() const { return groupsById; }
    // From the stored key of every item that ever was to the item that stands for it today.
    const OrderedMap<std::string, const MergeItem*>& items() const { return itemsByKey; }
    // From the key of a replaced item to the key of its replacement.
    const OrderedMap<std::string, std::string>& renamedItems() const { return renamed; }

    static std::span<const ItemFamily> allFamilies(); // The catalogue's: catalogue/registry_order.cpp.

private:
    friend struct ItemListBuilder;
    std::deque<MergeItemGroup> groups;
    std::vector<MergeItemGroup> displaced; // Groups that a later group with the same id has replaced.
    OrderedMap<std::string, const MergeItemGroup*> groupsById;
    OrderedMap<std::string, const MergeItem*> itemsByKey;
    OrderedMap<std::string, std::string> renamed;
};

// Look-ups in the registry. What it doesn't hold is answered with none.
struct ItemListBuilder {
    static constexpr float RARITY_FACTOR = 2.5f;
    static constexpr int BATCH_MIN_SIZE = 3;
    static constexpr float DEFAULT_MIN_BATCH_SIZE = 0.25f;

    static const MergeItemGroup* getGroup(std::string_view groupId, const ItemsList& list = ItemsList::Instance());
    static ItemRef getItem(std::string_view groupId, int level, const ItemsList& list = ItemsList::Instance());
    static ItemRef getItem(const std::optional<MergeItemId>& id, const ItemsList& list = ItemsList::Instance());
    static ItemRef getItemBySerializationId(
        std::string_view serializationId, const ItemsList& list = ItemsList::Instance());
    // The board that owns the group; the current one when both do.
    static std::string getItemGroupTableId(
        std::string_view groupId, const std::string& currentTableId, const ItemsList& list = ItemsList::Instance());

    static bool isAllowSellingIfNotLast(const MergeItem& item, const MergeItemGroup& itemGroup);
    static bool getProhibitStatus(const MergeItem& item);

private:
    friend class ItemsList;
    static void addGroup(ItemsList& list, MergeItemGroup group, bool isObsolete);
    static void finish(ItemsList& list);
};

}
