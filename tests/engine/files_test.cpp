#include "engine/core/main_thread.h"
#include "engine/files/files.h"
#include "engine/files/packaged_text.h"
#include "engine/files/preferences.h"
#include "engine/scene/frame_loop.h"

#include <atomic>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::Optional;
using namespace std::string_literals;

struct StoredFiles : testing::Test {
    std::string folder = std::filesystem::exists("/dev/shm") ? "/dev/shm" : testing::TempDir();

    void SetUp() override
    {
        folder += "/quarrytide-XXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
    }
    void TearDown() override
    {
        FrameLoop::endRun();
        std::filesystem::remove_all(folder);
    }
    void restart() const
    {
        FrameLoop::endRun();
        ASSERT_TRUE(Files::usePersistentFolder(folder));
    }
};

TEST_F(StoredFiles, KeepPreferencesAcrossRuns)
{
    restart();
    const std::string odd = "tab\t, line\n, back\\slash\\n, \xd0\xa1, \r, zero\0 and nothing\\"s;
    Preferences::set("count", -7);
    Preferences::set("volume", 0.1f);
    Preferences::set(odd, odd);
    Preferences::set("gone", 1);
    restart();
    Preferences::remove("gone");
    restart();
    EXPECT_EQ(Preferences::integer("count"), -7);
    EXPECT_EQ(Preferences::number("volume"), 0.1f);
    EXPECT_EQ(Preferences::text(odd), odd);
    EXPECT_EQ(Preferences::integer("gone", 5), 5);
    EXPECT_EQ(Preferences::text("count", "of another kind"), "of another kind");
    EXPECT_EQ(Preferences::find<std::string>("absent"), std::nullopt);
}

TEST_F(StoredFiles, StartFreshAndKeepAPreferencesFileThatCannotBeRead)
{
    restart();
    Preferences::set("crystals", 100);
    ASSERT_TRUE(Preferences::flush());
    auto content = *Files::read(folder + "/preferences");
    content[content.find("100")] = '9';
    for (const auto& broken : {content, content.substr(0, 30), std::string()}) {
        FrameLoop::endRun();
        std::ofstream(folder + "/preferences") << broken;
        restart();
        EXPECT_EQ(Preferences::integer("crystals", -1), -1);
    }
    EXPECT_EQ(Files::read(folder + "/preferences.broken"), content);
    EXPECT_EQ(Files::read(folder + "/preferences.broken-3"), "");
}

TEST_F(StoredFiles, SayWhenPreferencesCannotBeWritten)
{
    restart();
    Preferences::set("crystals", 100);
    ASSERT_TRUE(Preferences::flush());
    std::filesystem::create_directory(folder + "/preferences.new");
    Preferences::set("crystals", 200);
    const auto written = Preferences::written();
    MainThread::settle(WorkKind::Worker, 10000);
    EXPECT_FALSE(written.result());
    EXPECT_FALSE(Preferences::flush());
    std::filesystem::remove(folder + "/preferences.new");
    EXPECT_TRUE(Preferences::flush());
    restart();
    EXPECT_EQ(Preferences::integer("crystals"), 200);
}

// A game that is killed at any moment leaves readable preferences, with everything that was set 200 ms before. Time
// in which a busy machine let it stand still doesn't count.
struct Victim {
    static constexpr int steps = 10000;
    std::atomic<int64_t> setAt[steps];

    static int64_t now() { return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::milliseconds(1); }

    [[noreturn]] void play(const std::string& folder, bool writesAllTheTime)
    {
        if (!Files::usePersistentFolder(folder)) _exit(1);
        for (int i = 1; i < steps; ++i) {
            Preferences::set("step", i);
            Preferences::set("board", std::string(50000, static_cast<char>('a' + i % 26)));
            setAt[i] = now();
            if (writesAllTheTime) Preferences::flush();
            std::this_thread::sleep_for(std::chrono::milliseconds(writesAllTheTime ? 0 : 5));
        }
        _exit(1);
    }
    int lastToBeThere(int64_t killedAt) const
    {
        int last = 0;
        int64_t standstill = 0;
        for (; setAt[last + 1] != 0; ++last)
            if (last > 0) standstill = std::max(standstill, setAt[last + 1] - setAt[last]);
        standstill = std::max(standstill, killedAt - setAt[last]);
        while (last > 0 && setAt[last] > killedAt - 200 - standstill) --last;
        return last;
    }
};

