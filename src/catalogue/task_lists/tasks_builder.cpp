/*
 * Collects a list's chains into one package. build() calls the list's buildTasks(), which opens
 * chains with chain() and fills them through the returned ChainBuilder. Mistakes in ids, groups or
 * items throw during the build. The item helpers gather hints in a fixed order.
 */
#include "catalogue/task_lists/tasks_builder.h"

#include "board/model/items_list.h"
#include <fmt/format.h>

namespace quarrytide {

TasksBuilder::TasksBuilder(std::string tasksId, IPrizesControllerMapping mapping)
    : mapping(std::move(mapping))
    , package{.tasksId = std::move(tasksId)}
{
}

ITaskPackage TasksBuilder::build()
{
    // The virtual call is made here and not in the constructor, where the derived override could
    // not yet be reached.
    buildTasks();
    // The package is moved out, so build an object only once.
    return std::move(package);
}

TasksBuilder::ChainBuilder TasksBuilder::chain(int chainId, std::string name)
{
    if (package.getChainById(chainId)) throw std::logic_error(fmt::format("Chain Id duplicate {0}", chainId));
    package.chainsList.push_back(make<ITaskChain>(ITaskChain{.chainId = chainId, .internalName = std::move(name)}));
    // The chain is already in the package at this point, and the builder fills it afterwards
    // through the pointer.
    return {package.chainsList.back(), package.tasksId};
}

TasksBuilder::ChainBuilder& TasksBuilder::ChainBuilder::priority(int priority)
{
    chain->priority = priority;
    return *this;
}

TasksBuilder::ChainBuilder& TasksBuilder::ChainBuilder::requiresGroup(const std::string& mergeGroup)
{
    if (!ItemListBuilder::getGroup(mergeGroup)) throw std::logic_error("Group is missing " + mergeGroup);
    chain->requiresGroup = mergeGroup;
    return *this;
}

TasksBuilder::ChainBuilder& TasksBuilder::ChainBuilder::tasks(const std::vector<SingleTaskBuilder>& builders)
{
    // Each task takes its package, chain and priority from the chain here. The sequence id is read
    // before the push, so the first task gets 0 and the next 1; inserting a task in the middle
    // shifts all later ones.
    for (const SingleTaskBuilder& builder : builders) {
        IChainTaskInfo& task = *builder.taskInfo;
        task.tasksPackageId = packageTasksId;
        task.chainId = chain->chainId;
        task.chainSequenceId = chain->tasksCount();
        task.taskPriority = chain->priority;
        chain->tasks.push_back(builder.taskInfo);
    }
    return *this;
}

const MergeItem* TasksBuilder::item(const std::string& groupId, int level)
{
    const ItemRef found = ItemListBuilder::getItem(groupId, level);
    // Throwing here means that callers never put a null item among their hints.
    if (!found) throw std::logic_error(fmt::format("Item missing {0}/{1}", groupId, level));
    return found;
}

TasksBuilder::Items TasksBuilder::items(const std::string& groupId, const std::vector<int>& levels)
{
    Items all;
    for (const int level : levels) all.push_back(item(groupId, level));
    return all;
}

TasksBuilder::Items TasksBuilder::itemsDownFrom(const std::string& groupId, int level)
{
    Items all;
    // Includes level 0 and ends with it; a negative start gives an empty list.
    for (; level >= 0; --level) all.push_back(item(groupId, level));
    return all;
}

TasksBuilder::Items TasksBuilder::joined(std::initializer_list<Items> lists)
{
    Items all;
    // Order and duplicates are kept, so the last item of the last list stays last.
    for (const Items& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
}

}
