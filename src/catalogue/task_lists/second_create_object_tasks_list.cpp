/*
 * Fills the second island's package of item tasks. Each chain is a climb, a row of steps that ask
 * for ever higher levels of one group. The three heroes list their steps in full, while the four
 * animals share a table in animals() that is cut to length and then given its dialogs. In both
 * cases the last step pays crystals instead of coins.
 */
#include "catalogue/task_lists/second_create_object_tasks_list.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

void SecondCreateObjectTasksList::buildTasks()
{
    using enum TaskSpecialization;
    // The group name is passed twice, as the chain's name and as the group to climb. Animals
    // differ in this: they pass the bare animal name first and the longer factory group second.
    const auto hero = [](int chainId, const char* group) {
        return Climb{chainId, group, PRIORITY_HERO_OBJECT, group, TaskDescriptions::heroTaskText, heroHints()};
    };
    // The top level, 4 here and 6 for the surfer, is also the level at which
    // SecondMergeMoveTasksList shows these heroes as hints. If a climb changes its length, look at
    // those hints as well.
    climb(hero(ID_CAPTAIN_HERO, "captain-hero"),
        {
            {.quantity = 3, .level = 1, .coins = 15, .experience = 10, .ready = "hero-object-task13"},
            {.quantity = 2, .level = 2, .coins = 15, .experience = 15},
            {.quantity = 1, .level = 3, .coins = 20, .experience = 20, .ready = "hero-object-task14"},
            {.quantity = 1,
                .level = 4,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task15",
                .icon = Captain},
        });
    climb(hero(ID_SURFER_HERO, "surfer-hero"),
        {
            {.quantity = 3, .level = 1, .coins = 15, .experience = 10, .ready = "hero-object-task16"},
            {.quantity = 2, .level = 2, .coins = 15, .experience = 15},
            {.quantity = 1, .level = 3, .coins = 20, .experience = 20, .ready = "hero-object-task17"},
            {.quantity = 1, .level = 4, .coins = 25, .experience = 25},
            {.quantity = 1, .level = 5, .coins = 30, .experience = 30, .ready = "hero-object-task18"},
            {.quantity = 1,
                .level = 6,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task19",
                .icon = Surfer},
        });
    climb(hero(ID_TOURIST, "tourist-hero"),
        {
            {.quantity = 3, .level = 1, .coins = 15, .experience = 10},
            {.quantity = 2, .level = 2, .coins = 15, .experience = 15},
            {.quantity = 1, .level = 3, .coins = 20, .experience = 20},
            {.quantity = 1, .level = 4, .coins = 25, .experience = 25},
            {.quantity = 1, .level = 5, .coins = 30, .experience = 30},
            {.quantity = 1, .level = 6, .coins = 35, .experience = 35},
            {.quantity = 1, .level = 7, .coins = 0, .experience = 50, .crystals = 5, .icon = Tourist},
        });

    // The numbers in the dialog list are positions from 0, not levels: 0, 3 and 6 are the steps
    // for levels 1, 4 and 7.
    animals(ID_MONKEY, "monkey", "banana", 7,
        {{0, "hero-object-task10"}, {3, "hero-object-task11"}, {6, "hero-object-task12"}});
    animals(ID_PANDA, "panda", "reed", 8, {});
    animals(ID_CAT, "cat", "milk", 8, {});
    animals(ID_PARROT, "parrot", "parrot", 9, {{0, "factory-task11"}, {4, "factory-task12"}, {8, "factory-task13"}});
}

// The chains of the animals differ only in their length and their dialogs.
void SecondCreateObjectTasksList::animals(
    int chainId, const char* animal, const char* resource, int topLevel, const DialogsByTask& dialogs)
{
    std::vector<Step> steps = {
        {.quantity = 2, .level = 1, .coins = 25, .experience = 40},
        {.quantity = 2, .level = 2, .coins = 15, .experience = 30, .energy = 30},
        {.quantity = 2, .level = 3, .coins = 15, .experience = 20},
        {.quantity = 1, .level = 4, .coins = 10, .experience = 15},
        {.quantity = 1, .level = 5, .coins = 10, .experience = 20},
        {.quantity = 1, .level = 6, .coins = 15, .experience = 25},
        {.quantity = 1, .level = 7, .coins = 15, .experience = 25},
        {.quantity = 1, .level = 8, .coins = 15, .experience = 25},
    };
    // Keeps the steps below the top, which is added next. A topLevel of 7 keeps levels 1 to 6 and
    // appends 7; 9 keeps all eight rows. Beyond 9, resize() would add blank steps, so the table
    // must grow first, and topLevel must be at least 1.
    steps.resize(static_cast<size_t>(topLevel - 1));
    steps.push_back({.quantity = 1, .level = topLevel, .coins = 0, .experience = 30, .crystals = 10, .energy = 100});
    // This has to follow the push_back, since a dialog may belong to the last step: the parrot's
    // place 8 exists only once level 9 is added. at() throws for a place outside the chain.
    for (const auto& [place, dialogId] : dialogs) steps.at(place).ready = dialogId;

    const std::string group = std::string(animal) + "-animal-factory";
    climb(
        {chainId, animal, PRIORITY_FACTORY, group.c_str(), TaskDescriptions::factoryTaskText, resourceHints(resource)},
        steps);
}

}
