/*
 * Lists the task chains that lead the player up through the levels of heroes, animal factories,
 * factories and season items. Each chain is a Climb with the shared settings and a table of steps,
 * and climb turns it into tasks. Step order is task order, and the last row is special because it
 * accepts no higher item in place of its goal. A row added at the end therefore also changes the
 * task that was last before.
 */
#include "catalogue/task_lists/main_create_object_tasks_list.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

void MainCreateObjectTasksList::buildTasks()
{
    heroes();
    animalFactories();
    factories();
    seasonItems();
}

void MainCreateObjectTasksList::heroes()
{
    using enum TaskSpecialization;
    // The group id doubles as the chain name, so renaming a hero's group renames its chain too.
    // All heroes share one priority, one text and the same chest hint.
    const auto hero = [](int chainId, const char* group) {
        return Climb{chainId, group, PRIORITY_HERO_OBJECT, group, TaskDescriptions::heroTaskText, heroHints()};
    };
    // The shortest chain. The first task takes one item of level 2 or one of level 3, the second
    // only level 3. As in every hero chain here, the last step pays 5 crystals and no coins and is
    // the one that sets an icon.
    climb(hero(ID_DOCTOR_HERO, "doctor-hero"),
        {
            {.quantity = 1, .level = 2, .coins = 15, .experience = 10},
            {.quantity = 1,
                .level = 3,
                .coins = 0,
                .experience = 25,
                .crystals = 5,
                .before = "hero-object-task2-part1",
                .ready = "hero-object-task2-part2",
                .icon = Doctor},
        });
    // The only hero chain that starts at level 1 and the only one with hintsAtGoal, set on every
    // step. The first task asks for three level 1 items or one of level 2, and its hints start at
    // level 1 where they would otherwise start at 0.
    climb(hero(ID_BUILDER_HERO, "builder-hero"),
        {
            {.quantity = 3,
                .level = 1,
                .coins = 15,
                .experience = 10,
                .before = "hero-object-task3",
                .hintsAtGoal = true},
            {.quantity = 2,
                .level = 2,
                .coins = 15,
                .experience = 15,
                .before = "hero-object-task4",
                .hintsAtGoal = true},
            {.quantity = 1,
                .level = 3,
                .coins = 20,
                .experience = 20,
                .before = "hero-object-task5",
                .hintsAtGoal = true},
            {.quantity = 1,
                .level = 4,
                .coins = 20,
                .experience = 25,
                .before = "hero-object-task6",
                .hintsAtGoal = true},
            {.quantity = 1,
                .level = 5,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .before = "hero-object-task7-part1",
                .ready = "hero-object-task7-part2",
                .icon = Builder,
                .hintsAtGoal = true},
        });
    // Goals run from level 2 to 7 while the quantity falls from 3 to 2 to 1. A single level 4 item
    // meets the second step as its alternative and is also the exact goal of the third.
    climb(hero(ID_FARMER_HERO, "farmer-hero"),
        {
            {.quantity = 3, .level = 2, .coins = 15, .experience = 10, .before = "hero-object-task20"},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 15, .ready = "hero-object-task21"},
            {.quantity = 1, .level = 4, .coins = 20, .experience = 20},
            {.quantity = 1, .level = 5, .coins = 20, .experience = 25},
            {.quantity = 1, .level = 6, .coins = 20, .experience = 30, .ready = "hero-object-task22"},
            {.quantity = 1,
                .level = 7,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task23",
                .icon = Farmer},
        });
    // One level longer than the farmer. The dialog numbers run on from hero to hero, with 20 to 23
    // for the farmer and 24 to 27 here, so a dialog added in between needs a number that is not
    // taken.
    climb(hero(ID_POLICE_HERO, "police-hero"),
        {
            {.quantity = 3, .level = 2, .coins = 15, .experience = 10, .ready = "hero-object-task24"},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 15, .ready = "hero-object-task25"},
            {.quantity = 1, .level = 4, .coins = 20, .experience = 20},
            {.quantity = 1, .level = 5, .coins = 20, .experience = 25, .ready = "hero-object-task26"},
            {.quantity = 1, .level = 6, .coins = 20, .experience = 30},
            {.quantity = 1, .level = 7, .coins = 20, .experience = 35},
            {.quantity = 1,
                .level = 8,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task27",
                .icon = Police},
        });
    // Same goals, quantities and experience as the police chain. The level 7 step pays 25 coins
    // instead of 20, which brings the whole chain to 115 coins against 110.
    climb(hero(ID_TAXI_DRIVER_HERO, "taxi-driver-hero"),
        {
            {.quantity = 3, .level = 2, .coins = 15, .experience = 10, .ready = "hero-object-task28"},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 15, .ready = "hero-object-task29"},
            {.quantity = 1, .level = 4, .coins = 20, .experience = 20},
            {.quantity = 1, .level = 5, .coins = 20, .experience = 25},
            {.quantity = 1, .level = 6, .coins = 20, .experience = 30},
            {.quantity = 1, .level = 7, .coins = 25, .experience = 35},
            {.quantity = 1,
                .level = 8,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task30",
                .icon = TaxiDriver},
        });
    // Goes up to level 9, with one more single-item step than the taxi driver. The chain pays 140
    // coins, 225 experience and 5 crystals in total.
    climb(hero(ID_FIREMAN_HERO, "fireman-hero"),
        {
            {.quantity = 3, .level = 2, .coins = 15, .experience = 10, .ready = "hero-object-task31"},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 15, .ready = "hero-object-task32"},
            {.quantity = 1, .level = 4, .coins = 20, .experience = 20},
            {.quantity = 1, .level = 5, .coins = 20, .experience = 25},
            {.quantity = 1, .level = 6, .coins = 20, .experience = 30},
            {.quantity = 1, .level = 7, .coins = 25, .experience = 35},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 40},
            {.quantity = 1,
                .level = 9,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task33",
                .icon = Fireman},
        });
    // Goals and prizes equal those of the fireman row by row; only the dialogs and the icon
    // differ. To keep the two heroes balanced, change both tables.
    climb(hero(ID_DESIGNER_HERO, "designer-hero"),
        {
            {.quantity = 3, .level = 2, .coins = 15, .experience = 10, .ready = "hero-object-task34"},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 15, .ready = "hero-object-task35"},
            {.quantity = 1, .level = 4, .coins = 20, .experience = 20},
            {.quantity = 1, .level = 5, .coins = 20, .experience = 25},
            {.quantity = 1, .level = 6, .coins = 20, .experience = 30},
            {.quantity = 1, .level = 7, .coins = 25, .experience = 35},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 40},
            {.quantity = 1,
                .level = 9,
                .coins = 0,
                .experience = 50,
                .crystals = 5,
                .ready = "hero-object-task36",
                .icon = Designer},
        });
}

