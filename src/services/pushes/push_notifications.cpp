/*
 * Plans and cancels offline notifications, holding requests back until the player's permission is
 * there. initWithOffline sets the providers, reads the storage and then listens for the
 * permission; onPushesReady passes the held requests on in the order they came. Planning and
 * cancelling both go through addSubscriber, which either runs a request at once or queues it.
 * Exceptions from a request are caught one by one, so a failed one doesn't stop the rest.
 */
#include "services/pushes/push_notifications.h"

#include "data/storage/key_value_reader.h"
#include "data/storage/secured_key_value.h"
#include "engine/device/device_info.h"
#include "engine/scene/scene_tree.h"
#include "runtime/util/u_random.h"

namespace quarrytide {

namespace {
constexpr auto PUSH_DEBUG_KEY = "push.debug";
constexpr auto OFFLINE_PUSH_KEY = "offline.pushes";

struct PushState {
    Own<IPushNotificationProvider> provider;
    Own<IOfflinePushNotificationProvider> offlineProvider;
    BehaviorSubjectNotNull<SinglePushInfo> openedFromPush;
    Completion<std::string> token;
    std::vector<std::function<void(IOfflinePushNotificationProvider&)>> pending;
    Own<OfflinePushStorage> storage;
    bool offlinePushesReady = false;
    Own<ManualSubjectContext> context = make<ManualSubjectContext>();
};
PerRun<PushState> pushState;

void onTokenArrived(const std::string& token)
{
    pushState->token.set(token);
}
}

Task<> PushNotifications::initWithOffline(
    Own<IPushNotificationProvider> remoteProvider, Own<IOfflinePushNotificationProvider> offlineProvider)
{
    // At a later log-in the new providers are dropped, and the first offline provider is told
    // again that pushes are ready if the permission is there.
    if (pushState->provider) {
        if (pushState->provider->hasPermission.value()) guarded([] { pushState->offlineProvider->onPushesReady(); });
        co_return;
    }
    pushState->provider = remoteProvider;
    pushState->offlineProvider = offlineProvider;
    remoteProvider->token.subscribe(pushState->context, &onTokenArrived, true);
    remoteProvider->init();
    const auto stored = co_await SecuredKeyValue::readAsync<OfflinePushStorage>(OFFLINE_PUSH_KEY);
    // With nothing stored yet, an empty storage takes its place, so a null one means that the
    // reading hasn't finished.
    pushState->storage = stored ? stored : make<OfflinePushStorage>();
    // Comes after the storage is set, so that no request reaches the offline provider before it.
    remoteProvider->hasPermission.subscribe(pushState->context, &onPushesReady);
}

void PushNotifications::onPushesReady(bool isReady)
{
    logInfo(std::string("[PushNotifications] onPushesReady ") + (isReady ? "True" : "False"));
    if (!isReady) return;
    auto& offlineProvider = *pushState->offlineProvider;
    guarded([&] { offlineProvider.onPushesReady(); });
    // Set before the queue is emptied, so a request made by another request runs at once. The
    // exchange moves the queue out first, which keeps the loop's list unchanged.
    pushState->offlinePushesReady = true;
    for (const auto& request : std::exchange(pushState->pending, {})) guarded([&] { request(offlineProvider); });
}

void PushNotifications::addSubscriber(Request request)
{
    if (pushState->offlinePushesReady)
        guarded([&] { request(*pushState->offlineProvider); });
    else
        pushState->pending.push_back(std::move(request));
}

void PushNotifications::schedulePush(const OfflinePushInfo& info, const PushDeliveryConfig& delivery)
{
    // A new series replaces the old one of the same id. This holds for queued requests too, since
    // the cancellation is queued ahead of the series.
    cancelPush(info.pushId);
    std::vector<SinglePushInfo> series;
    for (int i = 0; i < delivery.totalPushes && !info.variants.empty(); ++i) {
        // With a first time of 1000, an interval of 500 and three pushes, the times are 1000, 1500
        // and 2000.
        const int64_t time = delivery.firstPushTime + i * delivery.repeatInterval;
        // The variant is drawn anew for each push, so the texts within a series can differ.
        series.push_back({URandom::getArrayRandomElement(info.variants), info.pushId, time, {}});
    }
    addSubscriber([series = std::move(series)](auto& provider) { provider.schedulePushes(series); });
}

void PushNotifications::cancelPush(const PushId& pushId)
{
    addSubscriber([pushId](auto& provider) { provider.cancelPushes({pushId}); });
}

// The storage also names notifications that were shown already. They must not keep the next one from being planned.
bool PushNotifications::isScheduled(const PushId& pushId)
{
    if (!pushState->storage) {
        logException("[Caught] offlinePushStorage is null");
        return false;
    }
    // The provider is asked about each stored id, and one that is still pending is enough.
    return std::ranges::any_of(pushState->storage->getOrCreate(pushId).pushIds,
        [](const std::string& id) { return pushState->offlineProvider->isPending(id); });
}

IBehaviorSubject<Own<SinglePushInfo>> PushNotifications::openedFromPush()
{
    return pushState->openedFromPush;
}

Task<std::string> PushNotifications::onPushNotificationTokenReady()
{
    return pushState->token.task();
}

bool PushNotifications::isPushDebugMode()
{
    return DeviceInfo::current().debugBuild && GameTestSwitch::readInt(PUSH_DEBUG_KEY) > 0;
}

Own<OfflinePushStorage> PushNotifications::offlinePushStorage()
{
    return pushState->storage;
}

void PushNotifications::saveOfflinePushes()
{
    // Only for use once the storage has been read, as it is dereferenced here.
    SecuredKeyValue::writeAsyncLater(OFFLINE_PUSH_KEY, *pushState->storage);
}

}
