#pragma once

#include "catalogue/task_lists/tasks_builder.h"

namespace quarrytide {

// The base of the lists whose tasks ask for items on the board.
class CreateObjectTasksBuilder : public TasksBuilder {
public:
    // One task of a chain that climbs through the levels of a group.
    struct Step {
        int quantity, level;
        int coins, experience;
        int crystals = 0, energy = 0;
        const char* before = nullptr; // The dialog before the task.
        const char* ready = nullptr; // The dialog when it is done.
        TaskSpecialization icon = TaskSpecialization::None;
        int requiredLevel = 0;
        bool hintsAtGoal = false; // The hints begin with the goal's own level instead of the one below.
        Items familyHints; // These replace the chain's.
    };
    // What the steps of such a chain share. Each step but the last also accepts one item of the next level.
    struct Climb {
        int chainId;
        const char* name;
        int priority;
        const char* group;
        TranslationKey text;
        Items familyHints; // Where the group's items come from.
    };

protected:
    using TasksBuilder::TasksBuilder;

    SingleTaskBuilder task(int quantity, const MergeItem* item, const MergeItem* itemAlternative = nullptr,
        int quantityAlternativeItem = 1) const;
    void climb(const Climb& shared, const std::vector<Step>& steps);

    static Items heroHints() { return {item("special-chest", 1)}; }
    static Items resourceHints(
        const std::string& resource, const std::vector<int>& sourceLevels = {9, 8, 7, 6, 5, 3, 1});

private:
    SingleTaskBuilder taskOf(const Climb& shared, const Step& step, bool isLast) const;
};

}
