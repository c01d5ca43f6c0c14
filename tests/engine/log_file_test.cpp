#include "engine/core/log.h"
#include "engine/files/files.h"
#include "engine/program/library_chatter.h"
#include "engine/program/log_file.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

struct LogFiles : GameTest {
    const std::string path = Files::persistentFolder() + "/game.log";
    ~LogFiles() override { logToTerminal(false); }
};

TEST_F(LogFiles, KeepTheNewestLinesWithinTheirLimit)
{
    for (int run = 0; run < 3; ++run) {
        const LogFile file(path, 1000);
        logInfo(std::string(5000, 'x'));
        for (int i = 0; i < 100; ++i) logWarning("Line " + std::to_string(i));
    }
    EXPECT_THAT(*Files::read(path), testing::EndsWith("2024-05-15T12:00:00Z Warning: Line 99\n"));
    for (const std::string& file : {path, path + ".old"}) EXPECT_LE(Files::read(file)->size(), 1000u);
}

TEST_F(LogFiles, HearWhatLibrariesPrint)
{
    logLibraryChatter([] { std::fputs("cannot find card 0\n", stderr); });
    EXPECT_TRUE(log.has("cannot find card 0"));
}

}
}
