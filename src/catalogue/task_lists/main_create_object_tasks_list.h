/*
 * Declares the main island's list of item tasks, with the chains grouped into heroes, animal
 * factories, factories and season items. The constructor hands the package id and the prize tables
 * to the base, and the buildTasks() override fills the package that getPackage() gives out through
 * packageOf.
 */
#pragma once

#include "catalogue/task_lists/create_object_tasks_builder.h"

namespace quarrytide {

// The main island's tasks that ask for items. Chain ids and the order of their tasks are stored keys.
class MainCreateObjectTasksList final : public CreateObjectTasksBuilder {
public:
    static constexpr auto TASKS_ID = "main-create-object";
    static const CreateObjectTasksPackage& getPackage()
    {
        return packageOf<CreateObjectTasksPackage, MainCreateObjectTasksList>();
    }

    // Both prize tables are "main" here, whereas the second island's lists send energy to
    // "second".
    MainCreateObjectTasksList()
        : CreateObjectTasksBuilder(TASKS_ID, {.energyControllerId = "main", .experienceControllerId = "main"})
    {
    }

private:
    // A repeated chain id makes TasksBuilder::chain() throw, so a new chain needs an unused
    // number.
    static constexpr int ID_DOCTOR_HERO = 101, ID_BUILDER_HERO = 102, ID_FARMER_HERO = 103, ID_POLICE_HERO = 104;
    static constexpr int ID_TAXI_DRIVER_HERO = 105, ID_FIREMAN_HERO = 106, ID_DESIGNER_HERO = 107;
    static constexpr int ID_AF = 200, ID_AF_COW = 2022, ID_AF_PIG = 2033, ID_AF_SHEEP = 2044;
    static constexpr int ID_BAKERY_F = 301, ID_DAIRY_PLANT_F = 302, ID_FAST_FOOD_F = 303, ID_WEAVING_F = 304;
    static constexpr int ID_CONFECTIONERY_F = 305;
    static constexpr int ID_SEASON_ITEMS_1 = 10;

    static constexpr int PRIORITY_HERO_OBJECT = 80, PRIORITY_FACTORY = 50, PRIORITY_ANIMAL_FACTORY = 30;

    void buildTasks() override;
    void heroes();
    void animalFactories();
    void factories();
    void seasonItems();
};

}
