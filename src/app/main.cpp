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
#include "standin/stand_in.h"

#include <charconv>
#include <cstdio>
#include <cstring>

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
    int frames = 0;
    std::string screenshot;
    std::string data = Files::playersFolder();
    std::string backend;
    std::optional<int> controlPort;
    bool help = false;
};

bool readNumber(const char* text, int& number)
{
    const char* end = text + std::strlen(text);
    return std::from_chars(text, end, number).ptr == end && number > 0;
}

std::optional<Options> readOptions(int count, char** arguments)
{
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string_view name = arguments[i];
        const char* value = i + 1 < count ? arguments[i + 1] : nullptr;
        if (name == "--headless")
            options.headless = true;
        else if (name == "--help")
            options.help = true;
        else if (name == "--frames" && value && readNumber(value, options.frames))
            ++i;
        else if (name == "--screenshot" && value)
            options.screenshot = arguments[++i];
        else if (name == "--data" && value)
            options.data = arguments[++i];
        else if (name == "--backend" && value)
            options.backend = arguments[++i];
        else if (name == "--control-port" && value && readNumber(value, options.controlPort.emplace()))
            ++i;
        else
            return {};
    }
    if (!options.screenshot.empty() && options.frames == 0) return {};
    return options;
}

Task<> endAfter(int count, std::string screenshot)
{
    co_await frames(count);
    if (!screenshot.empty()) Window::saveScreenshot(screenshot);
    FrameLoop::quit();
}

// The game ends when its backend can't keep the player: that must not look like a lost connection.
std::unique_ptr<StandIn> startBackend(const std::string& gameFolder)
{
    StandIn::Options options;
    options.dataFolder = gameFolder + "/backend";
    options.gameFolder = gameFolder;
    options.onStoreFailure = [](std::string message) { MainThread::post([message] { FatalError::raise(message); }); };
    try {
        return std::make_unique<StandIn>(std::move(options));
    } catch (const std::exception& error) {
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
    if (const auto device = backend.newestDevice()) ApiUserId::setUserDeviceId(*device);
}

bool openDevices(bool headless)
{
    bool isOpen = false;
    const auto open = [&] {
        isOpen = Window::open({.headless = headless, .icon = gameIcon()});
        if (isOpen) useDesktop();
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
    if (options.backend.empty() && UBuild::isDebugBuild() && DeveloperSwitches::useLocalBackend().value())
        return "http://" + LocalServer::getServerUrl().value_or("localhost") + ":30002";
    return options.backend;
}

void playUntilTheEnd(const Options& options)
{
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
    Screen::setSize(Window::canvas().width(), Window::canvas().height());
    useDeskServices();

    const std::string url = outsideBackend(options);
    const auto backend = url.empty() ? startBackend(options.data) : nullptr;
    if (!FatalError::message()) {
        if (backend) {
            GameConfig::useOwnBackend(backend->url());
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
    if (!options.headless) logFile.emplace(options.data + "/game.log");
    if (!openDevices(options.headless)) {
        std::fputs("There is no display to open a window on; --headless plays without one.\n", stderr);
        return 1;
    }
    const auto failure = runGame(options);
    if (failure) {
        std::fprintf(stderr, "%s\n", failure->c_str());
        if (!options.headless) showClosingMessage(options, *failure);
    }
    Window::close();
    return failure ? 1 : 0;
}
}

int main(int count, char** arguments)
{
    const auto options = readOptions(count, arguments);
    if (!options) {
        std::fputs(usage, stderr);
        return 2;
    }
    if (options->help) {
        std::fputs(usage, stdout);
        return 0;
    }
    return play(*options);
}
