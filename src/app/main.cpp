/*
 * Reads the command line, prepares the folder, log and window, and runs the game once from start
 * to end. Control goes from main through play to runGame, which picks a backend, connects the
 * store's reports to it and keeps the frame loop going until something ends it. A failure travels
 * back as text, from FatalError through runGame to play, which prints it and, with a window, shows
 * it on a closing screen. The exit code is 0 for a normal end, 1 for a run that failed or lost its
 * picture, and 2 for options that can't be used.
 */
#include "app/closing_message.h"
#include "app/desk_services.h"
#include "app/game_icon.h"
#include "app/start_game.h"
#include "app/store_reports.h"
#include "backend/client/api_user_id.h"
#include "backend/config/game_config.h"
#include "data/storage/authentication_id_storage.h"
#include "data/storage/developer_switches.h"
#include "data/storage/key_value.h"
#include "engine/core/main_thread.h"
#include "engine/core/waits.h"
#include "engine/device/desktop.h"
#include "engine/device/device_info.h"
#include "engine/draw/font.h"
#include "engine/draw/window.h"
#include "engine/files/files.h"
#include "engine/program/fatal_error.h"
#include "engine/program/library_chatter.h"
#include "engine/program/log_file.h"
#include "engine/program/real_time.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "runtime/util/u_build.h"
#include "services/analytics/analytics_log.h"
#include "shell/startup/loading_picture.h"
#include "standin/identity.h"
#include "standin/stand_in.h"

#include <charconv>
#include <cstdio>
#include <limits>
#include <stdexcept>

using namespace quarrytide;

namespace {
constexpr const char* usage = R"(Usage: ./play [options]
  --headless          play without a window, and print the log
  --frames N          end after N frames
  --screenshot FILE   save the last of them as a PNG picture
  --data DIR          keep the game's files in this folder
  --backend URL       play on this backend; without it the game brings its own
  --control-port N    where that backend takes the store's reports; without it the port after the URL's
  --help              show this
)";

struct Options {
    bool headless = false;
    // Zero means no limit. The command line can't give a zero, so it also tells that --frames is
    // missing.
    int frames = 0;
    std::string screenshot;
    std::string data = Files::playersFolder();
    std::string backend;
    // Stays empty unless given, so that StoreReports can tell a chosen port from the default one.
    std::optional<int> controlPort;
    bool help = false;
};

// Throws one line about an option that can't be used.
Options readOptions(int count, char** arguments)
{
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        // Takes the next argument and moves i past it, so the loop doesn't read it as an option. A
        // word that starts with -- counts as a missing value: "--data --headless" is refused
        // instead of naming a folder --headless.
        const auto value = [&] {
            const std::string next = i + 1 < count ? arguments[++i] : "";
            if (next.empty() || next.starts_with("--")) throw std::invalid_argument("Missing value: " + name);
            return next;
        };
        const auto number = [&](int most) {
            const std::string text = value();
            int result = 0;
            const char* end = text.data() + text.size();
            // The whole text has to be a number from 1 to most. "12x" stops before the x, and a
            // number too large for an int leaves result at 0, so both are refused.
            if (std::from_chars(text.data(), end, result).ptr != end || result < 1 || result > most)
                throw std::invalid_argument("Wrong value: " + name + " " + text);
            return result;
        };
        if (name == "--headless")
            options.headless = true;
        else if (name == "--help")
            options.help = true;
        else if (name == "--frames")
            options.frames = number(std::numeric_limits<int>::max());
        else if (name == "--screenshot")
            options.screenshot = value();
        else if (name == "--data")
            options.data = value();
        else if (name == "--backend")
            options.backend = value();
        else if (name == "--control-port")
            options.controlPort = number(65535);
        else
            throw std::invalid_argument("Unknown option: " + name);
    }
    // Checked after the loop, because the two options may come in either order.
    if (!options.screenshot.empty() && options.frames == 0)
        throw std::invalid_argument("Missing option: --screenshot needs --frames");
    return options;
}

// The text is taken by value: the coroutine keeps its own copy while it waits, independent of the
// caller's.
Task<> endAfter(int count, std::string screenshot)
{
    co_await frames(count);
    if (!screenshot.empty()) Window::saveScreenshot(screenshot);
    FrameLoop::quit();
}

// The game ends when its backend can't keep the player: that must not look like a lost connection.
std::unique_ptr<StandIn> startBackend(const std::string& gameFolder, const std::string& encryptionKey)
{
    StandIn::Options options;
    options.settings.protocol.encryptionKey = encryptionKey;
    options.dataFolder = gameFolder + "/backend";
    options.gameFolder = gameFolder;
    options.onStoreFailure = [](std::string message) { MainThread::post([message] { FatalError::raise(message); }); };
    try {
        return std::make_unique<StandIn>(std::move(options));
    } catch (const std::exception& error) {
        // The null answer alone would look to runGame like an outside backend. It asks for
        // FatalError::message() first, so the raised message keeps it from going on.
        FatalError::raise(error.what());
        return nullptr;
    }
}

