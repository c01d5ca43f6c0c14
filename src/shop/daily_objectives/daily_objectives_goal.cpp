/*
 * Shows one goal's item, state and day on the widgets that the layout has set.
 */
#include "shop/daily_objectives/daily_objectives_goal.h"

#include "data/translations/translation.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void DailyObjectivesGoal::initSprite(const SpritesParameters* parameters) const
{
    itemSprite->setupSpriteWithParameters(parameters);
}

void DailyObjectivesGoal::changeGoalState(DailyObjectivesGoalState state) const
{
    const bool isComplete = state == DailyObjectivesGoalState::Complete;
    goalStateLayout->setState(state);
    // Grey and alpha are set for every state, not just for Complete, so a goal that leaves
    // Complete gets its full colours back.
    itemSprite->sprite->grey = isComplete;
    itemSpriteWidget->alpha = isComplete ? 0.7f : 1;
}

void DailyObjectivesGoal::changeProgressLabel(bool isTomorrow) const
{
    // This label lies on the tag, which the layout lists for ToComplete alone.
    taskProgressLabel->setText(Translation::_(isTomorrow ? _("Tomorrow") : _("Today")));
}

}
