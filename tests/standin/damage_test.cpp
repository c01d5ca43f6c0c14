/*
 * Damages the backend's database files in many ways and checks what a player notices. The fixture
 * knows the paths of the database and of its copy; it stops the backend, changes or swaps files
 * and starts it again on what is left, or damages the database while the backend runs. The game
 * should go on from the copy after a new log-in, be told that it went back, and lose no purchase
 * or reset. A new start may bring a new port, which has to be handed to the game.
 */
#include "phone.h"

#include "engine/core/clock.h"
#include "engine/files/files.h"

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <sqlite3.h>
#include <thread>
#include <unistd.h>

namespace quarrytide {
namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

// Changes the lowest bit of one byte. The content is taken by value, so the caller's stays sound.
// place must lie inside it.
std::string flipped(std::string content, size_t place)
{
    content[place] ^= 1;
    return content;
}

// While it lives, the disk fails where a new copy would lie.
class BadSector {
public:
    BadSector()
    {
        failures = 0;
        writeWith(reinterpret_cast<sqlite3_syscall_ptr>(write));
    }
    ~BadSector() { writeWith(nullptr); } // SQLite's own way
    int triedCopies() const { return failures; } // Each ends with the first failure.

private:
    static void writeWith(sqlite3_syscall_ptr function)
    {
        // SQLite's default file layer, which is shared by the whole process, so the backend's
        // databases go through it too. Two names are set because it depends on SQLite's build
        // which of them it calls.
        sqlite3_vfs* const disk = sqlite3_vfs_find(nullptr);
        for (const char* name : {"pwrite", "pwrite64"}) disk->xSetSystemCall(disk, name, function);
    }
    static ssize_t write(int file, const void* bytes, size_t size, off_t place)
    {
        // SQLite hands over only a descriptor, so the name is looked up in Linux's /proc. Writes
        // to other files, the database itself among them, go to the real pwrite.
        if (fs::read_symlink("/proc/self/fd/" + std::to_string(file)).filename() != "players.db.copy.new")
            return ::pwrite(file, bytes, size, place);
        ++failures;
        errno = EIO;
        return -1;
    }
    // Static because SQLite calls a plain function without an object, and atomic because the copy
    // is written on another thread.
    static inline std::atomic<int> failures;
};

struct Damage : StandInTest {
    const std::string file = folder + "/players.db", copy = file + ".copy";
    Phone game = phone();

    std::string coinsFound(int coins) const
    {
        return parcel("economics.coins.add-coins", "{\"coins\":" + std::to_string(coins) + "}", "1.0", "", *now);
    }
    static int coinsIn(const Phone::Reply& reply) { return reply.player().getObject("coreData").getInt("coins"); }

