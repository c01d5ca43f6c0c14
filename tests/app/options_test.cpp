/*
 * Runs the built game as a process of its own and checks its exit code and output: 2 for options
 * it can't use, 1 without a display, 0 for the help and for a headless run.
 */
#include "kit/test_folder.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <sys/wait.h>

namespace quarrytide {
namespace {

using testing::HasSubstr;

struct Result {
    int code;
    std::string output;
};

// Runs the built program, as ./play does.
Result play(const std::string& options)
{
    const auto tests = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string program = (tests.parent_path() / "quarrytide").string();
    // Without the display variables the result is the same on a desktop, and 2>&1 brings the
    // complaints into the pipe too.
    FILE* pipe = popen(("env -u DISPLAY -u WAYLAND_DISPLAY " + program + " " + options + " 2>&1").c_str(), "r");
    Result result;
    for (int next = std::fgetc(pipe); next != EOF; next = std::fgetc(pipe)) result.output += static_cast<char>(next);
    // pclose returns a wait status, in which an exit code of 2 is stored as 512.
    result.code = WEXITSTATUS(pclose(pipe));
    return result;
}

TEST(Program, RefusesOptionsThatItDoesNotKnow)
{
    for (const std::string options : {"--nonsense", "--frames many", "--data", "--screenshot picture.png"}) {
        const auto [code, output] = play(options);
        EXPECT_EQ(code, 2) << options;
        EXPECT_THAT(output, HasSubstr("Usage"));
    }
    EXPECT_EQ(play("--help").code, 0);
}

TEST(Program, SaysWhenThereIsNoDisplay)
{
    const TestFolder place;
    // This folder doesn't exist yet; the screenshot below can be written only if the program
    // creates it.
    const std::string folder = place.path + "/new";
    const auto [code, output] = play("--data " + folder);
    EXPECT_EQ(code, 1);
    EXPECT_EQ(output, "There is no display to open a window on; --headless plays without one.\n");

    const std::string picture = folder + "/picture.png";
    EXPECT_EQ(play("--headless --frames 3 --data " + folder + " --screenshot " + picture).code, 0);
}

}
}
