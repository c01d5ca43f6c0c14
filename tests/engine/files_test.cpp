/*
 * Checks preferences, whole-file writes, the hold on the data folder and packaged texts against
 * real files on disk. restart() stands in for quitting and starting the game: it ends the run and
 * opens the same folder again, so what a test reads afterwards must have come through the file.
 * Tests that use Preferences call it first, and TearDown ends the last run while the folder member
 * still exists.
 */
#include "engine/core/main_thread.h"
#include "engine/files/files.h"
#include "engine/files/packaged_text.h"
#include "engine/files/preferences.h"
#include "engine/scene/frame_loop.h"
#include "kit/kills.h"
#include "kit/test_folder.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::Optional;
using namespace std::string_literals;

struct StoredFiles : testing::Test {
    const TestFolder testFolder;
    // Refers into testFolder, so it has to be declared after it: members are initialised in the
    // order of declaration.
    const std::string& folder = testFolder.path;

    void TearDown() override { FrameLoop::endRun(); }
    void restart() const
    {
        FrameLoop::endRun();
        // A failed ASSERT only leaves this helper; the calling test runs on.
        ASSERT_TRUE(Files::usePersistentFolder(folder));
    }
};

TEST_F(StoredFiles, KeepPreferencesAcrossRuns)
{
    restart();
    // The s suffix keeps the zero byte, which a plain literal would end at. The backslash followed
    // by a letter n must not come back as a line break.
    const std::string odd = "tab\t, line\n, back\\slash\\n, \xd0\xa1, \r, zero\0 and nothing\\"s;
    Preferences::set("count", -7);
    Preferences::set("volume", 0.1f);
    Preferences::set(odd, odd);
    Preferences::set("gone", 1);
    restart();
    // "gone" is already on disk by now, so the removal has to be stored as well.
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
    // 100 becomes 900 where those digits first occur: the length stays the same, yet the file must
    // be refused.
    content[content.find("100")] = '9';
    // One file is altered, one cut to 30 characters, one empty. Each is kept under a name of its
    // own, so the third becomes "preferences.broken-3" and the first isn't overwritten.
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
    // A folder under this name makes the write fail. The value 200 must outlast the failures and
    // reach the disk once the folder is gone.
    std::filesystem::create_directory(folder + "/preferences.new");
    Preferences::set("crystals", 200);
    const auto written = Preferences::written();
    MainThread::settle(WorkKind::Worker, 60'000);
    EXPECT_FALSE(written.result());
    EXPECT_FALSE(Preferences::flush());
    std::filesystem::remove(folder + "/preferences.new");
    EXPECT_TRUE(Preferences::flush());
    restart();
    EXPECT_EQ(Preferences::integer("crystals"), 200);
}

TEST_F(StoredFiles, KeepPreferencesBeforeAnybodyAsksForIt)
{
    restart();
    Preferences::set("crystals", 100);
    const auto onDisk = [this] { return Files::read(folder + "/preferences").value_or(""); };
    while (onDisk().find("crystals\t100") == std::string::npos) std::this_thread::yield();
}

TEST_F(StoredFiles, SurviveAKillAtAnyMoment)
{
    const auto set = [](int step, bool inAHurry) {
        Preferences::set("step", step);
        Preferences::set("board", std::string(50000, static_cast<char>('a' + step % 26)));
        // True only for a step that was flushed, such as 8 or 16 when there's no hurry.
        return (inAHurry || step % 8 == 0) && Preferences::flush(); // The others are written on the file's own thread.
    };
    killAgainAndAgain(folder, set, [](int atLeast) {
        EXPECT_GE(Preferences::integer("step"), atLeast);
        EXPECT_FALSE(Files::exists(Files::persistentFolder() + "/preferences.broken"));
    });
}

TEST_F(StoredFiles, BelongToOneGameAtATime)
{
    restart();
    const pid_t second = fork();
    // The child leaves by _exit so that it runs none of the exit handlers it shares with the
    // parent. It reports 0 only if the folder is both refused and known to be in use.
    if (second == 0) _exit(!Files::usePersistentFolder(folder) && Files::isInUse(folder) ? 0 : 1);
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(status, 0);
}

TEST_F(StoredFiles, AreReplacedWholeAndListedByEnding)
{
    const std::string snapshots = folder + "/snapshots";
    // A folder whose name has the right ending, which list() must leave out. Creating it creates
    // "snapshots" too.
    ASSERT_TRUE(Files::createFolder(snapshots + "/old.txt"));
    EXPECT_TRUE(Files::write(snapshots + "/b.txt", "first, and longer"));
    // Shorter than the first text, so any remains of that one would show.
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
    // "translations/e" is only the beginning of a name that exists, and must not match it.
    const auto text = PackagedText::load("translations/en"), missing = PackagedText::load("translations/e");
    EXPECT_FALSE(text.done());
    MainThread::settle(WorkKind::Worker, 60'000);
    EXPECT_THAT(text.result(), Optional(std::string("{\"values\":[]}")));
    EXPECT_EQ(missing.result(), std::nullopt);
    EXPECT_EQ(PackagedText::read("translations/en"), text.result());
}

}
}
