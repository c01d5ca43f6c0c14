#pragma once

#include "shell/startup/manager_row.h"

namespace quarrytide {

// Sets the game's managers up after each log-in and drops them before the next one, both by one table.
struct ManagerLoading {
    static void use(std::vector<ManagerRow> table); // The program hands its table over before the game starts.

    static Own<ILoadingTaskV2> getLoadingTask(); // Makes the managers at once.
    static void dropManagers(); // Each dropped one is made anew at its next use, from the new player record.

    static Task<> initAbTests();
    static void markManagersAsLoaded(); // From now on the game counts as ready.
};

}
