#pragma once

#include "engine/core/log.h"

#include <algorithm>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

// Collects what the game logs from now on. Other threads may log while the test reads, so it reads copies.
class LogLines {
public:
    LogLines()
        : sink(addLogSink([this](LogLevel level, const std::string& line) {
            const std::lock_guard guard(lock);
            allLines.push_back(line);
            if (level >= LogLevel::Error) allErrors.push_back(line);
        }))
    {
    }
    ~LogLines() { removeLogSink(sink); }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

    std::vector<std::string> lines() const
    {
        const std::lock_guard guard(lock);
        return allLines;
    }
    std::vector<std::string> errors() const // those of the lines that tell of an error or an exception
    {
        const std::lock_guard guard(lock);
        return allErrors;
    }
    bool has(std::string_view part) const
    {
        const std::lock_guard guard(lock);
        return std::ranges::any_of(allLines, [part](const auto& line) { return line.find(part) != std::string::npos; });
    }
    void forgetLines() // but not the errors
    {
        const std::lock_guard guard(lock);
        allLines = {};
    }

private:
    mutable std::mutex lock;
    std::vector<std::string> allLines, allErrors;
    int sink;
};

}
