/*
 * Shows the player's level and experience on the HUD, together with the VIP countdown. Changes of
 * experience or level lead to updateDisplay(), which takes the level's numbers from the
 * controller, animates the bar and writes the labels. VIP state comes separately through
 * followVip(), which restarts the countdown when the status changes and ends VIP when the time is
 * up. A click opens the VIP pop-up while VIP is active, and otherwise the experience tutorial if
 * the board is open.
 */
#include "economy/experience/experience_auto_update.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/rewards/big_number.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shop/vip/vip_duration_view_pop_up.h"
#include "shop/vip/vip_manager.h"
#include "tutorials/board/merge_tutorials_logic.h"

#include <algorithm>

namespace quarrytide {

namespace {
int experienceNeeded(const ExperienceLevelInfo& info)
{
    return info.hasNextLevel ? info.nextLevelExperience : info.lastLevelExperience;
}
}

void ExperienceAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    customCalculation = true;
    UIButtonAutoUpdate::onGameStart(runner);
    controller = runner->getController<IExperienceController>();
    takeWorldLook(PaymentCurrency::Experience, nullptr);
    controller->experience().subscribe(context, [this] { updateDisplay(0); });
    controller->currentLevel().subscribe(context, [this] { updateDisplay(0); });
    if (const auto vip = VipManager::Instance().managerLogic) followVip(vip);
}

void ExperienceAutoUpdate::onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene)
{
    if (VipManager::Instance().isVipActive())
        VipDurationViewPopUp::showPopUp(scene, vipTime);
    else if (runner && runner->isOpen())
        runner->tutorialsLogic->showExperienceTutorial();
}

// A subscription's end is reported a while after its purchase, and moves with each renewal.
void ExperienceAutoUpdate::followVip(Ref<VipManagerLogic> vip)
{
    vip->endIfRunOut(); // Nothing has counted down while this world was loading.
    const auto restart = [this, vip] {
        if (vip) initVipTimer(*vip);
    };
    vip->isVipActive.subscribe(context, restart);
    vip->subscriptionStatus.subscribe(context, restart, true);
    vipTimer->signalOnTimeUp.subscribe(context, [vip] {
        if (vip) vip->setIsVipActive(false);
    });
}

void ExperienceAutoUpdate::initVipTimer(const VipManagerLogic& vip)
{
    // VIP can be active with an end already past, while a renewal has yet to be reported. The end
    // then counts as unknown, and the label shows plain "VIP" in place of a countdown.
    const bool isEndKnown = vip.isVipActive.value() && vip.getEndTime() >= BackendTime::Now();
    vipTime = isEndKnown ? vip.getEndTime() : BackendTime::Unknown;
    if (isEndKnown) return vipTimer->startTimer(vipTime);
    vipTimer->stopTimer();
    vipTimer->timerLabel->setText(Translation::_("VIP"));
}

// Merges follow each other quickly, so the stars of an earlier one may still be under way.
void ExperienceAutoUpdate::subtractCount(int count)
{
    // Adds what is still pending to the new count: with 5 under way and 3 more, 8 is passed on.
    UIButtonAutoUpdate::subtractCount(subtractCustom + count);
}

int ExperienceAutoUpdate::getCurrentCount()
{
    return controller ? controller->experience().value() : 0;
}

void ExperienceAutoUpdate::updateDisplay(int newCount)
{
    if (!controller) return;
    const ExperienceLevelInfo info = controller->getLevelInfo();
    const int shown = getCustomCalculationNewCount(newCount, info.currentLevelExperience);
    // The bar takes a fraction of the level: 30 of 120 gives 0.25.
    experienceProgressAnimation(static_cast<float>(shown) / static_cast<float>(experienceNeeded(info)));
    updateLevelExperience(shown, info);
}

void ExperienceAutoUpdate::updateLevelExperience(int newCount, const ExperienceLevelInfo& levelInfo)
{
    const int needed = experienceNeeded(levelInfo);
    // On the last level the "+" appears once its experience is reached, so level 50 becomes "50+".
    const bool isBeyondLastLevel = !levelInfo.hasNextLevel && newCount >= needed;
    levelsCountLabel->setText(std::to_string(levelInfo.currentLevel) + (isBeyondLastLevel ? "+" : ""));
    levelExperience->setText(BigNumber::fromInt(newCount).ToString() + "/" + BigNumber::fromInt(needed).ToString());
}

void ExperienceAutoUpdate::experienceProgressAnimation(float newValue)
{
    tweenExpGUI->stopAllActions(progressbarNode);
    // The first value is set without a tween, so the bar doesn't fill up from empty when the board
    // opens. The exchange clears the flag for later calls.
    if (std::exchange(onStart, false)) return progressbarNode->setProgressValue(newValue);

    const float fill = progressbarNode->getProgressValue();
    // A value of exactly 0 on a partly filled bar is taken as a new level: the bar first runs to 1
    // and then drops to 0. From 0.75 that takes a quarter of EXPERIENCE_FILL_TIME plus 0.3. A fall
    // to another value, such as 0.8 to 0.1, gets a duration of 0 and shows no slow backward run.
    const bool hasLevelRisen = newValue == 0 && fill > 0;
    tweenExpGUI->runAction(progressbarNode,
        hasLevelRisen ? UTweenAction::ProgressTo((1 - fill) * EXPERIENCE_FILL_TIME + 0.3f, 1)
                            ->then(UTweenAction::ProgressTo(0, 0))
                      : UTweenAction::ProgressTo(std::max(0.0f, (newValue - fill) * EXPERIENCE_FILL_TIME), newValue));
}

}
