#pragma once

#include <cstddef>
#include <string>

namespace quarrytide {

// While it lives, the log goes to a file in place of the terminal. A full file becomes PATH.old and replaces the one
// before it, so the two never hold more than twice the limit.
class LogFile {
public:
    explicit LogFile(std::string path, size_t limitInBytes = 1'000'000);
    ~LogFile();
    LogFile(const LogFile&) = delete;
    LogFile& operator=(const LogFile&) = delete;

private:
    void open();
    void write(std::string line);

    const std::string path;
    const size_t limit;
    int file = -1; // Lines are dropped while it can't be written.
    size_t size = 0;
    int sink = 0;
};

}
