#pragma once

#include <optional>
#include <string>

namespace quarrytide {

struct MergeItem;

// An amount of one item type, named by its stored key, so that it can be read before the catalogue is needed.
struct MergeItemQuantity {
    std::string mergeItemSerializationId;
    int amount = 0;

    static MergeItemQuantity set(int amount, const MergeItem* item);
    // None when the key is empty or unknown.
    const MergeItem* item() const;
    std::string getItemGroupTableId(const std::string& currentTableId) const;
    friend bool operator==(const MergeItemQuantity&, const MergeItemQuantity&) = default;
};

}