void MainCreateObjectTasksList::animalFactories()
{
    const auto text = TaskDescriptions::factoryTaskText;
    // The list replaces the default source levels as a whole, so it repeats them all just to put
    // level 10 in front.
    const Items wood = resourceHints("wood", {10, 9, 8, 7, 6, 5, 3, 1});
    // Puts the tutorial chests and sources ahead of the ordinary wood hints, which still follow at
    // the end.
    const Items firstWood =
        joined({itemsDownFrom("wood-chest-tutorial", 2), itemsDownFrom("wood-source-tutorial", 2), wood});
    // Differs from the plain bamboo hints only by source level 10. One step of the cow chain uses
    // it.
    const Items allBamboo = resourceHints("bamboo", {10, 9, 8, 7, 6, 5, 3, 1});
    // The first two steps replace the chain's hints with firstWood, and from level 3 on the plain
    // wood hints apply again. Only the first step sets a required level. Energy is added just for
    // the steps that name it, 30 at level 2 and 20 at level 6.
    climb({ID_AF, " animal-factory", PRIORITY_ANIMAL_FACTORY, "chicken-animal-factory", text, wood},
        {
            {.quantity = 3,
                .level = 1,
                .coins = 25,
                .experience = 40,
                .ready = "factory-task8",
                .requiredLevel = 2,
                .familyHints = firstWood},
            {.quantity = 3, .level = 2, .coins = 15, .experience = 30, .energy = 30, .familyHints = firstWood},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 20, .ready = "factory-task9"},
            {.quantity = 1, .level = 4, .coins = 10, .experience = 15, .ready = "factory-task10"},
            {.quantity = 1, .level = 5, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 6, .coins = 25, .experience = 30, .energy = 20},
        });
    // Starts at level 0, so the first step has no lower level to hint at and relies on the bamboo
    // hints. The level 6 step swaps in allBamboo for itself alone; level 7 is back to the hints of
    // the chain.
    climb(
        {ID_AF_COW, "cow-animal-factory", PRIORITY_ANIMAL_FACTORY, "cow-animal-factory", text, resourceHints("bamboo")},
        {
            {.quantity = 2, .level = 0, .coins = 5, .experience = 10},
            {.quantity = 2, .level = 1, .coins = 10, .experience = 10},
            {.quantity = 2, .level = 2, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 3, .coins = 7, .experience = 10},
            {.quantity = 1, .level = 4, .coins = 10, .experience = 15},
            {.quantity = 1, .level = 5, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 6, .coins = 15, .experience = 25, .familyHints = allBamboo},
            {.quantity = 1, .level = 7, .coins = 25, .experience = 100, .energy = 30},
        });
    // The resource name is only a prefix: "metal-tile" leads to the groups "metal-tile-chest" and
    // "metal-tile-source", and both must exist under those ids. The chain is one level longer than
    // the cow's and pays its 30 energy at level 8.
    climb({ID_AF_PIG, "pig-animal-factory", PRIORITY_ANIMAL_FACTORY, "pig-animal-factory", text,
              resourceHints("metal-tile")},
        {
            {.quantity = 2, .level = 0, .coins = 5, .experience = 10},
            {.quantity = 2, .level = 1, .coins = 10, .experience = 10},
            {.quantity = 2, .level = 2, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 3, .coins = 15, .experience = 20},
            {.quantity = 1, .level = 4, .coins = 10, .experience = 15},
            {.quantity = 1, .level = 5, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 6, .coins = 15, .experience = 25},
            {.quantity = 1, .level = 7, .coins = 15, .experience = 30},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 100, .energy = 30},
        });
    // Matches the pig chain except at level 3, which pays 7 coins and 10 experience here against
    // 15 and 20 there. Over the whole chain that makes 107 coins against 115.
    climb({ID_AF_SHEEP, "sheep-animal-factory", PRIORITY_ANIMAL_FACTORY, "sheep-animal-factory", text,
              resourceHints("hay")},
        {
            {.quantity = 2, .level = 0, .coins = 5, .experience = 10},
            {.quantity = 2, .level = 1, .coins = 10, .experience = 10},
            {.quantity = 2, .level = 2, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 3, .coins = 7, .experience = 10},
            {.quantity = 1, .level = 4, .coins = 10, .experience = 15},
            {.quantity = 1, .level = 5, .coins = 10, .experience = 20},
            {.quantity = 1, .level = 6, .coins = 15, .experience = 25},
            {.quantity = 1, .level = 7, .coins = 15, .experience = 30},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 100, .energy = 30},
        });
}

