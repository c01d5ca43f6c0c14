#pragma once

namespace quarrytide {

// How an order stands. The members' names are also the names of the layout states that show it.
enum class OrderStatus {
    Clear = 0, // There is nothing that the player can do.
    WithQuantity = 1, // A row shows how much is held and how much is needed.
    ItemQuantity = 2, // A row shows an item with its count.
    Sufficiently = 3, // The order is complete and its rewards wait.
    UnSufficiently = 4, // The stock covers the recipe, so the order can be started.
    InBlur = 5,
    InBlurUnSufficiently = 6,
    InProgress = 7,
    CompleteNowFree = 8, // The order is so near its end that finishing it costs nothing.
    Unknown = 9,
    Reloading = 10, // The hero rests after paying out.
};

}
