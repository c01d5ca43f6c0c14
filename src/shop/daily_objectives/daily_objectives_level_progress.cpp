/*
 * Shows the level reached on a bar of five goals and lets a prize fly from its goal. init() must
 * run first, since it gives the goals their sprites and fetches the icon storage that
 * showLevelReward() dereferences. changeProgress() derives goal states and bar from the manager's
 * current level.
 */
#include "shop/daily_objectives/daily_objectives_level_progress.h"

#include "board/game/merge_game_runner.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/progress_bar.h"
#include "shop/daily_objectives/daily_objectives_goal.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

void DailyObjectivesLevelProgress::init(const DailyObjectivesManager& manager)
{
    worldIconStorage = manager.gameRunner->worldIconStorage;
    for (int level = 0; const auto& goal : levels) goal->initSprite(manager.getLevelPrizeSprite(level++));
}

// The bar ends in the middle of the last goal that is complete.
void DailyObjectivesLevelProgress::changeProgress(const DailyObjectivesManager& manager) const
{
    using enum DailyObjectivesGoalState;
    const int current = manager.getCurrentLevel();
    for (int level = 0; const auto& goal : levels) {
        goal->changeGoalState(level < current ? Complete : level == current ? ToComplete : NonComplete);
        if (level++ == current) goal->changeProgressLabel(!manager.isTimeUp() && manager.isMainTaskClaimed());
    }
    // Each goal spans 0.2 of the bar, so level 3 gives 0.6 - 0.1 = 0.5, the middle of the third
    // goal. Level 0 would give -0.1 without its own case.
    progressRunner->setValue(current == 0 ? 0 : 0.2f * static_cast<float>(current) - 0.1f);
}

Task<> DailyObjectivesLevelProgress::showLevelReward(int level, const TransactionBenefit& benefit) const
{
    if (level < 0 || level >= std::ssize(levels)) return finishedTask();
    return levels[static_cast<size_t>(level)]->prizesViewer->showFlyAnimationAndHide(
        benefit, *worldIconStorage, DestinationPositions::LeftButton);
}

}
