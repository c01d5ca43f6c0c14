#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <string>
#include <thread>

namespace quarrytide {

// Renews the copy of a database on a thread of its own, so that nobody has to wait for the disk.
class StoreCopier {
public:
    StoreCopier(std::string database, std::string copy);
    ~StoreCopier(); // ends once the copy that was asked for is there

    void renew();
    void renewAndWait(); // until the copy holds all that is in the database now, or has failed
    // True once copying has shown that the database is damaged. The copy is still the last sound one then.
    bool hasFoundDamage() const { return foundDamage; }
    bool lacksRoom() const { return isDiskFull; } // Trying again costs little then.

private:
    void run();
    void copyNow();

    const std::string database, copy;
    std::atomic<bool> foundDamage = false, isDiskFull = false;
    std::mutex lock;
    std::condition_variable changed;
    int64_t asked = 0, made = 0; // The copies are numbered.
    bool ends = false;
    std::thread thread;
};

}
