/*
 * Ties a table's id to a new experience controller whose thresholds and rewards come from its own
 * MainExperienceLevels, so the level data is chosen here.
 */
#pragma once

#include "economy/experience/experience_controller.h"
#include "economy/experience/i_experience_table_builder.h"
#include "economy/experience/main_experience_levels.h"

namespace quarrytide {

// Makes the controller that holds the player's level.
class MainExperienceBuilder final : public IExperienceTableBuilder {
public:
    Own<IExperienceController> createExperienceTableController(const std::string& tableId) const override
    {
        return make<ExperienceController>(tableId, make<MainExperienceLevels>());
    }
};

}
