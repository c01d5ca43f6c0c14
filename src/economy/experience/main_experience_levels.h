/*
 * Serves thresholds and rewards by level number, with containsLevel() as the range check.
 */
#pragma once

#include "economy/experience/i_experience_levels.h"

namespace quarrytide {

// The player's levels, from 1 to 21.
class MainExperienceLevels final : public IExperienceLevels {
public:
    ExperienceOneLevel getInfoAboutLevel(int index) const override;
    int levelsCount() const override;
    // The count includes the blank row 0, so 21 means levels 1 to 20.
    bool containsLevel(int level) const override { return level > 0 && level < levelsCount(); }
};

}
