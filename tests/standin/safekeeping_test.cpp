/*
 * Puts the players' file under strain: missing rights, a full disk, tables updated half way, and a
 * batch of parcels larger than the memory for ids. OrdinaryUser and FullDisk change the whole
 * process for as long as they live and undo it when they go, so their scopes decide which steps
 * are affected. To learn why a backend doesn't start, Safekeeping builds another one on the same
 * folder, so the tests stop their own before.
 */
#include "phone.h"

#include "engine/files/files.h"

#include <csignal>
#include <filesystem>
#include <sys/resource.h>
#include <unistd.h>

namespace quarrytide {
namespace {

namespace fs = std::filesystem;
using testing::AllOf;
using testing::HasSubstr;

// The administrator may read and write any file, so tests of permissions act as somebody else.
class OrdinaryUser {
public:
    explicit OrdinaryUser(const std::string& folder)
    {
        if (!wasRoot) return;
        // The files are given away before the change of user, since only the administrator may do
        // that. It covers the folder and what lies directly in it.
        EXPECT_EQ(chown(folder.c_str(), nobody, nobody), 0);
        for (const auto& file : fs::directory_iterator(folder))
            EXPECT_EQ(chown(file.path().c_str(), nobody, nobody), 0);
        EXPECT_EQ(seteuid(nobody), 0);
    }
    // seteuid changes just the effective user, so the process can become the administrator again.
    ~OrdinaryUser() { EXPECT_TRUE(!wasRoot || seteuid(0) == 0); }

private:
    static constexpr uid_t nobody = 65534;
    const bool wasRoot = geteuid() == 0;
};

// While it lives, no file can be written beyond its first bytes.
class FullDisk {
public:
    explicit FullDisk(rlim_t bytes = 1)
    {
        getrlimit(RLIMIT_FSIZE, &before);
        // The hard limit is kept, because an ordinary process couldn't raise it again.
        const rlimit tiny{bytes, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &tiny);
    }
    ~FullDisk()
    {
        setrlimit(RLIMIT_FSIZE, &before);
        // Comes after the limit is lifted, as a write beyond it could otherwise kill the test.
        std::signal(SIGXFSZ, handler);
    }

private:
    rlimit before{};
    // As a member it is set before the constructor's body lowers the limit, so a write that goes
    // too far fails instead of ending the process.
    const sighandler_t handler = std::signal(SIGXFSZ, SIG_IGN);
};

struct Safekeeping : StandInTest {
    const std::string file = folder + "/players.db";
    const StandIn::Options usual = options();