// When all files that name the player are lost, the backend still knows who has played in this folder. A developer who
// has logged out keeps his preferences, and wants a new player.
void findPlayerAgain(LocalBackend& backend)
{
    KeyValue::setPrefix(GameConfig::GameId);
    if (!KeyValue::getAllKeys().empty()) return;
    if (AuthenticationIdStorage::readAndSyncUserId(ApiUserId::NEW_USER_ID_KEY)) return;
    // Stores the id before startGame. Otherwise the first call of getUserDeviceId would find none
    // and generate a new player.
    if (const auto device = backend.newestDevice()) ApiUserId::setUserDeviceId(*device);
}

bool openDevices(bool headless)
{
    bool isOpen = false;
    const Window::Options window{.headless = headless, .icon = gameIcon()};
    // A callable, so that it can also run inside logLibraryChatter. Its result comes out through
    // isOpen.
    const auto open = [&] {
        isOpen = Window::open(window);
        if (isOpen) useDesktop(window.title, window.icon);
    };
    if (headless)
        open();
    else
        logLibraryChatter(open);
    return isOpen;
}

// Empty when the game is to bring its own backend.
std::string outsideBackend(const Options& options)
{
    // An address from --backend wins over the developer switch, which counts only in a debug
    // build.
    if (options.backend.empty() && UBuild::isDebugBuild() && DeveloperSwitches::useLocalBackend().value())
        return "http://" + LocalServer::getServerUrl().value_or("localhost") + ":30002";
    return options.backend;
}

void playUntilTheEnd(const Options& options)
{
    // Has to be started before the loop takes over this thread. The closing message comes through
    // here as well, so with --frames 100 it also closes by itself after 100 frames.
    if (options.frames > 0) forget(endAfter(options.frames, options.screenshot));
    playInRealTime();
}

// Answers what went wrong, if the game had to end.
std::optional<std::string> runGame(const Options& options)
{
    forget(onWorker([] { Font::standard(); })); // The fonts are read while the backend starts.
    LoadingPicture::readAhead();
    DeviceInfo::current().debugBuild = QUARRYTIDE_DEBUG_BUILD;
    AnalyticsLog::start();
    // Needs the window that play has opened, since the size comes from its canvas.
    Screen::setSize(Window::canvas().width(), Window::canvas().height());
    useDeskServices();

    const std::string url = outsideBackend(options);
    const std::string key = newSecret(); // Any program on this machine can read the one in the settings.
    // Declared here so that it lives until after endRun: StoreReports keeps a reference to it.
    // With a URL it stays null.
    const auto backend = url.empty() ? startBackend(options.data, key) : nullptr;
    if (!FatalError::message()) {
        if (backend) {
            GameConfig::useOwnBackend(backend->url(), key);
            findPlayerAgain(backend->backend());
            StoreReports::sendTo(backend->backend());
        } else {
            GameConfig::useBackend(url);
            StoreReports::sendTo(url, options.controlPort);
        }
        startGame();
        playUntilTheEnd(options);
    }
    const auto failure = FatalError::message();
    FrameLoop::endRun();
    return failure;
}

// Whoever has started the game with a click sees no terminal.
void showClosingMessage(const Options& options, const std::string& text, const Translation::Values& values = {})
{
    // Set here too, because a folder that can't be used leads to this point without runGame.
    Screen::setSize(Window::canvas().width(), Window::canvas().height());
    ClosingMessage::open(text, values);
    playUntilTheEnd(options);
    FrameLoop::endRun();
}

void tellWhyTheFolderCanNotBeUsed(const Options& options)
{
    logToTerminal(false); // It has said so already.
    if (options.headless || !openDevices(false)) return;
    const auto reason = Files::isInUse(options.data)
        ? _("Another game is running with the same folder, {folder}. Close it first.")
        : _("The game can't write to its folder, {folder}, so it couldn't keep your progress.");
    showClosingMessage(options, reason.untranslated(), {{"folder", options.data}});
    Window::close();
}

int play(const Options& options)
{
    if (!Files::usePersistentFolder(options.data)) {
        tellWhyTheFolderCanNotBeUsed(options);
        return 1;
    }
    std::optional<LogFile> logFile;
    // The file lies in the game's folder, so it is opened only once usePersistentFolder has
    // accepted that folder.
    if (!options.headless) logFile.emplace(options.data + "/game.log");
    if (!openDevices(options.headless)) {
        std::fputs("There is no display to open a window on; --headless plays without one.\n", stderr);
        return 1;
    }
    const auto failure = runGame(options);
    if (failure) {
        std::fprintf(stderr, "%s\n", failure->c_str());
        // The game's run has ended by now, so the message gets a run of its own in the window that
        // is still open.
        if (!options.headless) showClosingMessage(options, *failure);
    }
    // A lost picture makes the exit code 1 even when the game itself ended well.
    const std::string lostPicture = Window::screenshotFailure();
    if (!lostPicture.empty() && !options.headless) std::fprintf(stderr, "%s\n", lostPicture.c_str());
    Window::close();
    return failure || !lostPicture.empty() ? 1 : 0;
}
}

int main(int count, char** arguments)
{
    Options options;
    try {
        options = readOptions(count, arguments);
    } catch (const std::invalid_argument& error) {
        std::fprintf(stderr, "%s\n%s", error.what(), usage);
        return 2;
    }
    // Looked at only after all options were read: "--help --foo" still ends with code 2.
    if (options.help) {
        std::fputs(usage, stdout);
        return 0;
    }
    return play(options);
}
