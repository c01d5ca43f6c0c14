/*
 * Passes the analytics service's answer on to the provider's subjects; a failed answer withdraws
 * the permission but leaves the last token in place.
 */
#include "engine/core/log.h"
#include "services/analytics/statistics_providers.h"
#include "services/pushes/push_providers.h"

namespace quarrytide {

void PushNotificationsProviderDevToDev::init()
{
    Statistics2_DevToDev::setPushTokenCallback(
        useNoDevToDevMode, [self = ownOf(*this)](bool success, const std::string& newToken) {
            logInfo(std::string("DevToDev push token: ") + (success ? "True/" : "False/") + masked(newToken));
            // Set before the token, so whoever listens to the token already finds the permission
            // given.
            self->hasPermission.setValue(success);
            if (success) self->token.setValue(newToken);
        });
}

}
