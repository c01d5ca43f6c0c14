/*
 * Keeps the HUD button in step with the daily objectives manager. A change of the objectives sets
 * the lock, the progress text and the icon's pulse anew, while a change of the count passes
 * through the base class. A click leads to a toast or to the pop-up's route, depending on the
 * lock.
 */
#include "shop/daily_objectives/daily_objectives_auto_update.h"

#include "data/translations/translation.h"
#include "shell/routes/game_story.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_label.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_route.h"
#include "shop/daily_objectives/daily_objectives_text.h"
#include "tutorials/widgets/lockable_content.h"
#include "world/feedback/animated_icon.h"

#include <utility>

namespace quarrytide {

void DailyObjectivesAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    // The manager must be set before the subscriptions and the first refresh, which use it without
    // a check.
    manager = &DailyObjectivesManager::Instance();
    manager->taskCompleted.subscribe(context, [this](int count) { updateCount(count); }, true);
    manager->onDailyObjectivesChanged.subscribe(context, [this] { refreshDailyObjectivesIcon(); });
    refreshDailyObjectivesIcon();
}

void DailyObjectivesAutoUpdate::refreshDailyObjectivesIcon()
{
    if (manager->isDailyObjectivesActive()) {
        lockable->unlockContent();
        updateDisplayProgress();
    } else {
        lockable->lockContent();
    }
    // This comes after the lock is set, because updateAttention reads it.
    updateAttention();
}

void DailyObjectivesAutoUpdate::updateDisplay(int newCount)
{
    // An early return leaves lastTaskQuantity as it was, so a count that comes while the
    // objectives are inactive isn't taken as shown.
    if (!manager || !manager->isDailyObjectivesActive()) return;
    // The last quantity starts at -1, so even a first count of 0 writes the label. The text itself
    // is read from the manager, not from newCount.
    if (std::exchange(lastTaskQuantity, newCount) != newCount) updateDisplayProgress();
    updateAttention();
}

void DailyObjectivesAutoUpdate::updateDisplayProgress() const
{
    taskCompletedQuantityLabel->setText(
        DailyObjectivesText::progress(manager->getTaskProgress(), manager->getTotalTaskQuantity()));
}

void DailyObjectivesAutoUpdate::updateAttention() const
{
    const bool isRewardWaiting = manager->hasTaskToClaim() && !lockable->isLocked;
    animatedIcon->callForAttention(isRewardWaiting ? AnimatedIconState::Done : AnimatedIconState::None);
}

void DailyObjectivesAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    if (lockable->isLocked)
        onLockedContentClick(*scene);
    else
        onOpenedContentClick(*scene);
}

void DailyObjectivesAutoUpdate::onLockedContentClick(GameScene& scene)
{
    // A change of the level stops the build here until the text below is changed too.
    static_assert(GameStory::DAILY_OBJECTIVES_MIN_LEVEL == 6, "The level is a part of the text's key");
    scene.showToast(Translation::_("Reach level 6 to unlock"));
}

void DailyObjectivesAutoUpdate::onOpenedContentClick(GameScene& scene) const
{
    scene.planRouteIfNotScheduled("DailyObjectivesAutoUpdate_onOpenedContentClick", context,
        [manager = manager] { return DailyObjectivesRoute::startRoute(manager); });
}

}
