/*
 * Fills in one task through chained calls, each of which writes to the task info and returns the
 * builder. The info is held by pointer, so copies of a builder go on editing the same task, and
 * TasksBuilder later puts that info into a chain. Prizes of experience and energy are addressed to
 * the tables given by the list.
 */
#include "catalogue/task_lists/single_task_builder.h"

#include "catalogue/tasks/merge_move_task_info.h"
#include "popups/dialogs/ser_all_dialogs.h"
#include "popups/dialogs/ser_dialog_holder.h"

namespace quarrytide {

SingleTaskBuilder& SingleTaskBuilder::setRequiredLevel(int requireLevel)
{
    taskInfo->requiredLevel = requireLevel;
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::setRequiredPopulation(int requirePopulation)
{
    taskInfo->requiredPopulation = requirePopulation;
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::setRequiredTutorial(std::string tutorialId)
{
    taskInfo->requiredTutorial = std::move(tutorialId);
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::setRequiredMergeCount(int count)
{
    // The merge count exists only in MergeMoveTaskInfo, hence the cast; the other setters write to
    // the common base.
    as<MergeMoveTaskInfo>(taskInfo)->desiredMergedItemsCount = count;
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::setBackgroundIcon(TaskSpecialization taskSpecialization)
{
    taskInfo->taskIcon = taskSpecialization;
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::description(
    TranslationKey text, Items parentItems, std::optional<TranslationKey> note)
{
    // Replaces the whole condition, so a second call drops the earlier text, note and hints.
    taskInfo->taskCondition = {text, note, std::move(parentItems)};
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::dialog(TaskDialogPlacement placement, const std::string& dialogId)
{
    // The dialogs must be loaded before a list that uses them is built, because a missing holder
    // throws just like an unknown id.
    const auto& story = SerDialogHolder::dialogs();
    if (!story || !story->hasDialog(dialogId))
        throw std::logic_error("Dialog is missing " + dialogId + " in task " + taskInfo->taskId());
    taskInfo->taskDialogs.push_back({placement, dialogId});
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::prizeCoins(int quantity)
{
    taskInfo->prizes.coins += quantity;
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::prizeCrystals(int quantity)
{
    taskInfo->prizes.crystals += quantity;
    return *this;
}

SingleTaskBuilder& SingleTaskBuilder::prizeExperience(int quantity)
{
    return prize(EntityType::Experience, quantity, parent.experienceControllerId);
}

SingleTaskBuilder& SingleTaskBuilder::prizeEnergy(int quantity)
{
    return prize(EntityType::Energy, quantity, parent.energyControllerId);
}

SingleTaskBuilder& SingleTaskBuilder::prize(EntityType type, int quantity, const std::string& tableId)
{
    // The new entry is filled in place through the reference, which is valid only until the vector
    // grows again. Two calls with 10 and 20 leave two entries, not one of 30.
    AdditionalBenefit& entry = taskInfo->prizes.additionalBenefits.emplace_back();
    entry.entityType = type;
    entry.amount = quantity;
    entry.parentId = tableId;
    return *this;
}

}
