#pragma once

#include <cstdint>
#include <optional>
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
    // 0 when there is none, as before the first change or on a full disk. None when the file holds something else.
    std::optional<int64_t> read() const;
    // It isn't forced onto the disk: after a power cut it may be too low, and only fewer losses are noticed.
    void write(int64_t count) const;

private:
    const std::string path;
};

}
