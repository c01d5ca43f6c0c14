#pragma once

#include <functional>
#include <string>

namespace quarrytide {

// The identity of an item type, without its record.
struct MergeItemId {
    std::string groupId;
    int level = 0;

    // The stored key, such as wood-chest:2.
    std::string serializeId() const { return groupId + ':' + std::to_string(level); }
    friend bool operator==(const MergeItemId&, const MergeItemId&) = default;
};

}

template <>
struct std::hash<quarrytide::MergeItemId> {
    size_t operator()(const quarrytide::MergeItemId& id) const
    {
        const size_t level = static_cast<unsigned>(id.level);
        return id.groupId.empty() ? level : std::hash<std::string>()(id.groupId) * 397 ^ level;
    }
};
