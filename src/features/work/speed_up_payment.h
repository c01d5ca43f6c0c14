#pragma once

#include "board/game/board_fwd.h"
#include "engine/core/task.h"

#include <optional>

namespace quarrytide {

// What all speed-ups for crystals share.
//
//     if (const auto price = co_await SpeedUpPayment::agreeOnPrice(runner, content)) SpeedUpPayment::pay(item, *price);
struct SpeedUpPayment {
    // Takes the price of the rest of the item's timer, and leads a player who is short to the shop. It answers none
    // unless the player then has the crystals, the board is open, and the item is still on it with that timer running.
    static Task<std::optional<int>> agreeOnPrice(Ref<MergeGameRunner> runner, Own<MergeCellContent> content);
    static void pay(const MergeItem& item, int price);
};

}
