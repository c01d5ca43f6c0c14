#pragma once

#include "engine/core/task.h"
#include "services/pushes/push_providers.h"

#include <functional>

namespace quarrytide {

// Plans notifications that remind the player later. Requests wait until the player's permission is known; those of a
// run that ends before are lost. Nothing here throws.
class PushNotifications {
public:
    // Runs at each log-in. The first providers stay.
    static Task<> initWithOffline(
        Own<IPushNotificationProvider> remoteProvider, Own<IOfflinePushNotificationProvider> offlineProvider);

    static void schedulePush(const OfflinePushInfo& info, const PushDeliveryConfig& delivery);
    static void cancelPush(const PushId& pushId);
    static bool isScheduled(const PushId& pushId); // something of its kind is still to come

    static IBehaviorSubject<Own<SinglePushInfo>> openedFromPush(); // none unless the player came by a notification
    static Task<std::string> onPushNotificationTokenReady(); // ends with the device's token, once there is one

    static bool isPushDebugMode(); // notifications come within seconds
    static Own<OfflinePushStorage> offlinePushStorage(); // none before it was read
    static void saveOfflinePushes();

private:
    using Request = std::function<void(IOfflinePushNotificationProvider&)>;
    static void addSubscriber(Request request);
    static void onPushesReady(bool isReady);
};

}
