/*
 * Records each request with note() and holds the scheduled notifications in a map by id, from
 * which cancelling removes them.
 */
#include "engine/device/notifications.h"

#include "engine/files/preferences.h"

namespace quarrytide {

namespace {
constexpr auto lastIdKey = "LocalNotifications.lastId"; // the game keeps ids across runs, so none comes twice
}

void Notifications::registerChannel(const NotificationChannel& channel)
{
    note("register " + channel.id);
}

int Notifications::schedule(const LocalNotification& notification, const std::string& channel)
{
    note("schedule " + notification.title + " in " + channel);
    // Counts on from the stored id: after 41 this one is 42, and 42 is stored for the next call.
    const int id = Preferences::integer(lastIdKey) + 1;
    Preferences::set(lastIdKey, id);
    scheduled[id] = notification;
    return id;
}

void Notifications::cancel(int id)
{
    note("cancel " + std::to_string(id));
    scheduled.erase(id);
}

Task<std::string> Notifications::pushToken()
{
    co_await nextFrame();
    co_return token;
}

}
