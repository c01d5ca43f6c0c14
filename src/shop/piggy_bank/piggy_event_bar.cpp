/*
 * Fills the two-part progress bar from the manager's figures. It places the marks by the widths of
 * the two sprites, sets the progress of both halves and then shows the two bank goals with their
 * amounts. Nothing is remembered between calls.
 */
#include "shop/piggy_bank/piggy_event_bar.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite.h"
#include "shop/piggy_bank/piggy_event_goal.h"
#include "shop/piggy_bank/piggy_event_manager.h"

namespace quarrytide {

namespace {
void moveMarkTo(const Ref<SceneObject>& mark, float x)
{
    mark->setLocalPosition({x, mark->localPosition().y, 0});
}

// A bank goal never gets ToClaim here: that state starts the jump, and only the small prizes have
// the tween parts for it.
void showBankGoal(PiggyEventGoal& goal, int amount, bool isReached)
{
    goal.changeGoalState(isReached ? EventGoalState::Claimed : EventGoalState::NotClaimed);
    goal.setAmount(amount);
}
}

void PiggyEventBar::init(const PiggyEventManager& manager) const
{
    setGoalPositionsFirstHalf(manager);
    setGoalPositionsSecondHalf(manager);
    progressRunnerFirst->setValue(manager.getPiggyEventProgressFirstHalf());
    progressRunnerSecond->setValue(manager.getPiggyEventProgressSecondHalf());
    showBankGoal(*minGoal, manager.getMinCrystal(), manager.hasEnoughPiggyCoins());
    showBankGoal(*maxGoal, manager.getMaxCrystal(), manager.hasMaximumPiggyCoins());
}

void PiggyEventBar::setGoalPositionsFirstHalf(const PiggyEventManager& manager) const
{
    const auto firstWidth = static_cast<float>(progressRunnerFirstUI2DSprite->width);
    moveMarkTo(freeGoal1, manager.getFreeGoalPositionFirstHalf(firstWidth, 0));
    moveMarkTo(freeGoal2, manager.getFreeGoalPositionFirstHalf(firstWidth, 1));
    moveMarkTo(miniGoalTransform, firstWidth);
}

void PiggyEventBar::setGoalPositionsSecondHalf(const PiggyEventManager& manager) const
{
    const auto firstWidth = static_cast<float>(progressRunnerFirstUI2DSprite->width);
    const auto secondWidth = static_cast<float>(progressRunnerSecondUI2DSprite->width);
    // The prize index runs on from the first half, while the offset starts again at zero. With
    // widths of 720 and 380 and an offset of 190, the mark stands at 720 + 190 = 910.
    moveMarkTo(freeGoal3, firstWidth + manager.getFreeGoalPositionSecondHalf(secondWidth, 2));
    moveMarkTo(maxGoalTransform, firstWidth + secondWidth);
}

}