TEST_F(StoredFiles, SurviveAKillAtAnyMoment)
{
    constexpr int rounds = 25, together = 8;
    std::mt19937 random(20);
    for (int round = 0; round < rounds; ++round) {
        FrameLoop::endRun();
        struct Running {
            std::string folder;
            Victim* victim;
            pid_t process;
        };
        std::vector<Running> all;
        for (int i = 0; i < together; ++i) {
            void* shared = mmap(nullptr, sizeof(Victim), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
            ASSERT_NE(shared, MAP_FAILED);
            Running running{folder + "/" + std::to_string(i), new (shared) Victim, fork()};
            if (running.process == 0) running.victim->play(running.folder, i % 4 == 0);
            all.push_back(running);
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(random() % 300));
        for (const auto& [path, victim, process] : all) {
            std::this_thread::sleep_for(std::chrono::microseconds(random() % 5000));
            const int64_t killedAt = Victim::now();
            kill(process, SIGKILL);
            int status = 0;
            waitpid(process, &status, 0);
            ASSERT_TRUE(WIFSIGNALED(status));
            if (!Files::exists(path)) continue; // it had no time to begin
            FrameLoop::endRun();
            ASSERT_TRUE(Files::usePersistentFolder(path));
            EXPECT_GE(Preferences::integer("step"), victim->lastToBeThere(killedAt));
            EXPECT_FALSE(Files::exists(path + "/preferences.broken"));
            munmap(victim, sizeof(Victim));
        }
    }
}

TEST_F(StoredFiles, BelongToOneGameAtATime)
{
    restart();
    const pid_t second = fork();
    if (second == 0) _exit(Files::usePersistentFolder(folder) ? 1 : 0);
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(status, 0);
}

TEST_F(StoredFiles, AreReplacedWholeAndListedByEnding)
{
    const std::string snapshots = folder + "/snapshots";
    ASSERT_TRUE(Files::createFolder(snapshots + "/old.txt"));
    EXPECT_TRUE(Files::write(snapshots + "/b.txt", "first, and longer"));
    EXPECT_TRUE(Files::write(snapshots + "/b.txt", "second"));
    EXPECT_TRUE(Files::write(snapshots + "/a.txt", ""));
    EXPECT_TRUE(Files::write(snapshots + "/c.json", "{}"));
    EXPECT_FALSE(Files::write(folder + "/nowhere/a.txt", ""));
    EXPECT_THAT(Files::list(snapshots, ".txt"), ElementsAre("a.txt", "b.txt"));
    EXPECT_THAT(Files::read(snapshots + "/b.txt"), Optional(std::string("second")));
    EXPECT_TRUE(Files::remove(snapshots + "/b.txt"));
    EXPECT_EQ(Files::read(snapshots + "/b.txt"), std::nullopt);
}

TEST_F(StoredFiles, ShipWithTheGameByNameWithoutEnding)
{
    Files::createFolder(folder + "/translations");
    Files::write(folder + "/translations/en.json", "{\"values\":[]}");
    PackagedText::useFolder(folder);
    const auto text = PackagedText::load("translations/en"), missing = PackagedText::load("translations/e");
    EXPECT_FALSE(text.done());
    MainThread::settle(WorkKind::Worker, 10000);
    EXPECT_THAT(text.result(), Optional(std::string("{\"values\":[]}")));
    EXPECT_EQ(missing.result(), std::nullopt);
    EXPECT_EQ(PackagedText::read("translations/en"), text.result());
}

}
}
