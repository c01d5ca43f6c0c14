/*
 * Appends each log line to a file through a log sink, with the time in UTC, and starts a new file
 * when the next line would pass the limit.
 */
#include "engine/program/log_file.h"

#include "engine/core/clock.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"

#include <fmt/chrono.h>

#include <algorithm>
#include <cstdio>
#include <fcntl.h>
#include <unistd.h>

namespace quarrytide {

LogFile::LogFile(std::string path, size_t limitInBytes)
    : path(std::move(path))
    , limit(limitInBytes)
{
    open();
    sink = addLogSink([this](LogLevel level, const std::string& text) {
        const auto now = fmt::gmtime(static_cast<std::time_t>(Clock::utcMilliseconds() / 1000));
        write(fmt::format("{:%FT%T}Z {}: {}", now, enumName(level), text));
    });
    logToTerminal(false);
}

LogFile::~LogFile()
{
    logToTerminal(true);
    removeLogSink(sink);
    if (file >= 0) ::close(file);
}

void LogFile::open()
{
    file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    size = file < 0 ? 0 : static_cast<size_t>(std::max<off_t>(0, lseek(file, 0, SEEK_END)));
}

void LogFile::write(std::string line)
{
    // Leaves room for the line break, so that even the longest line fits an empty file: 999,999
    // bytes and one more at a limit of 1,000,000.
    line.resize(std::min(line.size(), limit - 1));
    line += '\n';
    if (file >= 0 && size + line.size() > limit) {
        ::close(std::exchange(file, -1));
        // If the renaming fails, the file stays closed and later lines are dropped, which keeps
        // the limit.
        if (std::rename(path.c_str(), (path + ".old").c_str()) == 0) open();
    }
    if (file >= 0) size += static_cast<size_t>(std::max<ssize_t>(0, ::write(file, line.data(), line.size())));
}

}
