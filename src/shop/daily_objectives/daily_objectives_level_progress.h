#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"

#include <vector>

namespace quarrytide {

class DailyObjectivesGoal;
class DailyObjectivesManager;
class Place;
class ProgressBar;
class WorldIconStorage;
struct TransactionBenefit;

// The bar with the prizes of the objectives' five levels.
class DailyObjectivesLevelProgress final : public Component {
public:
    static Ref<DailyObjectivesLevelProgress> addTo(const Place& place);

    // Set by the layout.
    std::vector<Ref<DailyObjectivesGoal>> levels;
    Ref<ProgressBar> progressRunner;

    void init(const DailyObjectivesManager& manager);
    void changeProgress(const DailyObjectivesManager& manager) const;
    Task<> showLevelReward(int level, const TransactionBenefit& benefit) const; // Flies it from that level's goal.

private:
    Own<WorldIconStorage> worldIconStorage;
};

}
