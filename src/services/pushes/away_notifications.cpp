/*
 * Keeps planned notifications in a stored list and shows those that fall due while the game runs
 * in the background. Scheduling and cancelling go through the base class and then rewrite the
 * whole list, while lookAtClock takes out what is due without saving. That needs no write, because
 * made() skips past entries when it loads the list.
 */
#include "services/pushes/away_notifications.h"

#include "data/json/json_support.h"
#include "engine/device/system_services.h"
#include "engine/files/preferences.h"
#include "engine/scene/frame_loop.h"

namespace quarrytide {

namespace {
struct StoredNotification : JSONSupport {
    int id = 0;
    LocalNotification notification;

    void fields(Fields& f) override
    {
        // The same function reads and writes. The time is stored in UTC, so f() either writes this
        // value or replaces it, and the last line turns it back into local time.
        int64_t time = Clock::toUtc(notification.time);
        f("id", id);
        f("title", notification.title);
        f("text", notification.text);
        f("group", notification.group);
        f("data", notification.data);
        f("time", time);
        notification.time = Clock::toLocal(time);
    }
};
}

void AwayNotifications::made()
{
    for (const auto& [id, notification] :
        JSONArray::read<StoredNotification>(JSONArray(Preferences::text(LIST_KEY, "[]"))))
        if (Clock::toUtc(notification.time) > Clock::utcMilliseconds()) scheduled[id] = notification;
}

int AwayNotifications::schedule(const LocalNotification& notification, const std::string& channel)
{
    const int id = Notifications::schedule(notification, channel);
    save();
    return id;
}

void AwayNotifications::cancel(int id)
{
    Notifications::cancel(id);
    save();
}

void AwayNotifications::save() const
{
    std::vector<StoredNotification> list;
    for (const auto& [id, notification] : scheduled) {
        auto& stored = list.emplace_back();
        stored.id = id;
        stored.notification = notification;
    }
    Preferences::set(LIST_KEY, JSONArray::toArray(list).ToString());
}

void AwayNotifications::lookAtClock()
{
    const int64_t now = Clock::utcMilliseconds();
    // Looks once per second of the clock: after a look at 12,300 ms, one at 12,900 ms returns at
    // once, as both are in second 12.
    if (std::exchange(secondOfLastLook, now / 1000) == now / 1000) return;
    const bool isWanted = !token.empty() && !FrameLoop::isInFront();
    std::erase_if(scheduled, [&](const auto& entry) {
        const LocalNotification& notification = entry.second;
        const int64_t late = now - Clock::toUtc(notification.time);
        // With LATE at 10,000, a note that is 9,999 ms late is still shown and one that is 10,000
        // ms late isn't. Both leave the list, as does any due note while the game is in front.
        if (isWanted && late >= 0 && late < LATE)
            SystemServices::current().showNote(notification.title, notification.text);
        return late >= 0;
    });
}

}
