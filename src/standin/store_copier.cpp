/*
 * Copies a database on a background thread whenever asked. Requests and finished copies are
 * counted under one lock, so requests that arrive during a copy are met together by the next one.
 */
#include "standin/store_copier.h"

#include "engine/core/log.h"
#include "standin/database.h"

#include <filesystem>

namespace quarrytide {

StoreCopier::StoreCopier(std::string database, std::string copy)
    : database(std::move(database))
    , copy(std::move(copy))
    , thread([this] { run(); })
{
}

StoreCopier::~StoreCopier()
{
    {
        const std::lock_guard guard(lock);
        ends = true;
    }
    changed.notify_all();
    thread.join();
}

void StoreCopier::renew()
{
    {
        const std::lock_guard guard(lock);
        ++asked;
    }
    changed.notify_all();
}

void StoreCopier::renewAndWait()
{
    renew();
    std::unique_lock guard(lock);
    // Its own request or a later one, since another thread may have asked in between.
    changed.wait(guard, [this, mine = asked] { return made >= mine; });
}

void StoreCopier::run()
{
    std::unique_lock guard(lock);
    while (true) {
        changed.wait(guard, [this] { return asked > made || ends; });
        // When the end comes with a request still open, that copy is made first.
        if (asked == made) return;
        // Noted before copying, because later changes may miss this copy. If 4 grows to 6
        // meanwhile, made becomes 4 and one more copy covers both.
        const int64_t next = asked;
        guard.unlock();
        copyNow();
        guard.lock();
        // Also after a failed copy, or renewAndWait() would never return.
        made = next;
        changed.notify_all();
    }
}

// The game itself needs the last room on a disk.
static bool hasRoomForAnother(const std::string& file)
{
    constexpr uintmax_t reserve = 20'000'000;
    return std::filesystem::space(file).available > std::filesystem::file_size(file) + reserve;
}

void StoreCopier::copyNow()
{
    try {
        isDiskFull = !hasRoomForAnother(database);
        if (isDiskFull) throw std::runtime_error("the disk is nearly full");
        Database original(database);
        Database::make(copy, [&](Database& empty) { original.copyTo(empty); });
    } catch (const StoreDamage& damage) {
        logWarning(damage.what());
        foundDamage = true;
    } catch (const std::exception& error) {
        logWarning(std::string("The saved game can't be copied now: ") + error.what());
    }
}

}
