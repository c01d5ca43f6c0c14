#pragma once

#include "engine/core/clock.h"
#include "engine/device/device_service.h"

#include <map>
#include <optional>

namespace quarrytide {

struct NotificationChannel {
    std::string id, name, description;
    int importance = 3;
};

struct LocalNotification {
    std::string title, text, group, data;
    LocalTime time;
};

// Notes that remind a player who is away of the game. The stand-in keeps them and shows none.
class Notifications : public DeviceService<Notifications> {
public:
    virtual void registerChannel(const NotificationChannel& channel);
    virtual int schedule(const LocalNotification& notification, const std::string& channel); // answers its id
    virtual void cancel(int id); // also an unknown one, or one that was shown already
    virtual Task<std::string> pushToken(); // empty when the player allows no notifications
    virtual void lookAtClock() { } // Each frame calls this, also while the game is paused.

    struct Opened {
        int id;
        LocalNotification notification;
    };
    std::optional<Opened> openedGame; // the one with which the player opened the game
    std::map<int, LocalNotification> scheduled; // in this run, by id
    std::string token = "local";
};

}
