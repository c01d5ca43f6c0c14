#include "standin/store_copier.h"

#include "engine/core/log.h"
#include "standin/database.h"

#include <filesystem>
#include <utility>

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
    changed.notify_one();
    thread.join();
}

void StoreCopier::renew()
{
    {
        const std::lock_guard guard(lock);
        isDue = true;
    }
    changed.notify_one();
}

void StoreCopier::run()
{
    std::unique_lock guard(lock);
    while (true) {
        changed.wait(guard, [this] { return isDue || ends; });
        if (!std::exchange(isDue, false)) return;
        guard.unlock();
        copyNow();
        guard.lock();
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
        if (!hasRoomForAnother(database)) throw std::runtime_error("the disk is nearly full");
        Database original(database);
        Database::make(copy, [&](Database& empty) { original.copyTo(empty); });
        failed = false;
    } catch (const StoreDamage& damage) {
        logWarning(damage.what());
        foundDamage = true;
    } catch (const std::exception& error) {
        logWarning(std::string("The saved game can't be copied now: ") + error.what());
        failed = true;
    }
}

}