void MainCreateObjectTasksList::factories()
{
    const auto text = TaskDescriptions::factoryTaskText;
    // The chain name and the group id differ: items are looked up under "bakery-animal-factory",
    // while "bakery-factory" only names the chain. All steps start their hints at the goal's own
    // level. This is the one chain in this function that ends with energy instead of crystals.
    climb({ID_BAKERY_F, "bakery-factory", PRIORITY_FACTORY, "bakery-animal-factory", text, resourceHints("brick")},
        {
            {.quantity = 2, .level = 1, .coins = 10, .experience = 25, .hintsAtGoal = true},
            {.quantity = 2, .level = 2, .coins = 15, .experience = 30, .hintsAtGoal = true},
            {.quantity = 1, .level = 3, .coins = 10, .experience = 20, .hintsAtGoal = true},
            {.quantity = 1, .level = 4, .coins = 12, .experience = 20, .hintsAtGoal = true},
            {.quantity = 1, .level = 5, .coins = 15, .experience = 25, .hintsAtGoal = true},
            {.quantity = 1, .level = 6, .coins = 15, .experience = 50, .energy = 20, .hintsAtGoal = true},
        });
    // The steps that ask for two items start their hints one level below the goal, and the steps
    // that ask for one start at the goal. So level 4 hints from 3 down, but level 5 from 5 down.
    // The dialog numbers 4 to 7 come before those of the chicken chain, which uses 8 to 10, so
    // they do not follow the order of the code.
    climb({ID_DAIRY_PLANT_F, "dairy-plant-factory", PRIORITY_FACTORY, "dairy-plant-animal-factory", text,
              resourceHints("glass")},
        {
            {.quantity = 2, .level = 2, .coins = 10, .experience = 25, .before = "factory-task4"},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 30, .before = "factory-task5"},
            {.quantity = 2, .level = 4, .coins = 20, .experience = 35},
            {.quantity = 1, .level = 5, .coins = 12, .experience = 20, .before = "factory-task6", .hintsAtGoal = true},
            {.quantity = 1, .level = 6, .coins = 15, .experience = 25, .hintsAtGoal = true},
            {.quantity = 1,
                .level = 7,
                .coins = 25,
                .experience = 100,
                .crystals = 5,
                .before = "factory-task7-part1",
                .ready = "factory-task7-part2",
                .hintsAtGoal = true},
        });
    // Two items are asked for up to level 5, one from level 6 on. The level 5 step can thus be met
    // with two level 5 items or one of level 6, and the next step asks for exactly that level 6
    // item or one of level 7.
    climb({ID_FAST_FOOD_F, "fast-food-factory", PRIORITY_FACTORY, "fast-food-animal-factory", text,
              resourceHints("concrete")},
        {
            {.quantity = 2, .level = 2, .coins = 10, .experience = 25},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 30},
            {.quantity = 2, .level = 4, .coins = 20, .experience = 35},
            {.quantity = 2, .level = 5, .coins = 25, .experience = 40},
            {.quantity = 1, .level = 6, .coins = 15, .experience = 25, .hintsAtGoal = true},
            {.quantity = 1, .level = 7, .coins = 15, .experience = 25, .hintsAtGoal = true},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 100, .crystals = 5, .hintsAtGoal = true},
        });
    // Pairs are asked for up to level 6. The steps for level 7 and level 8 both start their hints
    // at level 7, the first because of hintsAtGoal and the second by the usual rule of one below.
    climb({ID_WEAVING_F, "weaving-factory", PRIORITY_FACTORY, "weaving-animal-factory", text, resourceHints("iron")},
        {
            {.quantity = 2, .level = 2, .coins = 10, .experience = 25},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 30},
            {.quantity = 2, .level = 4, .coins = 20, .experience = 35},
            {.quantity = 2, .level = 5, .coins = 25, .experience = 40},
            {.quantity = 2, .level = 6, .coins = 30, .experience = 50},
            {.quantity = 1, .level = 7, .coins = 15, .experience = 25, .hintsAtGoal = true},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 100, .crystals = 5},
        });
    // Keeps asking for pairs up to level 7, so only the last step wants a single item. That step
    // takes one level 8 item and nothing else, and its hints start at level 8.
    climb({ID_CONFECTIONERY_F, "confectionery-factory", PRIORITY_FACTORY, "confectionery-animal-factory", text,
              resourceHints("sandstone")},
        {
            {.quantity = 2, .level = 2, .coins = 10, .experience = 25},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 30},
            {.quantity = 2, .level = 4, .coins = 20, .experience = 35},
            {.quantity = 2, .level = 5, .coins = 25, .experience = 40},
            {.quantity = 2, .level = 6, .coins = 30, .experience = 50},
            {.quantity = 2, .level = 7, .coins = 30, .experience = 50},
            {.quantity = 1, .level = 8, .coins = 25, .experience = 100, .crystals = 5, .hintsAtGoal = true},
        });
}

