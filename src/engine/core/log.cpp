/*
 * Sends each line to the terminal, if that is on, and then to the registered sinks. The public
 * functions only choose a level and a text; write() does the rest under one lock, which also
 * guards the list of sinks and the terminal switch.
 */
#include "engine/core/log.h"

#include <cstdio>
#include <map>
#include <mutex>

namespace quarrytide {

namespace {
struct Sinks {
    // Recursive, because write() holds it while the sinks run, and a sink may itself log or add
    // and remove sinks.
    std::recursive_mutex lock;
    std::map<int, LogSink> list;
    int lastId = 0;
    bool terminal = true;
};

Sinks& sinks()
{
    static auto& all = *new Sinks; // lives as long as the last line of a dying thread
    return all;
}

void write(LogLevel level, std::string_view text)
{
    // Indexed by LogLevel, so the order must match the enumeration.
    static const char* const marks[] = {"", "Warning: ", "Error: ", "Exception: "};
    Sinks& all = sinks();
    std::lock_guard guard(all.lock);
    if (all.terminal)
        std::fprintf(stderr, "%s%.*s\n", marks[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
    const std::string line(text);
    // Walks a copy, so a sink can change the list meanwhile. One that is removed during the walk
    // still gets this line.
    for (auto& [id, sink] : std::map(all.list)) sink(level, line);
}
}

void logInfo(std::string_view text)
{
    write(LogLevel::Info, text);
}
void logWarning(std::string_view text)
{
    write(LogLevel::Warning, text);
}
void logError(std::string_view text)
{
    write(LogLevel::Error, text);
}
void logException(std::string_view text)
{
    write(LogLevel::Exception, text);
}
void logException(const std::exception& error)
{
    write(LogLevel::Exception, error.what());
}
void logException(std::exception_ptr error)
{
    write(LogLevel::Exception, messageOf(error));
}

std::string messageOf(const std::exception_ptr& error)
{
    try {
        // Throwing it again is how the message is reached. A null pointer skips this and gives an
        // empty text.
        if (error) std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown exception";
    }
    return {};
}

std::string masked(std::string_view secret)
{
    if (secret.size() <= 4) return std::string(secret);
    return "..." + std::string(secret.substr(secret.size() - 4));
}

int addLogSink(LogSink sink)
{
    std::lock_guard guard(sinks().lock);
    // Ids start at 1 and aren't used again after a removal, so an old id can't remove a newer
    // sink.
    sinks().list[++sinks().lastId] = std::move(sink);
    return sinks().lastId;
}

void removeLogSink(int id)
{
    std::lock_guard guard(sinks().lock);
    sinks().list.erase(id);
}

void logToTerminal(bool on)
{
    std::lock_guard guard(sinks().lock);
    sinks().terminal = on;
}

}
