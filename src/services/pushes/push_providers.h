#pragma once

#include "runtime/subjects/behavior_subject.h"
#include "services/pushes/push_records.h"

namespace quarrytide {

// Knows whether the player allows notifications at all.
class IPushNotificationProvider : public virtual Object {
public:
    BehaviorSubject<std::string> token; // the device's, once it has given one
    BehaviorSubject<bool> hasPermission{false};
    virtual void init() = 0;
};

// Plans notifications on the device.
class IOfflinePushNotificationProvider : public virtual Object {
public:
    virtual void onPushesReady() = 0;
    virtual void schedulePushes(const std::vector<SinglePushInfo>& pushes) = 0;
    virtual void cancelPushes(const std::vector<PushId>& ids) = 0;
    virtual bool isPending(const std::string& systemId) const = 0; // neither shown nor cancelled yet
};

// Asks the analytics service, which knows the device's push token.
class PushNotificationsProviderDevToDev final : public IPushNotificationProvider {
public:
    explicit PushNotificationsProviderDevToDev(bool useNoDevToDevMode)
        : useNoDevToDevMode(useNoDevToDevMode)
    {
    }
    void init() override;

private:
    const bool useNoDevToDevMode;
};

// Uses the device's notification service, where there is one. What it plans, it notes in PushNotifications' storage.
class OfflinePushNotificationProviderAndroid final : public IOfflinePushNotificationProvider {
public:
    static constexpr int MIN_API_LEVEL = 21;
    static constexpr auto CHANNEL_ID = "notifications";

    void onPushesReady() override;
    void schedulePushes(const std::vector<SinglePushInfo>& pushes) override;
    void cancelPushes(const std::vector<PushId>& ids) override;
    bool isPending(const std::string& systemId) const override;

private:
    void schedule(const SinglePushInfo& push);
    int debugPushes = 0;
};

}
