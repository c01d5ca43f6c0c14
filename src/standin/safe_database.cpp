/*
 * Keeps a database usable across damage by means of a verified copy and a separate count of
 * changes. open() compares the file with that count and, when the file is unsound or behind, lets
 * goBack() rebuild it from the newest sound state. Afterwards each change runs through
 * noteChange(), which writes the count and decides whether the copier renews the copy now or
 * later. Damage that the copier finds on its thread comes out at the next begin(), or at once when
 * a transaction waits for its copy.
 */
#include "standin/safe_database.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"

#include <filesystem>

namespace quarrytide {

// Five minutes between routine copies.
static constexpr int64_t copyEvery = 300'000'000'000; // nanoseconds

// Also true for a file of which the disk says nothing: it must not be taken for missing.
static bool isThere(const std::string& file)
{
    std::error_code trouble;
    return std::filesystem::exists(file, trouble) || trouble;
}

static bool isFolder(const std::string& file)
{
    std::error_code trouble;
    return std::filesystem::is_directory(file, trouble);
}

static bool holdsSomething(const std::string& file)
{
    std::error_code trouble;
    // On an error file_size returns the largest number, not 0, so the error code has to be looked
    // at too, after the call.
    return std::filesystem::file_size(file, trouble) > 0 && !trouble;
}

SafeDatabase::SafeDatabase(std::string path, const Design& design)
    : path(path)
    , copy(path + ".copy")
    , design(design)
    , count(path + ".changes")
{
    open();
}

SafeDatabase::~SafeDatabase()
{
    // Only asks for the copy. The copier's own destructor, which runs next, waits until it is
    // made.
    if (copier && isCopyOld) copier->renew();
}

void SafeDatabase::reopen()
{
    // The copier goes first, as this joins its thread: no copy may be running while open() moves
    // files.
    copier.reset();
    database.reset();
    open();
}

void SafeDatabase::open()
{
    // A new game starts only when nothing is left of an old one. A filled -wal file alone is a
    // trace of lost data, not a fresh start.
    if (!isThere(path) && !isThere(copy) && !holdsSomething(path + "-wal"))
        Database::make(path, [this](Database& empty) { empty.define(design.schema); });
    const auto expected = count.read(); // Read first: another program may be changing the database.
    // Without a count nobody can tell whether the changes in the -wal file all arrived, so the
    // copy is consulted as well.
    const bool mayLackChanges = !expected && holdsSomething(path + "-wal");
    auto found = soundOne(path);
    // With a count of 120, a file that has 118 changes has lost two; one with 121 passes.
    if (!found || mayLackChanges || found->changes() < expected.value_or(0)) {
        goBack(std::move(found));
        found = soundOne(path);
        if (!found) throw StoreDamage(path);
    }
    database = std::move(found);
    database->use(design.schema);
    database->onChange = [this] { noteChange(); };
    copier.emplace(path, copy);
    // Makes the first change after opening renew the copy without waiting for the interval.
    isCopyDue = true;
}

// None when the file is missing or damaged. Other troubles are passed on: they say nothing about its content.
std::unique_ptr<Database> SafeDatabase::soundOne(const std::string& file) const
{
    if (!isThere(file) || isFolder(file)) return nullptr;
    try {
        auto found = std::make_unique<Database>(file);
        found->check();
        design.check(*found);
        return found;
    } catch (const StoreDamage& damage) {
        logWarning(damage.what());
        return nullptr;
    }
}

// At each moment in between, the next start would find the state that counts.
void SafeDatabase::goBack(std::unique_ptr<Database> incomplete)
{
    {
        const auto copied = soundOne(copy);
        if (!copied && !incomplete) throw StoreDamage(path);
        if (incomplete) {
            incomplete->leaveAsItIs();
            // The copy must hold the newest state before the database is moved away. If it has 100
            // changes and the incomplete file 118, it is made anew from the file.
            if (!copied || copied->changes() < incomplete->changes())
                Database::make(copy, [&](Database& empty) { incomplete->copyTo(empty); });
            // Closed before putAside() renames its files.
            incomplete.reset();
        }
    }
    putAside();
    // The old count must go before the older state takes its place, or the next start would take
    // that for incomplete again.
    count.write(0);
    Database sound(copy);
    Database::make(path, [&](Database& empty) {
        sound.copyTo(empty);
        empty.runAll(design.whenItGoesBack);
    });
    logWarning("The saved game " + path + " was damaged and goes on from its newest sound state");
}

void SafeDatabase::putAside() const
{
    if (!isThere(path) && !isThere(path + "-wal")) return;
    constexpr int kept = 3;
    const auto name = [this](int age) { return path + ".damaged-" + std::to_string(age); };
    std::error_code missing;
    for (const char* part : {"", "-wal"}) {
        std::filesystem::remove(name(kept) + part, missing);
        // From the oldest down, so that no name is taken when it is needed: 2 becomes 3, then 1
        // becomes 2, and the newest gets 1. Parts that don't exist are passed over.
        for (int age = kept; age > 1; --age) std::filesystem::rename(name(age - 1) + part, name(age) + part, missing);
        std::filesystem::rename(path + part, name(1) + part, missing);
    }
    std::filesystem::remove(path + "-shm", missing);
}

Database& SafeDatabase::current()
{
    if (!database) throw StoreDamage(path);
    return *database;
}

Database::Transaction SafeDatabase::begin()
{
    if (copier && copier->hasFoundDamage()) failAsDamaged();
    // copyAtOnce() holds for one transaction, so it has to be called after begin().
    isCopyAwaited = false;
    return Database::Transaction(current());
}

void SafeDatabase::noteChange()
{
    count.write(database->changes());
    const int64_t now = Clock::monotonicNanoseconds();
    // The copy may lag behind only if nobody waits for it, none is due, the disk has room and the
    // last is under five minutes old. A change after 200 seconds is left for later, one after 300
    // is copied.
    isCopyOld = !isCopyAwaited && !isCopyDue && !copier->lacksRoom() && now - lastCopy < copyEvery;
    if (isCopyOld) return;
    isCopyDue = false;
    lastCopy = now;
    if (!isCopyAwaited) return copier->renew();
    copier->renewAndWait();
    if (copier->hasFoundDamage()) failAsDamaged();
}

}
