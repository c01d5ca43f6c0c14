#pragma once

#include "backend/records/player.h"

namespace quarrytide {

// Keeps the cards and dialogs of the tasks from interrupting tests that are about something else.
struct FinishedTasks {
    static void buildTaskLists(); // They need the story's dialogs, and last as long as the program.
    static void completeAll(ApiPlayer& player); // Every chain of both islands.
};

}
