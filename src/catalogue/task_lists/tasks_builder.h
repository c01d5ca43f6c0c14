#pragma once

#include "catalogue/task_lists/single_task_builder.h"
#include "catalogue/tasks/i_task_package.h"

namespace quarrytide {

// The base of all task lists. A list declares its chains in buildTasks(). Whatever it names that doesn't exist throws.
class TasksBuilder {
public:
    using Items = SingleTaskBuilder::Items;

    class ChainBuilder {
    public:
        ChainBuilder& priority(int priority); // The tasks that are added afterwards take it over.
        ChainBuilder& requiresGroup(const std::string& mergeGroup);
        ChainBuilder& tasks(const std::vector<SingleTaskBuilder>& builders);

        Own<ITaskChain> chain;
        std::string packageTasksId;
    };

    virtual ~TasksBuilder() = default;

protected:
    TasksBuilder(std::string tasksId, IPrizesControllerMapping mapping);

    virtual void buildTasks() = 0;
    ChainBuilder chain(int chainId, std::string name);

    static const MergeItem* item(const std::string& groupId, int level);
    static Items items(const std::string& groupId, const std::vector<int>& levels);
    static Items itemsDownFrom(const std::string& groupId, int level); // That level and all below it.
    static Items joined(std::initializer_list<Items> lists);

    // The package of a list. It is built at the first call and lasts as long as the program.
    template <class Package, class List>
    static const Package& packageOf()
    {
        static const Package built{List().TasksBuilder::build()};
        return built;
    }

    const IPrizesControllerMapping mapping;

private:
    ITaskPackage build();

    ITaskPackage package;
};

}
