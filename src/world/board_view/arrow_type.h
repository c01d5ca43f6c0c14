#pragma once

namespace quarrytide {

// How an item's hint arrow behaves while the item shows a pointer.
enum class ArrowType {
    None = 0, // It stays where it is.
    ItemWithoutPointer = 1, // It hides.
    ItemAndNearPointer = 2, // It moves beside the pointer.
    ItemAndPointer = 3, // Another arrow takes over and points at the pointer's button.
};

}
