#pragma once

#include "engine/device/notifications.h"

#include <deque>

namespace quarrytide {

class NotificationNote;

// Shows notifications at the upper edge of the window when they fall due while the game runs, one after the other. The
// list is kept on the device. What falls due while nobody could see it is gone, whether the game was closed or hidden,
// or somebody has moved the clock.
class WindowNotifications final : public Notifications {
public:
    static constexpr auto LIST_KEY = "LocalNotifications.scheduled";
    static constexpr int64_t LATE = 10'000; // milliseconds

    void made() override;
    int schedule(const LocalNotification& notification, const std::string& channel) override;
    void cancel(int id) override;

private:
    void save() const;
    void onEachSecond();

    std::deque<LocalNotification> waiting; // for the note before them to go
    Ref<NotificationNote> shownNote;
};

}
