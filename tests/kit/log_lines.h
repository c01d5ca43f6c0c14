#pragma once

#include "engine/core/log.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

// Collects what the game logs from now on.
struct LogLines {
    std::vector<std::string> lines;
    std::vector<std::string> errors; // those of the lines that tell of an error or an exception

    LogLines()
        : sink(addLogSink([this](LogLevel level, const std::string& line) {
            lines.push_back(line);
            if (level >= LogLevel::Error) errors.push_back(line);
        }))
    {
    }
    ~LogLines() { removeLogSink(sink); }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

    bool has(std::string_view part) const
    {
        return std::ranges::any_of(lines, [part](const auto& line) { return line.find(part) != std::string::npos; });
    }

private:
    int sink;
};

}
