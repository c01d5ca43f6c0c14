#pragma once

#include "kit/player_description.h"

namespace quarrytide {

// Keeps the cards and dialogs of the tasks from interrupting tests that are about something else.
struct FinishedTasks {
    static void buildTaskLists(); // They need the story's dialogs, and last as long as the program.
    static PlayerDescription all(); // A player who has completed every chain of both islands.
};

}
