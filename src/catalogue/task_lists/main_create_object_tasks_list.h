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

    MainCreateObjectTasksList()
        : CreateObjectTasksBuilder(TASKS_ID, {.energyControllerId = "main", .experienceControllerId = "main"})
    {
    }

private:
    static constexpr int PRIORITY_HERO_OBJECT = 80, PRIORITY_FACTORY = 50, PRIORITY_ANIMAL_FACTORY = 30;

    void buildTasks() override;
    void heroes();
    void animalFactories();
    void factories();
    void seasonItems();
};

}