    std::string whyItDoesNotStart() const
    {
        try {
            const StandIn other(usual);
            return "It starts";
        } catch (const StoreFailure& failure) {
            return failure.what();
        }
    }
    std::string coinsFound(int coins) const
    {
        return parcel("economics.coins.add-coins", "{\"coins\":" + std::to_string(coins) + "}", "1.0", "", *now);
    }
    static int coinsIn(const Phone::Reply& reply) { return reply.player().getObject("coreData").getInt("coins"); }
};

TEST_F(Safekeeping, AFileThatCanNotBeUsedIsNamed)
{
    standIn.reset();
    const OrdinaryUser user(folder);
    const std::tuple<std::string, fs::perms, const char*> cases[] = {
        {file, fs::perms::none, "Permission denied"},
        {folder, fs::perms::owner_read | fs::perms::owner_exec, "read-only"},
        {file, fs::perms::owner_read, "read-only"},
    };
    for (const auto& [path, rights, reason] : cases) {
        const fs::perms before = fs::status(path).permissions();
        fs::permissions(path, rights);
        EXPECT_THAT(whyItDoesNotStart(), AllOf(HasSubstr(file), HasSubstr(reason))) << path;
        fs::permissions(path, before);
    }
    EXPECT_EQ(whyItDoesNotStart(), "It starts") << "Mended rights are all it takes";
}

TEST_F(Safekeeping, AFullDiskIsReportedAndCostsNothing)
{
    // The backend belongs to the fixture and outlives this function's variables, so the callback
    // shares the counter.
    const auto reported = std::make_shared<std::atomic<int>>(0);
    StandIn::Options watched = options();
    watched.onStoreFailure = [reported](std::string) { ++*reported; };
    standIn.emplace(watched);
    Phone game = phone();
    game.logIn();
    const std::string gift = coinsFound(5);
    const auto onFullDisk = [](const auto& call) {
        const FullDisk full;
        return call();
    };
    EXPECT_FALSE(onFullDisk([&] { return game.update(gift); }).success());
    EXPECT_EQ(*reported, 1);
    // The failed update didn't mark the gift's id as delivered, so sending it again brings 100 +
    // 5.
    EXPECT_EQ(coinsIn(game.update(gift)), 105);

    standIn.reset();
    fs::remove(file);
    EXPECT_THAT(onFullDisk([&] { return whyItDoesNotStart(); }), HasSubstr(file + " can't be"));
    EXPECT_EQ(whyItDoesNotStart(), "It starts") << "No half-made file is in the way";
}

TEST_F(Safekeeping, AnUpdateOfTheTablesMayBeCutOffAnywhere)
{
    const std::string old = "CREATE TABLE IF NOT EXISTS first (id TEXT);";
    std::string updated = old;
    for (int i = 0; i < 20; ++i) updated += "CREATE TABLE IF NOT EXISTS later" + std::to_string(i) + " (id TEXT);";
    int cutOff = 0;
    // 32 sizes, 4096 bytes apart, each with a new database, so that the update can break off at
    // different places.
    for (rlim_t space = 32'768; space < 163'840; space += 4096) {
        const std::string path = folder + "/" + std::to_string(space) + ".db";
        Database::make(path, [&](Database& empty) { empty.define(old.c_str()); });
        try {
            Database database(path);
            // The database is opened first and the limit set afterwards, so only the update of the
            // tables meets it.
            const FullDisk full(space);
            database.use(updated.c_str());
        } catch (const DatabaseError&) {
            ++cutOff;
        }
        EXPECT_NO_THROW(Database(path).check()) << "after " << space << " bytes";
    }
    // Without a single cut-off the loop would have proved nothing.
    EXPECT_GT(cutOff, 0);
}

TEST_F(Safekeeping, OnlyTheOwnerCanReadThePlayers)
{
    for (const char* files : {"new", "from the time when they were readable"}) {
        phone().logIn();
        EXPECT_EQ(fs::status(folder).permissions(), fs::perms::owner_all) << files;
        for (const auto& entry : fs::directory_iterator(folder)) {
            const fs::file_status found = entry.status();
            // The backend renames its new copy on a thread of its own, so a listed file may be gone.
            if (!fs::exists(found)) continue;
            EXPECT_EQ(found.permissions(), fs::perms::owner_read | fs::perms::owner_write) << files << entry;
        }
        // The folder and the file are opened to others here, and the restart has to close them
        // again; the second pass looks whether it did.
        for (const std::string& path : {folder, file})
            fs::permissions(path, fs::perms::others_read | fs::perms::group_read, fs::perm_options::add);
        restart();
    }
}

TEST_F(Safekeeping, AHugeBatchCountsOnceAndOldIdsAreForgotten)
{
    constexpr int count = PlayerStore::rememberedParcels + 50;
    Phone game = phone();
    const std::string early = coinsFound(1);
    game.logIn(early);
    std::string batch = coinsFound(1);
    for (int i = 1; i < count; ++i) batch += "," + coinsFound(1);
    EXPECT_EQ(coinsIn(game.update(batch)), 101 + count);
    EXPECT_EQ(coinsIn(game.update(coinsFound(1))), 102 + count) << "Another device delivers in between";
    // The batch has 50 ids more than rememberedParcels, yet none of them counts twice. The early
    // id has been forgotten by then and counts again below.
    EXPECT_EQ(coinsIn(game.update(batch)), 102 + count);
    EXPECT_EQ(coinsIn(game.update(early)), 103 + count) << "The list of ids doesn't grow for ever";
}

}
}
