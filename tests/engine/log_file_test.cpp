/*
 * Checks that the log on disk keeps its newest lines within a size limit, and that what libraries
 * print to stderr reaches the log, or the terminal if the program dies first. The last case needs
 * a real process to die, so it forks one and reads its stderr through a pipe.
 */
#include "engine/core/log.h"
#include "engine/files/files.h"
#include "engine/program/library_chatter.h"
#include "engine/program/log_file.h"
#include "kit/game_test.h"

#include <csignal>
#include <cstdlib>
#include <sys/wait.h>
#include <unistd.h>

namespace quarrytide {
namespace {

struct LogFiles : GameTest {
    const std::string path = Files::persistentFolder() + "/game.log";
    ~LogFiles() override { logToTerminal(false); }
};

TEST_F(LogFiles, KeepTheNewestLinesWithinTheirLimit)
{
    for (int run = 0; run < 3; ++run) {
        // The first line alone is five times the limit, and each run opens the same path again.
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

TEST_F(LogFiles, LeaveTheLastWordsOfALibraryThatEndsTheProgramToTheTerminal)
{
    // The plus turns both lambdas into plain function pointers, which gives the list one type.
    // Neither ending runs exit handlers.
    for (const auto end : {+[] { std::_Exit(1); }, +[] { std::raise(SIGKILL); }}) {
        int terminal[2];
        ASSERT_EQ(pipe(terminal), 0);
        const pid_t program = fork();
        if (program == 0) {
            // The pipe must be in place before logLibraryChatter starts, as it plays the terminal.
            dup2(terminal[1], STDERR_FILENO);
            close(terminal[1]);
            logLibraryChatter([end] {
                std::fputs("fatal IO error\n", stderr);
                end();
            });
        }
        // With this end left open, read would wait forever if the child died without a word.
        close(terminal[1]);
        char text[100] = {};
        EXPECT_GT(read(terminal[0], text, sizeof text - 1), 0);
        EXPECT_STREQ(text, "fatal IO error\n");
        close(terminal[0]);
        waitpid(program, nullptr, 0);
    }
}

}
}
