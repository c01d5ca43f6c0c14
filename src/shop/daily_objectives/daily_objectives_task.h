#pragma once

#include "catalogue/records/task_specialization.h"
#include "data/translations/lazy_translation.h"
#include "economy/records/transaction_benefit.h"

#include <optional>
#include <string>

namespace quarrytide {

enum class DailyObjectivesTaskLevel { Easy = 0, Medium = 1, Hard = 2 };

// One row of the table from which each day's objectives are drawn.
struct DailyObjectivesTask {
    int taskIndex = 0;
    TranslationKey description; // Analytics get it untranslated.
    std::optional<TransactionBenefit> reward; // None for the main task, which pays the level's prize.
    int requireAction = 1; // The progress that completes it.
    TaskSpecialization actionType = TaskSpecialization::None;
    bool canSkip = false;
    int skipCost = 0; // In crystals.
    DailyObjectivesTaskLevel level = DailyObjectivesTaskLevel::Easy;

    std::string taskId() const;
    std::string getDescriptionWithAction() const; // Names the row in a purchase and on the developer's page.
};

}
