#pragma once

#include "board/model/merge_cell_content.h"

#include <cstdint>

namespace quarrytide {

// The timer of an item: its construction, its growth or the step that a worker is on. Nothing ticks. The content keeps
// the end time, and whoever refreshes the item compares it with the clock. At the very end time a timer neither runs
// nor is over.
struct ItemTimer {
    static constexpr int64_t TO_FINISH_IMMEDIATELY = 31000; // Less than this many milliseconds are skipped for free.

    static int64_t timeLeft(const MergeCellContent& content)
    {
        return content.lastItemRespawn.timeSince(BackendTime::Now());
    }
    static bool runs(const MergeCellContent& content) { return timeLeft(content) > 0; }
    static bool isOver(const MergeCellContent& content) { return timeLeft(content) < 0; } // An unset timer is over too.
    static bool isFreeToFinish(const MergeCellContent& content) { return timeLeft(content) < TO_FINISH_IMMEDIATELY; }
};

}
