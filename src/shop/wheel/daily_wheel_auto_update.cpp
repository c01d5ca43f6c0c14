/*
 * Keeps the wheel's button locked or open according to the player's level and the spins left, and
 * opens the pop-up or explains the lock when it is clicked. A player who has the level at the
 * start follows the spins at once; a lower one waits for the level and then gets the wheel opened
 * as an introduction. Both ways meet in followSpins, and isFollowingSpins records that it has run.
 */
#include "shop/wheel/daily_wheel_auto_update.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/lazy_translation.h"
#include "data/translations/translation.h"
#include "runtime/routes/routes_locker.h"
#include "services/analytics/analytics_manager.h"
#include "shell/routes/game_story.h"
#include "shell/scenes/game_scene.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "shop/wheel/fortune_wheel_main_route.h"
#include "tutorials/widgets/lockable_content.h"
#include "world/feedback/animated_icon.h"

namespace quarrytide {

void DailyWheelAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    const DailyBonusManager& manager = DailyBonusManager::Instance();
    if (manager.canDailyBonusActive(runner->currentPlayerLevel())) return followSpins();

    lockableFortuneWheel->lockContent();
    // With the wheel switched off, the button stays locked and no level is waited for.
    if (!manager.isEnabled()) return;
    runner->getController<IExperienceController>()->currentLevel().subscribe(context, [this, runner](int level) {
        if (level >= GameStory::FORTUNE_WHEEL_MIN_LEVEL) activateFeature(runner);
    });
}

void DailyWheelAutoUpdate::followSpins()
{
    checkSpins();
    // The signal reports changes, so the present state was read just before. The exchange adds the
    // listener the first time and leaves it alone afterwards.
    if (!std::exchange(isFollowingSpins, true))
        DailyBonusManager::Instance().onSpinsChanged.AddListener(this, &DailyWheelAutoUpdate::checkSpins);
}

void DailyWheelAutoUpdate::checkSpins()
{
    const DailyBonusManager& manager = DailyBonusManager::Instance();
    // Any kind of spin opens the button, but a free one alone makes it beckon. With no free spin
    // and four for crystals it is open and still.
    manager.hasAnySpins() ? lockableFortuneWheel->unlockContent() : lockableFortuneWheel->lockContent();
    if (manager.hasSpins(SpinCurrency::Free)) {
        animatedIcon->runPulseAnimation(AnimatedIconState::Ready);
        animatedIcon->startShineAnimation();
    } else {
        animatedIcon->stopShineAnimation();
        animatedIcon->disableAnimations();
    }
}

// The wheel introduces itself once. Later levels find the button locked only because its spins are used up.
void DailyWheelAutoUpdate::activateFeature(Ref<MergeGameRunner> runner)
{
    // This has to be read before followSpins sets it. Reaching level 5 passes and plans the
    // introduction; level 6 then returns here.
    if (isFollowingSpins) return;
    followSpins();
    GameScene::activeScene()->lockerRoutes->addPlanActionLastAsync(
        "DailyWheelAutoUpdate_FortuneWheelMainRoute_startRoute",
        [runner] { return FortuneWheelMainRoute::startRoute(runner); });
}

void DailyWheelAutoUpdate::onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene)
{
    if (lockableFortuneWheel->isLocked)
        onLockedContentClick(*runner, *scene);
    else
        onOpenedContentClick(runner, *scene);
}

void DailyWheelAutoUpdate::onLockedContentClick(const MergeGameRunner& runner, GameScene& scene)
{
    static_assert(GameStory::FORTUNE_WHEEL_MIN_LEVEL == 5, "The level is part of the text's key");
    // The lock itself doesn't tell its cause, so the level picks the text.
    const bool isTooEarly = runner.currentPlayerLevel() < GameStory::FORTUNE_WHEEL_MIN_LEVEL;
    scene.showToast(Translation::_(isTooEarly ? _("Reach level 5 to unlock") : _("Come back tomorrow!")));
}

void DailyWheelAutoUpdate::onOpenedContentClick(Ref<MergeGameRunner> runner, GameScene& scene) const
{
    scene.planRouteIfNotScheduled("DailyWheelAutoUpdate_onOpenedContentClick", context,
        [runner] { return FortuneWheelMainRoute::startRoute(runner); });
}

}
