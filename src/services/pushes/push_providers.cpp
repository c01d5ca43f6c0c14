/*
 * Plans notifications on the device, cancels them, and reports the one that opened the game.
 * Planning notes each device id in the storage of PushNotifications under its category, and
 * cancelling finds the ids there, so both save the storage when they are done. A payload with
 * category and variant travels with each notification and is read again in onPushesReady. That
 * method also registers the channel which schedule names.
 */
#include "services/pushes/push_providers.h"

#include "data/time/time_utils.h"
#include "engine/core/log.h"
#include "engine/device/notifications.h"
#include "services/bridge/android_device_info.h"
#include "services/pushes/push_notifications.h"

#include <charconv>

namespace quarrytide {

namespace {
// The ids as the game stores them; a text that is no number belongs to nothing.
std::optional<int> deviceId(const std::string& systemId)
{
    int id = 0;
    const char* end = systemId.data() + systemId.size();
    const auto read = std::from_chars(systemId.data(), end, id);
    // The number must fill the whole text: "12" gives 12, while "12a" stops at the letter and
    // gives nothing. A number too large for an int gives nothing either.
    return read.ec == std::errc() && read.ptr == end ? std::optional(id) : std::nullopt;
}

bool hasNotifications()
{
    return AndroidDeviceInfo::androidApiVersion() >= OfflinePushNotificationProviderAndroid::MIN_API_LEVEL;
}
}

void OfflinePushNotificationProviderAndroid::onPushesReady()
{
    if (!hasNotifications()) return;
    auto& device = Notifications::current();
    device.registerChannel({CHANNEL_ID, "Notifications", "game notifications", 3});

    const auto& opened = device.openedGame;
    logInfo("[PushAndroid] lastNotification " + (opened ? std::to_string(opened->id) : ""));
    if (!opened) return;
    const auto& [title, text, group, data, time] = opened->notification;
    logInfo("[PushAndroid] data " + data);
    logInfo("[PushAndroid] text " + text);
    // Without a readable payload there is no category to report, so such a notification is logged
    // but never reaches the subject.
    if (const auto payload = PushPayload::readPayload(data))
        PushNotifications::openedFromPush().setValue(
            make<SinglePushInfo>(SinglePushInfo{{payload->variant, title, text}, {payload->category},
                TimeUtilsMS::DeviceNow(), std::to_string(opened->id)}));
}

void OfflinePushNotificationProviderAndroid::schedulePushes(const std::vector<SinglePushInfo>& pushes)
{
    if (!hasNotifications()) return;
    try {
        for (const auto& push : pushes) schedule(push);
    } catch (...) {
        PushNotifications::saveOfflinePushes(); // those planned before can still be cancelled
        throw;
    }
    PushNotifications::saveOfflinePushes();
}

void OfflinePushNotificationProviderAndroid::schedule(const SinglePushInfo& push)
{
    const int64_t now = TimeUtilsMS::DeviceNow();
    // In debug mode the planned time is ignored and the notifications follow each other 3, 6, 9
    // seconds from now. The counter is not reset between calls, so a later batch goes on from
    // there.
    const int64_t delay = PushNotifications::isPushDebugMode() ? 3000 * ++debugPushes : push.deliveryTime - now;
    // A moment that has come or gone is left out, and no id is noted for it.
    if (delay < 1) return;

    PushPayload payload;
    payload.category = push.pushId.pushCategory;
    payload.variant = push.text.variantId;
    const int id = Notifications::current().schedule(
        {push.text.title, push.text.text, payload.category, payload.toJSON().ToString(), Clock::toLocal(now + delay)},
        CHANNEL_ID);
    // Ids are appended, so a category with several repeats keeps them all and can be cancelled as
    // a whole.
    PushNotifications::offlinePushStorage()->getOrCreate(push.pushId).pushIds.push_back(std::to_string(id));
}

void OfflinePushNotificationProviderAndroid::cancelPushes(const std::vector<PushId>& ids)
{
    if (!hasNotifications()) return;
    for (const auto& pushId : ids)
        for (const auto& systemId :
            std::exchange(PushNotifications::offlinePushStorage()->getOrCreate(pushId).pushIds, {}))
            if (const auto id = deviceId(systemId)) Notifications::current().cancel(*id);
    PushNotifications::saveOfflinePushes();
}

bool OfflinePushNotificationProviderAndroid::isPending(const std::string& systemId) const
{
    const auto id = deviceId(systemId);
    return id && Notifications::current().scheduled.contains(*id);
}

}
