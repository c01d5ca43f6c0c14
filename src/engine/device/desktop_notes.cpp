#include "engine/device/desktop_notes.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <systemd/sd-bus.h>
#include <thread>
#include <utility>

namespace quarrytide {

namespace {
struct DesktopNote {
    std::string title, text;
};

using Bus = std::unique_ptr<sd_bus, decltype(&sd_bus_close_unref)>;
constexpr uint64_t patience = 10'000'000; // Microseconds for the service's answer. A later reminder is no use.
}

struct DesktopNotes::Outbox {
    const std::string gameName;
    const Pixels icon;
    std::mutex lock;
    std::condition_variable changed;
    std::deque<DesktopNote> notes = {};
    bool closed = false;

    void deliver();
    bool send(sd_bus* bus, const DesktopNote& note) const;
    void appendIcon(sd_bus_message* message) const;
};

DesktopNotes::DesktopNotes(std::string gameName, Pixels icon)
    : outbox(new Outbox{std::move(gameName), std::move(icon)})
{
}

DesktopNotes::~DesktopNotes()
{
    std::lock_guard guard(outbox->lock);
    outbox->closed = true;
    outbox->changed.notify_one();
}

void DesktopNotes::show(std::string title, std::string text)
{
    if (!std::exchange(hasThread, true)) std::thread([outbox = outbox] { outbox->deliver(); }).detach();
    std::lock_guard guard(outbox->lock);
    outbox->notes.push_back({std::move(title), std::move(text)});
    outbox->changed.notify_one();
}

// ---- On the thread ------------------------------------------------------------------------------------------------

namespace {
Bus openBus()
{
    sd_bus* bus = nullptr;
    sd_bus_open_user(&bus);
    return {bus, &sd_bus_close_unref};
}

// The service takes the text for markup.
std::string withoutMarkup(const std::string& text)
{
    std::string plain;
    for (const char letter : text) {
        const std::string_view written = letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : letter == '>' ? "&gt;" : "";
        written.empty() ? plain += letter : plain += written;
    }
    return plain;
}
}

// The connection stays open: some desktops take a note away when its sender leaves the bus. When a note can't be shown,
// what waits behind it is dropped as well, since the bus may have hung for long.
void DesktopNotes::Outbox::deliver()
{
    Bus bus(nullptr, &sd_bus_close_unref);
    std::unique_lock guard(lock);
    while (true) {
        changed.wait(guard, [this] { return closed || !notes.empty(); });
        if (closed) return;
        const DesktopNote note = std::move(notes.front());
        notes.pop_front();
        guard.unlock();
        if (!bus) bus = openBus();
        const bool shown = bus && send(bus.get(), note);
        if (!shown) bus.reset();
        guard.lock();
        if (!shown) notes.clear();
    }
}

// A value that can't be appended spoils the message, and so its sending fails.
bool DesktopNotes::Outbox::send(sd_bus* bus, const DesktopNote& note) const
{
    constexpr auto service = "org.freedesktop.Notifications";
    sd_bus_message* message = nullptr;
    if (sd_bus_message_new_method_call(bus, &message, service, "/org/freedesktop/Notifications", service, "Notify") < 0)
        return false;
    const std::string& title = note.title.empty() ? gameName : note.title;
    constexpr int newNote = 0, noActions = 0, usualTime = -1;
    sd_bus_message_append(
        message, "susssas", gameName.c_str(), newNote, "", title.c_str(), withoutMarkup(note.text).c_str(), noActions);
    sd_bus_message_open_container(message, SD_BUS_TYPE_ARRAY, "{sv}");
    appendIcon(message);
    sd_bus_message_close_container(message);
    sd_bus_message_append(message, "i", usualTime);
    const int answer = sd_bus_call(bus, message, patience, nullptr, nullptr);
    sd_bus_message_unref(message);
    return answer >= 0;
}

void DesktopNotes::Outbox::appendIcon(sd_bus_message* message) const
{
    std::vector<uint8_t> bytes; // red, green, blue and alpha of each pixel
    for (const uint32_t pixel : icon.data)
        for (const int shift : {16, 8, 0, 24}) bytes.push_back(static_cast<uint8_t>(pixel >> shift));

    sd_bus_message_open_container(message, SD_BUS_TYPE_DICT_ENTRY, "sv");
    sd_bus_message_append(message, "s", "image-data");
    sd_bus_message_open_container(message, SD_BUS_TYPE_VARIANT, "(iiibiiay)");
    sd_bus_message_open_container(message, SD_BUS_TYPE_STRUCT, "iiibiiay");
    sd_bus_message_append(message, "iiibii", icon.width, icon.height, icon.width * 4, true, 8, 4);
    sd_bus_message_append_array(message, SD_BUS_TYPE_BYTE, bytes.data(), bytes.size());
    for (int open = 3; open > 0; --open) sd_bus_message_close_container(message);
}

}
