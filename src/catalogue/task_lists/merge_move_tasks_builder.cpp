/*
 * Makes the move tasks and chains that the islands' lists share. The two task() overloads create
 * the task info and wrap it in a SingleTaskBuilder together with the list's prize tables; the
 * named tasks then add texts, hints and prizes. sourceChain() and mineChain() turn a resource name
 * into a group, a chain name and the chain's tasks.
 */
#include "catalogue/task_lists/merge_move_tasks_builder.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

SingleTaskBuilder MergeMoveTasksBuilder::task(int count, std::vector<MoveType> moveTypes, ItemRef onItem) const
{
    const auto info = make<MergeMoveTaskInfo>();
    info->movesToComplete = count;
    info->desiredMove = std::move(moveTypes);
    info->desiredLastItem = onItem;
    return {info, mapping};
}

SingleTaskBuilder MergeMoveTasksBuilder::task(int count, MoveType moveType, std::optional<Groups> onGroups) const
{
    // The explicit vector selects the other overload; a bare moveType would call this one again
    // without end.
    const auto built = task(count, std::vector{moveType});
    // built is const, but the info behind its pointer can still be changed, and the returned copy
    // points to that same info. Without groups the field stays unset, as for fog and merge tasks.
    as<MergeMoveTaskInfo>(built.taskInfo)->desiredGroups = std::move(onGroups);
    return built;
}

SingleTaskBuilder MergeMoveTasksBuilder::fogTask(int zones, Items hints) const
{
    return task(zones, MoveType::CloudsCleared)
        .setBackgroundIcon(TaskSpecialization::Fog)
        .prizeCoins(15)
        .prizeExperience(50)
        .description(TaskDescriptions::fogTaskText, std::move(hints), TaskDescriptions::fogTaskNote);
}

// The small obstacle stands last once more, because the last hint is the task's icon.
SingleTaskBuilder MergeMoveTasksBuilder::sourceTask(const std::string& group) const
{
    return task(5, MoveType::SourceCleared, Groups{group})
        .prizeCoins(40)
        .prizeExperience(140)
        .description(
            TaskDescriptions::sourceTaskText, items(group, {9, 8, 7, 6, 5, 3, 1, 6}), TaskDescriptions::sourceTaskNote);
}

SingleTaskBuilder MergeMoveTasksBuilder::mergeFiveTask() const
{
    return task(10, MoveType::CellMerge)
        .setBackgroundIcon(TaskSpecialization::ExtraMerge)
        .setRequiredMergeCount(5)
        .prizeCoins(20)
        .prizeExperience(100)
        .description(TaskDescriptions::mergeX5TaskText, {}, TaskDescriptions::mergeX5TaskNote);
}

SingleTaskBuilder MergeMoveTasksBuilder::mineTask(const std::string& group) const
{
    // Level 8 gives nine hints, 8 down to 0, so a mine group needs all nine levels or item()
    // throws.
    return task(5, MoveType::CellInitRemoving, Groups{group})
        .prizeCoins(40)
        .prizeExperience(20)
        .description(TaskDescriptions::mineTaskText, itemsDownFrom(group, 8), TaskDescriptions::mineTaskNote);
}

std::vector<SingleTaskBuilder> MergeMoveTasksBuilder::populationTasks(
    const std::string& group, const Items& heroes) const
{
    std::vector<SingleTaskBuilder> tasks;
    Items smaller;
    int level = 0;
    for (const int prize : {10, 15, 20, 30, 40}) {
        // level++ puts the current level among the hints and moves on, so the task below asks for
        // the next one. The first round hints at level 0 and asks for level 1 with prizes of 10;
        // the fifth hints at 0 to 4 and asks for level 5 with prizes of 40.
        smaller.push_back(item(group, level++));
        tasks.push_back(task(1, {MoveType::CellMerge, MoveType::productionLogicProduceContent}, item(group, level))
                .prizeCoins(prize)
                .prizeExperience(prize)
                .prizeEnergy(prize)
                .description(TaskDescriptions::populationTaskText, joined({smaller, heroes})));
    }
    // Only the first task carries the level requirement.
    tasks.front().setRequiredLevel(5);
    return tasks;
}

void MergeMoveTasksBuilder::sourceChain(int chainId, const std::string& resource, int priority)
{
    // "brick" gives the group "brick-source" and the chain "hit-source-brick". Mines put the word
    // in front instead: "mine-brick" and "hit-mine-brick".
    const std::string group = resource + "-source";
    chain(chainId, "hit-source-" + resource)
        .priority(priority)
        .requiresGroup(group)
        .tasks({sourceTask(group), mergeFiveTask()});
}

void MergeMoveTasksBuilder::mineChain(int chainId, const std::string& resource, int priority)
{
    const std::string group = "mine-" + resource;
    chain(chainId, "hit-" + group).priority(priority).requiresGroup(group).tasks({mineTask(group)});
}

}