    // As a kill leaves them, with the newest changes in a file of their own.
    std::map<std::string, std::string> filesNow() const
    {
        std::map<std::string, std::string> files;
        for (const auto& entry : fs::directory_iterator(folder))
            files[entry.path()] = Files::read(entry.path()).value_or("");
        return files;
    }
    void startFrom(const std::map<std::string, std::string>& files)
    {
        // The backend has to let go of the files first, or it could still write to them after they
        // were replaced. The folder is then emptied so that no file survives that isn't in the
        // given set.
        standIn.reset();
        fs::remove_all(folder);
        fs::create_directory(folder);
        for (const auto& [path, content] : files) Files::write(path, content);
        start();
    }
    void start()
    {
        standIn.emplace(options());
        game.port = standIn->port();
    }
    // The copy is made on a thread of the backend's own.
    static void until(const std::function<bool()>& condition)
    {
        // Waits up to about a minute, 6000 times 10 milliseconds. The condition is asked once more
        // at the end, so it has to stay true once it has become so.
        for (int i = 0; i < 6000 && !condition(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        EXPECT_TRUE(condition());
    }
    void waitForCopy(const std::string& text) const
    {
        // The record lies in the database as readable JSON, so a piece of it can be found in the
        // raw file.
        until([&] { return Files::read(copy).value_or("").find(text) != std::string::npos; });
    }
    // The backend still knows what it has read, but it can't copy it any more: this lies on parts of the disk that no
    // change of another player's touches.
    const std::string board = std::string(20'000, 'x');
    void addOther()
    {
        phone("mb-87654321-1").logIn(parcel("analytics.user-info.save", R"({"userInfo":{"note":")" + board + "\"}}"));
    }
    void damageOtherWhileTheBackendRuns()
    {
        standIn.reset();
        const std::string sound = *Files::read(file);
        start();
        // Opening for reading as well keeps the file from being emptied, so the running backend
        // goes on with the same file. Only 4000 characters are searched for, because SQLite
        // spreads the 20,000 over several pages.
        std::ofstream(file, std::ios::in) << flipped(sound, sound.find(board.substr(0, 4000))); // in its place
    }
    Phone::Reply openPayment()
    {
        return game.post("/api/create-payment/",
            R"({"paymentRequest":{"gameProductId":"p5","storeProductId":"p5","benefit":{"crystals":123}}})");
    }
    static std::string idOf(const Phone::Reply& payment)
    {
        return *payment.data().getObject("paymentInfo").getString("transactionId");
    }
    static int crystalsIn(const Phone::Reply& reply) { return reply.player().getObject("coreData").getInt("crystals"); }

    std::string whyItDoesNotStart() const
    {
        try {
            const StandIn other(options());
            return "It starts";
        } catch (const StoreFailure& failure) {
            return failure.what();
        }
    }
};

// What a damaged disk may leave of the store. None leaves no file.
struct Kind {
    const char* name;
    std::optional<std::string> (*leaves)(const std::string& sound, const std::string& device);
};
// An empty optional means no file, which is not the same as an empty file. In the last kind, 8
// characters past the start of "coins":105 is the 1, which becomes a 0: the file's structure stays
// intact and only a player's data is wrong.
const Kind kinds[] = {
    {"missing", [](const auto&, const auto&) { return std::optional<std::string>(); }},
    {"empty", [](const auto&, const auto&) { return std::optional<std::string>(""); }},
    {"cut inside its header", [](const auto& sound, const auto&) { return std::optional(sound.substr(0, 50)); }},
    {"cut in half", [](const auto& sound, const auto&) { return std::optional(sound.substr(0, sound.size() / 2)); }},
    {"of an unknown format", [](const auto& sound, const auto&) { return std::optional(flipped(sound, 47)); }},
    {"zeroed", [](const auto& sound, const auto&) { return std::optional(std::string(sound.size(), '\0')); }},
    {"a bit of the device's link flipped",
        [](const auto& sound, const auto& device) { return std::optional(flipped(sound, sound.rfind(device))); }},
    {"a bit of a table's name flipped",
        [](const auto& sound, const auto&) { return std::optional(flipped(sound, sound.find("links ("))); }},
    {"a bit of the record flipped",
        [](const auto& sound, const auto&) { return std::optional(flipped(sound, sound.find("\"coins\":105") + 8)); }},
};

TEST_F(Damage, TheGameGoesOnFromTheCopy)
{
    game.logIn(coinsFound(5));
    for (const auto& [name, leaves] : kinds) {
        const std::string queued = coinsFound(1000);
        *now += 1000;
        standIn.reset();
        const std::string sound = *Files::read(file);
        fs::remove(file);
        const auto left = leaves(sound, game.user);
        if (left) Files::write(file, *left);
        start();

        const JSONObject refusal = game.update(queued).json;
        EXPECT_TRUE(refusal.getObject("error").getBool("needsLogIn")) << name;
        const auto back = game.logIn(queued);
        EXPECT_TRUE(back.data().getBool("wentBack")) << name;
        EXPECT_EQ(coinsIn(back), 105) << name << ": what was queued belongs to the state that was lost";
        // The damaged file is moved aside under the number 1, also when earlier rounds left theirs
        // there, so 1 is the newest. For the missing file both sides are empty optionals.
        EXPECT_EQ(Files::read(file + ".damaged-1"), left) << name;
        EXPECT_TRUE(game.logIn().data().getBool("wentBack")) << name << ": the first answer may have been lost";
        // An update shows that the game has received the answer to its log-in, and ends the
        // notice.
        game.update();
        EXPECT_FALSE(game.logIn().data().getBool("wentBack")) << name;
    }
    EXPECT_EQ(coinsIn(game.update(coinsFound(7))), 112) << "Later play counts";
    EXPECT_FALSE(fs::exists(file + ".damaged-4")) << "They don't pile up";
}

TEST_F(Damage, ChangesThatAreMissingAreNoticed)
{
    game.logIn();
    restart();
    game.port = standIn->port();
    game.update(coinsFound(1));
    waitForCopy("\"coins\":101"); // Made later, it would hold what is going to be lost.
    // These four must stay out of the copy, so that only the newest changes lead from 101 to 105.
    for (int i = 0; i < 4; ++i) game.update(coinsFound(1));
    auto killed = filesNow();
    startFrom(killed);
    EXPECT_EQ(coinsIn(game.update()), 105) << "A kill costs nothing";

    const std::string recent = file + "-wal", changes = killed[recent];
    const std::pair<const char*, std::string> cases[] = {
        {"a flipped bit", flipped(changes, changes.size() / 2)},
        {"cut", changes.substr(0, changes.size() / 2)},
        {"emptied", ""},
    };
    for (const auto& [name, content] : cases) {
        killed[recent] = content;
        startFrom(killed);
        const auto back = game.logIn(coinsFound(1000));
        EXPECT_TRUE(back.data().getBool("wentBack")) << name;
        EXPECT_LT(coinsIn(back), 105) << name;
        EXPECT_EQ(Files::read(file + ".damaged-1-wal"), content) << name;
    }

    // What tells of them may be damaged as well. A first start and a full disk leave it missing or empty.
    const std::string count = file + ".changes";
    // Sound and damaged changes each meet three states of the count. A flipped or zeroed count is
    // reported as a loss even when all 105 coins are there; an empty one isn't, since a first
    // start looks the same.
    for (const std::string& recentChanges : {changes, flipped(changes, changes.size() / 2)})
        for (const std::string& left : {flipped(killed[count], 19), std::string(30, '\0'), std::string()}) {
            auto files = killed;
            files[recent] = recentChanges;
            files[count] = left;
            startFrom(files);
            const auto back = game.logIn();
            EXPECT_EQ(back.data().getBool("wentBack"), !left.empty()) << left;
            if (recentChanges == changes) EXPECT_EQ(coinsIn(back), 105) << left;
        }
}

TEST_F(Damage, OfTheNumberOfChangesIsMendedByTheNextOne)
{
    game.logIn();
    standIn.reset();
    std::ofstream(file + ".changes", std::ios::app) << '\n';
    start();
    game.update(coinsFound(5));
    startFrom(filesNow());
    const auto back = game.logIn();
    EXPECT_FALSE(back.data().getBool("wentBack")) << "A kill costs nothing";
    EXPECT_EQ(coinsIn(back), 105);
}

TEST_F(Damage, ShowsWhileTheBackendRuns)
{
    addOther();
    game.logIn(coinsFound(5));
    damageOtherWhileTheBackendRuns();
    EXPECT_TRUE(game.update(coinsFound(1)).success());
    // Updates go on until the damage is met. The log-in after that finds 105, so the coin from the
    // update above is lost with the state it belonged to.
    until([&] { return !game.update().success(); });
    EXPECT_EQ(game.update().refusal(), "Log in first");
    EXPECT_EQ(coinsIn(game.logIn()), 105);
    EXPECT_EQ(
        phone("mb-87654321-1").logIn().player().getObject("coreData").getObject("userInfo").getString("note"), board);
}

// Whoever is told that it is done doesn't try again.
TEST_F(Damage, APurchaseAndAResetAreRefusedWhenItShowsThen)
{
    addOther();
    game.logIn();
    damageOtherWhileTheBackendRuns();
    EXPECT_EQ(openPayment().refusal(), "The players were damaged");
    game.logIn();
    const std::string id = idOf(openPayment());

    const auto storeReports = [&] { return standIn->backend().completePurchase(game.user, "p5", id); };
    damageOtherWhileTheBackendRuns();
    // The first report meets the damage and must not be confirmed, so that the store reports
    // again. 50 crystals and 123 make 173, credited once.
    EXPECT_FALSE(storeReports());
    EXPECT_TRUE(storeReports());
    EXPECT_EQ(crystalsIn(game.logIn()), 173);

    game.resetProgress();
    damageOtherWhileTheBackendRuns();
    standIn->backend().configure(json(R"({"newPlayer":{"coins":77}})"));
    EXPECT_EQ(game.logIn().refusal(), "The players were damaged");
    EXPECT_EQ(coinsIn(game.logIn()), 77);

    // A directory under this name keeps the file for a new copy from being made.
    fs::create_directory(copy + ".new");
    EXPECT_TRUE(openPayment().success()) << "Where no copy can be made, the game goes on without";
}

TEST_F(Damage, WhereOnlyTheCopyWouldLieStopsNoPurchase)
{
    addOther();
    game.logIn();
    standIn.reset();
    start();
    const BadSector sector;
    EXPECT_TRUE(openPayment().success());
    for (int i = 0; i < 5; ++i) EXPECT_EQ(coinsIn(game.update(coinsFound(1))), 101 + i);
    EXPECT_TRUE(openPayment().success());
    // One attempt for each openPayment; the five updates between them add none.
    EXPECT_EQ(sector.triedCopies(), 2) << "It isn't tried at each save";

    damageOtherWhileTheBackendRuns();
    EXPECT_EQ(openPayment().refusal(), "The players were damaged") << "Both are damaged";
    EXPECT_EQ(coinsIn(game.logIn()), 100) << "The older copy is still there";
}

TEST_F(Damage, APurchaseAndAResetAreInTheCopyAtOnce)
{
    game.logIn(coinsFound(5));
    const auto startFromCopy = [&] {
        auto files = filesNow();
        // Without the database and its newest changes, only the copy can tell what happened.
        files.erase(file);
        files.erase(file + "-wal");
        startFrom(files);
    };
    const std::string id = idOf(openPayment());
    const std::string confirmation =
        parcel("economics.transactions.confirm-transaction", R"({"transactionId":")" + id + R"("})", "1.0", "", *now);
    startFromCopy();
    EXPECT_EQ(crystalsIn(game.logIn(confirmation)), 173)
        << "What the game had queued is left out, but not what was paid";

    startFromCopy();
    EXPECT_EQ(crystalsIn(game.logIn(confirmation)), 173) << "It is credited once";

    standIn->backend().configure(json(R"({"newPlayer":{"coins":77}})"));
    game.resetProgress();
    game.logIn();
    startFromCopy();
    EXPECT_EQ(coinsIn(game.logIn()), 77);
}

TEST_F(Damage, ALongVisitRenewsTheCopyNowAndThen)
{
    static std::atomic<int64_t> time = 1;
    standIn.reset();
    // Set while no backend runs, and given back below only after the backend has stopped, so none
    // sees its clock change source. The lambda captures nothing, which is why time is static.
    Clock::use({.monotonicNanoseconds = [] { return time.load(); }});
    start();
    game.logIn(coinsFound(1));
    waitForCopy("\"coins\":101");
    game.update(coinsFound(1));
    // Five minutes in nanoseconds. This clock stands still otherwise, so no other step makes the
    // copy old enough to renew.
    time += 300'000'000'000;
    game.update(coinsFound(1));
    waitForCopy("\"coins\":103");
    standIn.reset();
    Clock::use({});
}

TEST_F(Damage, WithoutASoundStateTheFileIsNamedAndLeftAsItIs)
{
    game.logIn();
    standIn.reset();
    // Both are cut short, so there is nothing to go back to. The start must then fail without
    // touching the file, whereas with both files gone it counts as a first start.
    for (const std::string& path : {file, copy}) fs::resize_file(path, 5000);
    const std::string left = *Files::read(file);
    EXPECT_EQ(whyItDoesNotStart(), "The saved game " + file + " is damaged, and was left as it is.");
    EXPECT_TRUE(Files::read(file) == left);
    fs::remove(file);
    fs::remove(copy);
    EXPECT_EQ(whyItDoesNotStart(), "It starts") << "The player may begin anew";
}

}
}
