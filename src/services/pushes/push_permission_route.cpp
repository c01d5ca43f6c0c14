/*
 * Asks for the permission to show notifications, either directly or after a pop-up of the game's
 * own. Both ways run a callback at the end, which is not told what the player decided. The mini
 * route adds the direct question to the end of a plan of actions.
 */
#include "services/pushes/push_permission_route.h"

#include "engine/core/log.h"
#include "shell/scenes/message_pop_up.h"

namespace quarrytide {

void PushPermissionRoute::onLaunch()
{
    askNonInteractive([] { });
}

void PushPermissionRoute::checkPushPermissions()
{
    if (!PushSupport::hasGivenPermissions()) askNonInteractive([] { logInfo("Non interactive ready"); });
}

void PushPermissionRoute::askNonInteractive(const std::function<void()>& callback)
{
    // Asks only while the permission is missing, but the callback runs in either case.
    if (!PushSupport::hasGivenPermissions()) PushSupport::askForPermissions();
    callback();
}

void PushPermissionRoute::askInteractive(const Ref<GameScene>& scene, std::function<void()> callback)
{
    // Both handlers of the pop-up share this one callback. The first to run takes it out and
    // leaves an empty function behind, so a second call does nothing.
    const auto waiting = std::make_shared<std::function<void()>>(std::move(callback));
    const auto onEnd = [waiting] {
        if (const auto once = std::exchange(*waiting, {})) once();
    };
    NotificationPopUp::create(scene, [onEnd] { askNonInteractive(onEnd); }, onEnd);
}

void PushMiniRoute::miniRoute(const Ref<RoutesLocker>& lockerRoutes, int mainExperienceLevel, bool freshStart)
{
    if (mainExperienceLevel < MIN_LEVEL || freshStart) return;
    lockerRoutes->addPlanActionLastAsync("PushRoute_miniRoute_checkPushPermissions", [] {
        PushPermissionRoute::checkPushPermissions();
        return finishedTask();
    });
}

}
