#include "catalogue/task_lists/second_merge_move_tasks_list.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

void SecondMergeMoveTasksList::buildTasks()
{
    const std::string cocktail = "\u0441ocktail"; // The stored id begins with a Cyrillic letter.
    chain(1, "cloud")
        .priority(PRIORITY_TUTORIAL)
        .requiresGroup(cocktail)
        .tasks({fogTask(1, {}), sourceTask("banana-source"), mergeFiveTask()});
    sourceChain(552, "reed", PRIORITY_HIT_SOURCE);
    sourceChain(553, "milk", PRIORITY_HIT_SOURCE);
    mineChain(650, "banana", PRIORITY_HIT_MINE);
    mineChain(651, "reed", PRIORITY_HIT_MINE);
    mineChain(652, "milk", PRIORITY_HIT_MINE);

    const Items heroes = {item("hawaiian-hero", 3), item("captain-hero", 4), item("surfer-hero", 6)};
    chain(2, "cocktail-merge").priority(PRIORITY_TUTORIAL).tasks(populationTasks(cocktail, heroes));
}

}