void MainCreateObjectTasksList::seasonItems()
{
    // The two levels of the special chest are listed apart, with the ordinary season chests
    // between them. One itemsDownFrom call for the special chest could not give this order, hence
    // the two lists of a single item.
    const Items chests = joined(
        {{item("special-season-chest-1", 1)}, itemsDownFrom("season-chest-1", 2), {item("special-season-chest-1", 0)}});
    // Shares PRIORITY_FACTORY with the factory chains, so changing that constant moves the season
    // items too. Coins rise to 50 at level 8 and drop to 25 at level 9, where the 15 crystals come
    // in, three times what the other chains with crystals pay.
    climb({ID_SEASON_ITEMS_1, "season-items-1", PRIORITY_FACTORY, "season-items-1",
              TaskDescriptions::SeasonItemTaskText, chests},
        {
            {.quantity = 2, .level = 2, .coins = 10, .experience = 25},
            {.quantity = 2, .level = 3, .coins = 15, .experience = 30},
            {.quantity = 2, .level = 4, .coins = 20, .experience = 35},
            {.quantity = 2, .level = 5, .coins = 25, .experience = 40},
            {.quantity = 2, .level = 6, .coins = 30, .experience = 50},
            {.quantity = 2, .level = 7, .coins = 30, .experience = 50},
            {.quantity = 2, .level = 8, .coins = 50, .experience = 70},
            {.quantity = 1, .level = 9, .coins = 25, .experience = 100, .crystals = 15},
        });
}

}
