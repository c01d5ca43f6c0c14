/*
 * Declares the second island's list of item tasks, made of hero chains and animal chains. The
 * heroes are spelled out in buildTasks(), and animals() builds the others from a common table.
 */
#pragma once

#include "catalogue/task_lists/create_object_tasks_builder.h"

namespace quarrytide {

// The second island's tasks that ask for items. Chain ids and the order of their tasks are stored keys.
class SecondCreateObjectTasksList final : public CreateObjectTasksBuilder {
public:
    static constexpr auto TASKS_ID = "second-create-object";
    static const CreateObjectTasksPackage& getPackage()
    {
        return packageOf<CreateObjectTasksPackage, SecondCreateObjectTasksList>();
    }

    // Energy prizes go to the second island's own table, but experience goes to "main", so both
    // islands feed one experience controller.
    SecondCreateObjectTasksList()
        : CreateObjectTasksBuilder(TASKS_ID, {.energyControllerId = "second", .experienceControllerId = "main"})
    {
    }

private:
    // Hero and animal ids interleave within 401 to 407, so check both lines before taking a
    // number.
    static constexpr int ID_CAPTAIN_HERO = 401, ID_SURFER_HERO = 404, ID_TOURIST = 407;
    static constexpr int ID_MONKEY = 402, ID_PANDA = 403, ID_CAT = 405, ID_PARROT = 406;

    static constexpr int PRIORITY_HERO_OBJECT = 80, PRIORITY_FACTORY = 30;
    using DialogsByTask = std::vector<std::pair<size_t, const char*>>;

    void buildTasks() override;
    void animals(int chainId, const char* animal, const char* resource, int topLevel, const DialogsByTask& dialogs);
};

}
