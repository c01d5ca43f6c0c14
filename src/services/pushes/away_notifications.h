#pragma once

#include "engine/device/notifications.h"

namespace quarrytide {

// Shows notifications on the desktop when they fall due while the game runs but isn't in front. The list is kept on the
// device. What falls due at any other time is gone: who plays sees for himself, and nobody wants old news after the
// game was closed, the machine has slept or somebody has moved the clock.
class AwayNotifications final : public Notifications {
public:
    static constexpr auto LIST_KEY = "LocalNotifications.scheduled";
    static constexpr int64_t LATE = 10'000; // milliseconds

    void made() override;
    int schedule(const LocalNotification& notification, const std::string& channel) override;
    void cancel(int id) override;
    void lookAtClock() override;

private:
    void save() const;
    int64_t secondOfLastLook = 0;
};

}
