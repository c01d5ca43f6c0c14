#include "standin/store_copier.h"

#include "engine/core/log.h"
#include "standin/database.h"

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

void StoreCopier::copyNow()
{
    try {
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
