#pragma once

#include <cstdint>
#include <string>

namespace quarrytide {

// How many changes a database has had, in a small file of its own. When the file with the recent changes is damaged,
// SQLite leaves them out without a word. This number still tells of them.
class ChangeCount {
public:
    explicit ChangeCount(std::string path)
        : path(std::move(path))
    {
    }
    int64_t read() const; // 0 when it is unknown
    // It isn't forced onto the disk: after a power cut it may be too low, and only fewer losses are noticed.
    void write(int64_t count) const;

private:
    const std::string path;
};

}
