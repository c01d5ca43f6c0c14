#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// Sets the game's managers up after each log-in, always in the same order.
struct ManagerLoading {
    static Own<ILoadingTaskV2> getLoadingTask(); // makes the managers at once
    static Task<> initAbTests();
    static void markManagersAsLoaded(); // the game is ready

private:
    static Own<ILoadingTaskV2> eachTimeManagerInit();
};

}
