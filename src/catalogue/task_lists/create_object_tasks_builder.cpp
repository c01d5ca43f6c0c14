/*
 * Turns compact Step rows into chains of tasks that ask for items. climb passes each step to
 * taskOf, which gets the goal from task and adds prizes, dialogs and hints, and then puts the
 * finished tasks into one chain.
 */
#include "catalogue/task_lists/create_object_tasks_builder.h"

#include "catalogue/tasks/create_object_task_info.h"

namespace quarrytide {

SingleTaskBuilder CreateObjectTasksBuilder::task(
    int quantity, const MergeItem* item, const MergeItem* itemAlternative, int quantityAlternativeItem) const
{
    const auto info = make<CreateObjectTaskInfo>();
    info->mergeItems = MergeItemQuantity::set(quantity, item);
    if (itemAlternative) info->alternativeMergeItem = MergeItemQuantity::set(quantityAlternativeItem, itemAlternative);
    return {info, mapping};
}

void CreateObjectTasksBuilder::climb(const Climb& shared, const std::vector<Step>& steps)
{
    std::vector<SingleTaskBuilder> tasks;
    // The last step is recognised by its address, so the loop variable must stay a reference; a
    // copy would never compare equal. With an empty list the body, and with it back(), is never
    // reached.
    for (const Step& step : steps) tasks.push_back(taskOf(shared, step, &step == &steps.back()));
    chain(shared.chainId, shared.name).priority(shared.priority).requiresGroup(shared.group).tasks(tasks);
}

SingleTaskBuilder CreateObjectTasksBuilder::taskOf(const Climb& shared, const Step& step, bool isLast) const
{
    // The last step does not look up level + 1, so its goal may be the top level of the group.
    auto built =
        task(step.quantity, item(shared.group, step.level), isLast ? nullptr : item(shared.group, step.level + 1));
    built.prizeCoins(step.coins).prizeCrystals(step.crystals).prizeExperience(step.experience);
    if (step.energy > 0) built.prizeEnergy(step.energy);
    if (step.before) built.dialog(TaskDialogPlacement::BeforeTask, step.before);
    if (step.ready) built.dialog(TaskDialogPlacement::OnTaskReady, step.ready);

    // A level 3 goal starts its hints at 2, or at 3 with hintsAtGoal. A level 0 goal without the
    // flag passes -1, so itemsDownFrom has to accept that.
    const Items hints = joined({itemsDownFrom(shared.group, step.hintsAtGoal ? step.level : step.level - 1),
        step.familyHints.empty() ? shared.familyHints : step.familyHints});
    return built.setBackgroundIcon(step.icon).setRequiredLevel(step.requiredLevel).description(shared.text, hints);
}

TasksBuilder::Items CreateObjectTasksBuilder::resourceHints(
    const std::string& resource, const std::vector<int>& sourceLevels)
{
    return joined({itemsDownFrom(resource + "-chest", 2), items(resource + "-source", sourceLevels)});
}

}
