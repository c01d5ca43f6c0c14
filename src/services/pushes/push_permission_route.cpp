#include "services/pushes/push_permission_route.h"

#include "engine/core/log.h"

namespace quarrytide {

void PushPermissionRoute::onLaunch()
{
    if (!PushSupport::hasGivenPermissions()) PushSupport::askForPermissions();
}

void PushPermissionRoute::checkPushPermissions()
{
    if (PushSupport::hasGivenPermissions()) return;
    PushSupport::askForPermissions();
    logInfo("Non interactive ready");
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
