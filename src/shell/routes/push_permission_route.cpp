/*
 * Asks for notification permission where it is missing, either directly or after a pop-up that
 * explains it. The launch and the mini route both end in askNonInteractive(); the mini route gets
 * there through a step that it plans at the end of the scene's queue.
 */
#include "shell/routes/push_permission_route.h"

#include "economy/experience/experience_manager.h"
#include "engine/core/log.h"
#include "runtime/routes/call_after.h"
#include "shell/messages/notification_pop_up.h"
#include "shell/routes/game_story.h"
#include "shell/routes/mini_route.h"

namespace quarrytide {

void PushPermissionRoute::onLaunch()
{
    askNonInteractive([] { });
}

void PushPermissionRoute::checkPushPermissions()
{
    if (!PushSupport::hasGivenPermissions()) askNonInteractive([] { logInfo("Non interactive ready"); });
}

Task<> PushPermissionRoute::checkPermissionsAsync()
{
    checkPushPermissions();
    co_return;
}

void PushPermissionRoute::askNonInteractive(const std::function<void()>& callback)
{
    if (!PushSupport::hasGivenPermissions()) PushSupport::askForPermissions();
    callback();
}

Task<> PushPermissionRoute::explainAndAsk(Ref<GameScene> scene)
{
    // Only Yes leads to the request. Any other answer just ends the task, so the callback of
    // askInteractive() doesn't depend on what the player chose.
    if (co_await NotificationPopUp::create(scene) == MessageAnswer::Yes) askNonInteractive([] { });
}

void PushPermissionRoute::askInteractive(const Ref<GameScene>& scene, std::function<void()> callback)
{
    forget(callAfter(explainAndAsk(scene), std::move(callback)));
}

void PushMiniRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams& params)
{
    // The level must lie above the threshold: a player exactly on it is still skipped.
    if (ExperienceManager::Instance().mainExperienceLevel() <= GameStory::AskPushPermissions || params.freshStart)
        return;
    scene->lockerRoutes->addPlanActionLastAsync(
        "PushRoute_miniRoute_checkPushPermissions", &PushPermissionRoute::checkPermissionsAsync);
}

}
