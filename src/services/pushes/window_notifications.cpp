/*
 * Shows planned notifications as notes inside the window and keeps the list of them in the
 * preferences. Planning and cancelling change the map of the base class and then write it out;
 * made reads it back at the start. Once a second, entries that have fallen due leave the map, and
 * those that may be shown join a queue. The queue gives up its first entry when no note is on
 * show, and each note destroys itself after its stay.
 */
#include "services/pushes/window_notifications.h"

#include "data/json/json_support.h"
#include "engine/files/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/stock_art.h"
#include "runtime/app/each_second.h"
#include "services/bridge/desk_layer.h"

namespace quarrytide {

namespace {
// The stored form of one planned notification. Its time is written in UTC, so a change of time
// zone between two sessions does not move the moment.
struct StoredNotification : JSONSupport {
    int id = 0;
    LocalNotification notification;

    void fields(Fields& f) override
    {
        // The same method serves writing and reading. For writing, the conversion to UTC before
        // the fields counts; for reading, f replaces the value and the conversion after them
        // carries it into the notification.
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

// A note that slides in, stays for a while and leaves again. A tap sends it away.
class NotificationNote final : public Component {
public:
    static constexpr float slideSeconds = 0.35f, staySeconds = 5;
    static constexpr float hidden = 640, shown = 440; // where its middle is

    static Ref<NotificationNote> create(const LocalNotification& notification);
    void everyFrame() override
    {
        time += Clock::frameSeconds();
        const float leaving = (time - slideSeconds - staySeconds) / slideSeconds;
        // Runs from 1 (hidden) to 0 (shown) and back, and is squared for a soft stop. At 0 s the
        // note is at 640, at 0.175 s out is 0.5 and the height 440 + 200 * 0.25 = 490, from 0.35 s
        // to 5.35 s it rests at 440, and at 5.7 s it is destroyed.
        const float out = std::clamp(std::max(1 - time / slideSeconds, leaving), 0.0f, 1.0f);
        plate->object()->move({0, shown + (hidden - shown) * out * out});
        if (leaving >= 1) object()->destroy();
    }

private:
    Ref<Sprite> plate;
    float time = 0;
};

Ref<NotificationNote> NotificationNote::create(const LocalNotification& notification)
{
    const auto root = createDeskLayer("Notification", 0);
    const auto note = root->addComponent<NotificationNote>();
    note->plate = putOnDesk<Sprite>(root, "Part", {0, hidden}, {980, 160}, 0);
    note->plate->picture = StockArt::plate(Palette::cream);
    const auto plate = note->plate->object();
    // A tap moves the clock on to 5.35 s, where the leaving begins. The max keeps a note that is
    // already leaving, say at 5.5 s, from being set back.
    plate->addComponent<Button>()->onClick.AddListener(
        note, [note] { note->time = std::max(note->time, slideSeconds + staySeconds); });

    putOnDesk<Sprite>(plate, "Part", {-410, 2}, {110, 110}, 1)->picture = StockArt::emoji("🏝");
    const bool titled = !notification.title.empty();
    const auto write = [&plate](const std::string& text, float y, float height, float size, unsigned color) {
        const auto label = putOnDesk<Label>(plate, "Part", {60, y}, {790, height}, 1);
        label->text = text;
        label->color = Color::hex(color);
        label->style.size = size;
        label->style.align = TextAlign::Left;
        label->style.codes = TextCodes::None;
    };
    if (titled) write(notification.title, 36, 50, 40, Palette::brown);
    write(notification.text, titled ? -24 : 4, titled ? 70 : 110, 30, 0x8a6a48);
    return note;
}

void WindowNotifications::made()
{
    // Entries whose time has passed are not taken over, and the stored list loses them at the next
    // save.
    for (const auto& [id, notification] :
        JSONArray::read<StoredNotification>(JSONArray(Preferences::text(LIST_KEY, "[]"))))
        if (Clock::toUtc(notification.time) > Clock::utcMilliseconds()) scheduled[id] = notification;
    EachSecond::Instance().signalEachSecond.AddListener(this, &WindowNotifications::onEachSecond);
}

int WindowNotifications::schedule(const LocalNotification& notification, const std::string& channel)
{
    const int id = Notifications::schedule(notification, channel);
    // Must follow the call to the base class, which changes the map that save writes out.
    save();
    return id;
}

void WindowNotifications::cancel(int id)
{
    Notifications::cancel(id);
    save();
}

void WindowNotifications::save() const
{
    std::vector<StoredNotification> list;
    for (const auto& [id, notification] : scheduled) {
        auto& stored = list.emplace_back();
        stored.id = id;
        stored.notification = notification;
    }
    Preferences::set(LIST_KEY, JSONArray::toArray(list).ToString());
}

void WindowNotifications::onEachSecond()
{
    const int64_t now = Clock::utcMilliseconds();
    const size_t before = scheduled.size();
    // Whatever is due leaves the map, shown or not. An entry 4 seconds late is queued if there is
    // a token; one 10 seconds late, or any without a token, is dropped.
    std::erase_if(scheduled, [&](const auto& entry) {
        const int64_t late = now - Clock::toUtc(entry.second.time);
        const bool allowed = !token.empty();
        if (late >= 0 && late < LATE && allowed) waiting.push_back(entry.second);
        return late >= 0;
    });
    // Saves only after a change, so the preferences are not written each second.
    if (scheduled.size() != before) save();

    if (waiting.empty() || shownNote) return;
    shownNote = NotificationNote::create(waiting.front());
    waiting.pop_front();
}

}
