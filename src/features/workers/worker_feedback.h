#pragma once

#include "board/game/board_fwd.h"

namespace quarrytide {

// What the player sees, hears and feels after asking for a worker.
struct WorkerFeedback {
    static void showStartOfWork(MergeGameRunner& runner, const MergeCellContent& content);
    // Says that nobody is free, and points at the nearest construction, which the player could finish early.
    static void showRefusal(MergeGameRunner& runner, const Own<MergeCell>& cell);
};

}
