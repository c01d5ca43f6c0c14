/*
 * Runs the built program in processes of its own, headless or with a window that needs no screen,
 * and checks its exit code, its output and the files it leaves. play() reads the output to its
 * end, so the one test that needs the game while it runs calls start() itself. Some tests first
 * use the engine in this process, to prepare a folder or to occupy it. FrameLoop::endRun() has to
 * come before another process may use that folder.
 */
#include "backend/client/api_user_id.h"
#include "backend/config/game_config.h"
#include "backend/protocol/message_codec.h"
#include "backend/protocol/protocol_settings.h"
#include "data/storage/key_value.h"
#include "engine/files/files.h"
#include "engine/scene/frame_loop.h"
#include "kit/patient_client.h"
#include "kit/test_folder.h"
#include "popups/terms/ensure_terms_of_service_route.h"
#include "standin/stand_in.h"

#include <csignal>
#include <cstring>
#include <filesystem>
#include <gmock/gmock.h>
#include <sys/wait.h>

namespace quarrytide {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

struct Result {
    int code;
    std::string output;
};

// Starts the built program, as ./play does.
FILE* start(const std::string& options, const std::string& launcher)
{
    // Found from the path of the running test, so the working directory doesn't matter: the game
    // lies one folder above the tests.
    const auto tests = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string program = (tests.parent_path() / "quarrytide").string();
    // The launcher stands between env and the program, so it may be a variable for env, such as
    // LANG=..., or a command that runs the rest, such as xvfb-run. The latter can set a display of
    // its own, as the real one is removed before it.
    return popen(
        ("env -u DISPLAY -u WAYLAND_DISPLAY " + launcher + " " + program + " " + options + " 2>&1").c_str(), "r");
}

Result play(const std::string& options, const std::string& launcher = "")
{
    FILE* pipe = start(options, launcher);
    Result result;
    // Everything is read before pclose waits; a program that fills the pipe would otherwise never
    // come to its end.
    for (int next = std::fgetc(pipe); next != EOF; next = std::fgetc(pipe)) result.output += static_cast<char>(next);
    result.code = WEXITSTATUS(pclose(pipe));
    return result;
}

// Passed as a launcher, it makes SDL open its window without any display.
constexpr auto withWindow = "SDL_VIDEODRIVER=dummy";

TEST(Program, NamesTheOptionThatItCanNotUse)
{
    // An option can't serve as the value of the one before it, so "--data --headless" lacks a
    // value. 65536 is one more than the highest port.
    const std::pair<std::string, std::string> cases[] = {
        {"--headless --nonsense", "Unknown option: --nonsense"},
        {"--data", "Missing value: --data"},
        {"--data --headless", "Missing value: --data"},
        {"--frames many", "Wrong value: --frames many"},
        {"--control-port 65536", "Wrong value: --control-port 65536"},
        {"--screenshot picture.png", "Missing option: --screenshot needs --frames"},
    };
    for (const auto& [options, complaint] : cases) {
        const auto [code, output] = play(options);
        EXPECT_EQ(code, 2) << options;
        EXPECT_THAT(output, StartsWith(complaint + "\nUsage"));
    }
    EXPECT_EQ(play("--help").code, 0);
}

TEST(Program, FailsWhenTheScreenshotCanNotBeWritten)
{
    const TestFolder folder;
    const std::string nowhere = folder.path + "/nowhere/picture.png";
    // The first path can't even be opened, as its folder is missing. /dev/full can be opened but
    // refuses what is written, so this covers a failure that shows only while saving.
    const std::pair<std::string, std::string> cases[] = {
        {nowhere, nowhere + ": No such file or directory"}, {"/dev/full", "/dev/full: No space left on device"}};
    for (const std::string launcher : {"", withWindow})
        for (const auto& [picture, reason] : cases) {
            const std::string options = "--frames 3 --data " + folder.path + " --screenshot " + picture;
            const auto [code, output] = play((launcher.empty() ? "--headless " : "") + options, launcher);
            EXPECT_EQ(code, 1);
            EXPECT_THAT(output, HasSubstr("Can't write " + reason + "\n"));
        }
}

TEST(Program, SaysWhenThereIsNoDisplay)
{
    const TestFolder place;
    const std::string folder = place.path + "/new";
    const auto [code, output] = play("--data " + folder);
    EXPECT_EQ(code, 1);
    EXPECT_EQ(output, "There is no display to open a window on; --headless plays without one.\n");

    const std::string picture = folder + "/picture.png";
    EXPECT_EQ(play("--headless --frames 3 --data " + folder + " --screenshot " + picture).code, 0);
}

// Leaves in a folder what a player's first visit does.
void visitOnce(const std::string& folder)
{
    // A run may be left over from an earlier test. The call at the end of this function lets go of
    // the folder again, so that the started program can use it.
    FrameLoop::endRun();
    ASSERT_TRUE(Files::usePersistentFolder(folder));
    KeyValue::setPrefix(GameConfig::GameId);
    // Comes before the write, since the game looks for its keys under this prefix.
    KeyValue::writeString(EnsureTermsOfServiceRoute::TERMS_KEY, "05/15/2024 12:00:00");
    // The StandIn is a temporary and is destroyed at the end of this statement, before the program
    // opens the same backend folder.
    StandIn({.dataFolder = folder + "/backend"}).backend().addPlayer(ApiUserId::getUserDeviceId());
    FrameLoop::endRun();
}

TEST(Program, LogsToAFileWhenItHasAWindow)
{
    const TestFolder folder;
    const auto [code, output] = play("--frames 20 --data " + folder.path, withWindow);
    EXPECT_EQ(code, 0);
    // With a window the log goes to the file alone, so even a line of information here is a
    // failure.
    EXPECT_EQ(output, "");
    EXPECT_THAT(Files::read(folder.path + "/game.log").value_or(""), HasSubstr("Info: "));
}

TEST(Program, SpeaksTheLanguageOfTheSystemOrTheNearestOne)
{
    for (const auto& [system, language] : {std::pair("ca_ES", "es"), {"pt_BR", "pt"}, {"zh_HK", "zh_TW"}}) {
        const TestFolder folder;
        // LANGUAGE is emptied because a value from the tester's own system could take precedence
        // over LANG.
        const auto launcher = std::string("LANGUAGE= LANG=") + system + ".UTF-8";
        const auto [code, output] = play("--headless --frames 100 --data " + folder.path, launcher);
        EXPECT_THAT(output, HasSubstr(std::string("load language:") + language + '\n'));
    }
}

TEST(Program, DrawsInSoftwareWithoutAGraphicsCard)
{
    // The shell's command -v fails if the tool isn't installed; the test is then skipped instead
    // of failing.
    if (std::system("command -v xvfb-run > /dev/null") != 0) GTEST_SKIP() << "There is no virtual display";
    const TestFolder folder;
    play("--frames 1 --data " + folder.path, "xvfb-run -a");
    EXPECT_THAT(Files::read(folder.path + "/game.log").value_or(""), HasSubstr("The game draws in software"));
}

TEST(Program, SaysInItsWindowWhyItCanNotUseTheFolder)
{
    const TestFolder folder;
    FrameLoop::endRun();
    ASSERT_TRUE(Files::usePersistentFolder(folder.path)); // This is the other game.
    const std::string picture = folder.path + "/message.png";
    const std::pair<std::string, std::string> cases[] = {
        {folder.path, "Another running game keeps its data in " + folder.path},
        {"/proc/nowhere", "Can't create the folder /proc/nowhere"},
    };
    for (const auto& [place, reason] : cases) {
        const std::string options = "--data " + place + " --frames 60 --screenshot " + picture;
        const auto [code, output] = play(options, withWindow);
        EXPECT_EQ(code, 1);
        EXPECT_THAT(output, StartsWith("Error: " + reason));
        // One line break means that the reason stands alone, with no log around it.
        EXPECT_EQ(std::ranges::count(output, '\n'), 1) << output;
        // remove() returns true only if there was a picture. It also clears the way for the
        // headless run, which must not write one.
        EXPECT_TRUE(std::filesystem::remove(picture)) << "The window shows something";
        EXPECT_EQ(play("--headless " + options).code, 1);
        EXPECT_FALSE(Files::exists(picture));
    }
    // The folder has to stay occupied through both cases, so the run ends only here.
    FrameLoop::endRun();
}

TEST(Program, EndsWithOneSentenceWhenTheSavedGameAndItsCopyAreDamaged)
{
    const TestFolder folder;
    const std::string file = folder.path + "/backend/players.db";
    visitOnce(folder.path);
    // Cuts a longer file and fills up a shorter one with zeros. Both are damaged, as an intact
    // copy could still save the game.
    for (const std::string& each : {file, file + ".copy"}) std::filesystem::resize_file(each, 5000);
    const auto [code, output] = play("--frames 60 --data " + folder.path, withWindow);
    EXPECT_EQ(code, 1);
    EXPECT_EQ(output, "The saved game " + file + " is damaged, and was left as it is.\n");
}

// Any program can read the settings' key, and could make itself a player there.
TEST(Program, SharesTheKeyOfItsOwnBackendWithNobody)
{
    const TestFolder folder;
    visitOnce(folder.path);
    // The shell prints its process id and then exec puts the game in its place under the same id.
    // "$0" is the program and "$@" its options, since they follow the script on the command line.
    const std::string tellId = R"(sh -c 'echo $$; exec "$0" "$@"')"; // The shell becomes the game.
    FILE* game = start("--headless --frames 3000 --data " + folder.path, tellId);
    int process = 0, port = 0;
    ASSERT_EQ(std::fscanf(game, "%d", &process), 1);
    // The backend's port is read from the address that begins this line of the log. If the output
    // ends first, port stays 0 and the request below gets no answer.
    for (char line[1000]; port == 0 && std::fgets(line, sizeof line, game);)
        if (std::strstr(line, "/api/authenticate/ Response")) // The game itself has read an answer.
            std::sscanf(line, "[BackendClient] http://127.0.0.1:%d/", &port);

    // Made of the request's id and the key of the settings, so the same "x" has to go into the
    // RequestId header.
    const std::string password = MessageCodec::getEncodeKey("x", ProtocolSettings::read().encryptionKey);
    const std::string request = *MessageCodec::encode("{}", password);
    PatientClient stranger("127.0.0.1", port);
    const auto answer = stranger.Post("/api/update-me/", {{"RequestId", "x"}}, request, "text/json");
    // Ends the game before the asserts, because a failed one leaves the test at once and would
    // leave the game running.
    kill(process, SIGTERM);
    pclose(game);
    ASSERT_TRUE(answer);
    // An answer did come, but the password made from the settings can't open it.
    EXPECT_EQ(MessageCodec::decode(answer->body, password), std::nullopt);
}

TEST(Program, FindsThePlayerAgainWhenAllFilesThatNameHimAreLost)
{
    const TestFolder folder;
    visitOnce(folder.path);
    // Read before both files are removed. What is left of the visit is the backend's folder, so
    // the same id can come back only with its help.
    const std::string name = folder.path + "/persistent.UID5", id = *Files::read(name);
    for (const std::string& each : {name, folder.path + "/preferences"}) std::filesystem::remove(each);
    EXPECT_EQ(play("--headless --frames 60 --data " + folder.path).code, 0);
    EXPECT_EQ(Files::read(name), id);
}

}
}
