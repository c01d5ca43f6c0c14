#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

namespace quarrytide {

// Renews the copy of a database on a thread of its own, so that nobody waits for the disk.
class StoreCopier {
public:
    StoreCopier(std::string database, std::string copy);
    ~StoreCopier(); // ends once the copy that was asked for is there

    void renew();
    // True once the database could be read but not copied soundly. The copy is still the last sound one then.
    bool hasFoundDamage() const { return foundDamage; }
    bool hasFailed() const { return failed; } // The last copy couldn't be made.

private:
    void run();
    void copyNow();

    const std::string database, copy;
    std::atomic<bool> foundDamage = false, failed = false;
    std::mutex lock;
    std::condition_variable changed;
    bool isDue = false, ends = false;
    std::thread thread;
};

}
