#pragma once

#include "data/translations/translation_key.h"
#include "economy/records/transaction_benefit.h"
#include <optional>

namespace quarrytide {

struct MergeItem;

// What explains a task to the player.
struct TaskCondition {
    TranslationKey description;
    std::optional<TranslationKey> note;
    std::vector<const MergeItem*> parentItems; // Items that lead to the goal, the most helpful first.
};

enum class TaskDialogPlacement {
    BeforeTask = 0, // Before the card that presents the task.
    OnTaskReady = 1, // Before the card with its prize.
    AfterTask = 2, // After that card.
};

struct TaskDialog {
    TaskDialogPlacement placement;
    std::string dialogId;
};

// The definition of a task. It is built once and never changes.
struct ITaskInfo {
    int chainSequenceId = 0; // The task's place in its chain, from 0.
    TransactionBenefit prizes;
    std::vector<TaskDialog> taskDialogs;
    TaskCondition taskCondition;

    virtual ~ITaskInfo() = default;
    virtual std::string taskId() const = 0;
    virtual std::string taskType() const = 0;
    virtual int maxProgress() const = 0;
    std::string analyticsName() const { return taskId(); }
    std::string analyticsType() const { return taskType(); }
};

}
