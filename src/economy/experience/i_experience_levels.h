#pragma once

#include "economy/records/transaction_benefit.h"

namespace quarrytide {

// What it takes to leave one level, and what the player gets for it.
struct ExperienceOneLevel {
    int experience = 0;
    TransactionBenefit rewardsMain;
    std::optional<TransactionBenefit> rewardsSecond; // The reward for the second world, if the level has one.
};

// A table of levels. It contains those that can be left, so the last level is the first one beyond it.
class IExperienceLevels {
public:
    virtual ~IExperienceLevels() = default;
    virtual ExperienceOneLevel getInfoAboutLevel(int index) const = 0; // A level beyond the table is empty.
    virtual int levelsCount() const = 0; // Counts the last level, too.
    virtual bool containsLevel(int level) const = 0;
};

}
