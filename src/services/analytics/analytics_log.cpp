/*
 * Writes analytics events as lines of text to a log file. sendPacked() only queues an event with
 * its time and asks for a write; a task on the main thread then hands the write to a worker, which
 * unpacks, formats and masks the events. The queue and the stream have a mutex each, so adding an
 * event never waits for the disk.
 */
#include "services/analytics/analytics_log.h"

#include "data/json/game_settings.h"
#include "data/time/time_utils.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/files/files.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <mutex>

namespace quarrytide {

namespace {
// Keys are compared exactly, case included, so another spelling needs an entry of its own.
constexpr auto names = std::to_array<std::string_view>({"character_name", "friend_name"});
constexpr auto secrets = std::to_array<std::string_view>({"userId", "newUserId", "playerId", "friend_userID", "appId",
    "appSecret", "appToken", "apiKey", "gameID", "SDKKey", "token"});
constexpr uintmax_t fullSize = 4'000'000; // then the next start begins a new file

std::string textOf(const AnalyticsValue& value)
{
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    return std::visit([](const auto& number) { return fmt::to_string(number); }, value);
}

std::string oneLine(std::string text)
{
    // A line break inside a value would split an event. As unsigned char, a UTF-8 byte such as
    // 0xC3 is 195, not -61, and survives.
    std::ranges::replace_if(text, [](unsigned char letter) { return letter < ' '; }, ' ');
    return text;
}
}

// Events wait here until a thread unpacks and writes them.
class AnalyticsLog::File {
public:
    explicit File(const std::string& path)
    {
        std::error_code none;
        // For a missing file file_size() returns the largest uintmax_t, which would pass for full;
        // hence the check of the error.
        const bool full = std::filesystem::file_size(path, none) > fullSize && !none;
        stream.open(path, full ? std::ios::trunc : std::ios::app);
        if (!stream) logWarning("Can't write " + path);
    }
    void add(const std::string& service, PackedEvent packed)
    {
        std::lock_guard guard(lock);
        entries.push_back({Clock::utcMilliseconds(), service, std::move(packed)});
    }
    void write()
    {
        // Taken before the queue is emptied: otherwise a second worker could write a later batch
        // ahead of this one.
        std::lock_guard owner(writing);
        std::unique_lock guard(lock);
        // Takes the whole queue, so add() is free again while the lines are formatted and written.
        const auto due = std::exchange(entries, {});
        guard.unlock();
        for (const Entry& entry : due) stream << lineOf(entry) << '\n';
        stream.flush();
    }

private:
    struct Entry {
        int64_t time;
        std::string service;
        PackedEvent packed;
    };
    static std::string lineOf(const Entry& entry)
    {
        const auto [name, values] = entry.packed();
        std::string line =
            fmt::format("{}  {}: {}", TimeUtilsMS::getDateAndTimeString(entry.time), entry.service, name);
        for (const auto& [key, value] : values)
            line.append("  ").append(key).append("=").append(shown(key, textOf(value)));
        return oneLine(std::move(line));
    }

    std::mutex writing; // Whoever holds it owns the stream.
    std::ofstream stream;
    std::mutex lock;
    std::vector<Entry> entries;
};

void AnalyticsLog::start()
{
    const std::string& folder = Files::persistentFolder();
    if (!folder.empty() && GameSettings::section("analytics").getBool("eventLog"))
        Analytics::replaceWith(make<AnalyticsLog>(folder + "/events.log"));
}

AnalyticsLog::AnalyticsLog(const std::string& path)
    : file(std::make_shared<File>(path))
{
}

AnalyticsLog::~AnalyticsLog()
{
    // Writes what is still queued, after waiting for a worker that is in the middle of a write.
    file->write();
}

void AnalyticsLog::sendPacked(const std::string& service, PackedEvent packed)
{
    file->add(service, std::move(packed));
    writeSoon();
}

// One move of the player makes a dozen lines, which share a single write.
void AnalyticsLog::writeSoon()
{
    if (std::exchange(isWriteDue, true)) return;
    MainThread::post([self = Ref(this)] {
        if (!self) return;
        // Cleared before the worker starts, so an event that comes during the write posts a new
        // one instead of staying in the queue.
        self->isWriteDue = false;
        // The worker holds the file, not the log, which may be gone by then.
        forget(onWorker([file = self->file] { file->write(); }));
    });
}

std::string AnalyticsLog::shown(std::string_view key, std::string value)
{
    if (std::ranges::find(names, key) != names.end()) return "***";
    if (std::ranges::find(secrets, key) != secrets.end()) return masked(value);
    return value;
}

std::string AnalyticsLog::shown(const StatisticsParameters* parameters)
{
    StatisticsParameters visible;
    if (parameters)
        for (const auto& [key, value] : parameters->getValues()) {
            // Only text is masked; other values are passed on as they are.
            const auto* text = std::get_if<std::string>(&value);
            visible.setKey(key, text ? StatisticsParameters::Value(shown(key, *text)) : value);
        }
    return StatisticsParameters::convertToString(parameters ? &visible : nullptr);
}

JSONObject AnalyticsLog::shown(const JSONObject& values)
{
    JSONObject visible;
    for (const auto& [key, value] : values.root()) {
        const auto text = value.getString();
        visible.set(key, text ? JSONType(shown(key, *text)) : value);
    }
    return visible;
}

}
