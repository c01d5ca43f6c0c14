/*
 * Fills the second island's package of move tasks: an opening chain, two source chains, three mine
 * chains and the cocktail merges.
 */
#include "catalogue/task_lists/second_merge_move_tasks_list.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

void SecondMergeMoveTasksList::buildTasks()
{
    const std::string cocktail = "\u0441ocktail"; // The stored id begins with a Cyrillic letter.
    // The banana obstacles are the second task of this chain, between fog and merging, so bananas
    // have no sourceChain() call below, only a mine.
    chain(ID_TUTORIAL_CLOUD, "cloud")
        .priority(PRIORITY_TUTORIAL)
        .requiresGroup(cocktail)
        .tasks({fogTask(1, {}), sourceTask("banana-source"), mergeFiveTask()});
    sourceChain(ID_SOURCE_REED, "reed", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_MILK, "milk", PRIORITY_HIT_SOURCE);
    mineChain(ID_MINE_BANANA, "banana", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_REED, "reed", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_MILK, "milk", PRIORITY_HIT_MINE);

    // The last hero, the surfer, ends the hints of each cocktail task.
    const Items heroes = {item("hawaiian-hero", 3), item("captain-hero", 4), item("surfer-hero", 6)};
    chain(ID_MERGE_COCKTAIL, "cocktail-merge").priority(PRIORITY_TUTORIAL).tasks(populationTasks(cocktail, heroes));
}

}
