#pragma once

namespace quarrytide {

struct MergeItem;

// The values are kinds, not bits: compare them for equality.
enum class PersistentFlags { SingularInGroup = 1, AtLeastOneCopy = 2, OneCopyOnly = 3 };

// An item that a board must never lose. The map checker delivers it again when it is missing.
struct PersistentItem {
    const MergeItem* item = nullptr;
    PersistentFlags persistentFlags = PersistentFlags::SingularInGroup;
};

}
