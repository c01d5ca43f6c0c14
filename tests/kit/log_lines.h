#pragma once

#include "engine/core/log.h"

#include <string>
#include <vector>

namespace quarrytide {

// Collects what the game logs from now on.
struct LogLines {
    std::vector<std::string> lines;

    LogLines()
        : sink(addLogSink([this](LogLevel, const std::string& line) { lines.push_back(line); }))
    {
    }
    ~LogLines() { removeLogSink(sink); }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

private:
    int sink;
};

}
