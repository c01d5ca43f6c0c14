/*
 * Keeps a map of preferences in step with one text file. The constructor parses the file and
 * starts a thread; change() only queues, and write() takes the queue, merges it into the stored
 * values and writes the whole file anew. Two mutexes split the work: "writing" covers the stored
 * values and the disk, "lock" covers the queue and is held briefly, so a change doesn't wait for
 * the disk. Where both are needed, "writing" comes first.
 */
#include "engine/files/preferences_file.h"

#include "engine/core/log.h"
#include "engine/files/files.h"

#include <charconv>
#include <chrono>
#include <fmt/format.h>
#include <optional>
#include <utility>
#include <zlib.h>

namespace quarrytide {

namespace {
constexpr auto gatheringTime = std::chrono::milliseconds(40); // changes of a few frames share one write
constexpr auto retryTime = std::chrono::seconds(1);

// One line a value: its kind, key and value with tabs between them. The last line holds the checksum of all others.
constexpr std::string_view heading = "quarrytide preferences 1\n";

// Tabs and line ends separate the fields of the format, so none may stand inside a key or a text.
std::string escaped(std::string_view text)
{
    std::string result;
    result.reserve(text.size());
    for (const char c : text) {
        if (c == '\\')
            result += "\\\\";
        else if (c == '\n')
            result += "\\n";
        else if (c == '\t')
            result += "\\t";
        else
            result += c;
    }
    return result;
}

std::string unescaped(std::string_view text)
{
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '\\' || i + 1 == text.size()) {
            result += text[i];
            continue;
        }
        const char c = text[++i];
        // Any other letter after a backslash stands for itself, which also turns a doubled
        // backslash back into one.
        result += c == 'n' ? '\n' : c == 't' ? '\t' : c;
    }
    return result;
}

std::string checksum(std::string_view text)
{
    return fmt::format("{:08x}\n", crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size()));
}

std::string print(const PreferenceMap& values)
{
    std::string result(heading);
    for (const auto& [key, shared] : values) {
        const Preference& value = *shared;
        // The letter follows the order of the kinds in Preference, so reordering that variant
        // would change the format. A float 0.5 under "volume" gives "f", "volume" and "0.5" with
        // tabs between them.
        result += "ift"[value.index()];
        result += '\t' + escaped(key) + '\t';
        if (const auto* text = std::get_if<std::string>(&value))
            result += escaped(*text);
        else if (const auto* number = std::get_if<float>(&value))
            result += fmt::format("{}", *number);
        else
            result += fmt::format("{}", std::get<int32_t>(value));
        result += '\n';
    }
    return result + checksum(result);
}

template <class Number>
std::optional<Preference> parseNumber(std::string_view text)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be the number: "12x" fails, and so does an integer beyond 32 bits.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

std::optional<PreferenceMap> parse(std::string_view content)
{
    // Eight hexadecimal digits and a line end, as checksum() prints them.
    constexpr size_t checksumSize = 9;
    if (!content.starts_with(heading) || content.size() < heading.size() + checksumSize) return std::nullopt;
    const auto body = content.substr(0, content.size() - checksumSize);
    if (content.substr(body.size()) != checksum(body)) return std::nullopt;
    PreferenceMap values;
    for (auto rest = body.substr(heading.size()); !rest.empty();) {
        const auto line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(line.size() + 1);
        // The search starts behind the kind and its tab. In "i", "level", "7" the key fills places
        // 2 to 6, keyEnd is 7 and the value starts at 8. A shorter or empty line finds no tab, so
        // line[0] below exists.
        const size_t keyEnd = line.find('\t', 2);
        if (keyEnd == std::string_view::npos) return std::nullopt;
        const auto text = line.substr(keyEnd + 1);
        std::optional<Preference> value = line[0] == 'i' ? parseNumber<int32_t>(text)
            : line[0] == 'f'                             ? parseNumber<float>(text)
                                                         : Preference(unescaped(text));
        if (!value) return std::nullopt;
        values.insert_or_assign(unescaped(line.substr(2, keyEnd - 2)), std::make_shared<Preference>(std::move(*value)));
    }
    return values;
}

void putAside(const std::string& path)
{
    std::string aside = path + ".broken";
    // Earlier files put aside keep their names: after ".broken" come ".broken-2", ".broken-3" and
    // so on.
    for (int i = 2; Files::exists(aside); ++i) aside = fmt::format("{}.broken-{}", path, i);
    std::rename(path.c_str(), aside.c_str());
    logError(fmt::format("The preferences can't be read. They are kept as {}", aside));
}
}

PreferencesFile::PreferencesFile(std::string path)
    : path(std::move(path))
{
    if (Files::exists(this->path)) {
        const auto content = Files::read(this->path);
        if (auto values = content ? parse(*content) : std::nullopt)
            stored = std::move(*values);
        else
            putAside(this->path);
    }
    // Started last, since the thread uses the other members and the stored values were filled
    // without a lock.
    writer = std::thread([this] { writeChanges(); });
}

PreferencesFile::~PreferencesFile()
{
    {
        std::lock_guard guard(lock);
        // Set under the lock, or the writer could miss it between testing its condition and
        // falling asleep.
        stopping = true;
    }
    changed.notify_all();
    writer.join();
    write();
}

void PreferencesFile::change(std::string key, SharedPreference value)
{
    std::lock_guard guard(lock);
    changes.push_back({std::move(key), std::move(value)});
    if (changes.size() == 1) changed.notify_all(); // The writer knows of the others already, and gathers them.
}

bool PreferencesFile::write()
{
    // Waits for a write in progress, so the answer covers what that one had taken from the queue
    // too.
    std::lock_guard owner(writing);
    std::unique_lock guard(lock);
    auto fresh = std::exchange(changes, {});
    guard.unlock();
    if (fresh.empty() && !failed) return true;
    for (auto& [key, value] : fresh) {
        if (value)
            stored.insert_or_assign(std::move(key), std::move(value));
        else
            stored.erase(key);
    }
    // After a failure the changes are already merged and the queue is empty. This flag alone makes
    // the next call try again.
    failed = !Files::write(path, print(stored));
    return !failed;
}

void PreferencesFile::writeChanges()
{
    std::unique_lock guard(lock);
    bool retry = false;
    while (!stopping) {
        if (!retry) changed.wait(guard, [this] { return stopping || !changes.empty(); });
        // Only stopping cuts this wait short. Changes at 0 and 30 ms thus go out together at about
        // 40 ms, and new changes don't hasten a retry.
        changed.wait_for(guard, retry ? retryTime : gatheringTime, [this] { return stopping; });
        // write() takes this mutex itself, and would block forever if it were still held here.
        guard.unlock();
        retry = !write();
        guard.lock();
    }
}

}
