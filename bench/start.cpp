// How soon the player can play and how smoothly pop-ups come.
//
// The first figure is the time from exec to the moment when the first scene is loaded, of a game that was played before
// and brings its own backend. It may be a second; the fade of 0.3 s that follows is asked for and doesn't count.
// The second one is the main thread's longest frame while a pop-up opens that was open before: at most 16 ms.
#include "app/start_game.h"
#include "backend/config/game_config.h"
#include "data/storage/key_value.h"
#include "engine/draw/window.h"
#include "engine/files/files.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "popups/terms/ensure_terms_of_service_route.h"
#include "shell/messages/in_work_pop_up.h"
#include "shell/startup/loading_scene.h"
#include "standin/stand_in.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <filesystem>

using namespace quarrytide;

namespace {
constexpr int rounds = 9;

// Seconds until the game's log says that the first scene is there; none if it never does.
std::optional<double> timeStart(const std::string& game, const std::string& folder)
{
    const std::string command = "'" + game + "' --headless --frames 600 --data '" + folder + "' 2>&1";
    const auto began = std::chrono::steady_clock::now();
    FILE* log = popen(command.c_str(), "r");
    std::optional<double> seconds;
    for (char line[1000]; std::fgets(line, sizeof line, log);)
        if (std::strstr(line, "initial game loading finished"))
            seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
    pclose(log);
    return seconds;
}

void acceptTerms(const std::string& folder)
{
    Files::usePersistentFolder(folder);
    KeyValue::setPrefix(GameConfig::GameId);
    KeyValue::writeString(EnsureTermsOfServiceRoute::TERMS_KEY, "accepted");
    FrameLoop::quit();
    FrameLoop::step(0); // saves it
    FrameLoop::endRun();
}

double longestFrame(double seconds)
{
    double longest = 0;
    for (double passed = 0; passed < seconds; passed += 1.0 / 60) {
        timespec before{}, after{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &before);
        FrameLoop::step(1.0 / 60);
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &after);
        longest = std::max(longest,
            static_cast<double>(after.tv_sec - before.tv_sec) * 1e3
                + static_cast<double>(after.tv_nsec - before.tv_nsec) / 1e6);
    }
    return longest;
}

std::vector<double> openPopUps(const std::string& folder)
{
    Files::usePersistentFolder(folder);
    const StandIn backend({.dataFolder = folder + "/backend"});
    GameConfig::useBackend(backend.url());
    Window::open({.headless = true});
    Screen::setSize(Window::canvas().width(), Window::canvas().height());
    startGame();
    while (!MergeWorldSceneBase::getGameRunnerFromActiveScene() || LoadingScene::IsInteractiveLoadingActive())
        FrameLoop::step(1.0 / 60);
    longestFrame(2);
    std::vector<double> frames;
    for (int i = 0; i <= rounds; ++i) {
        Ref<MessagePopUp> shown;
        InWorkPopUp::create(GameScene::activeScene(), {}, [&](auto popUp) { shown = popUp; });
        const double longest = longestFrame(1.5);
        if (i > 0) frames.push_back(longest);
        shown->hide();
        longestFrame(1);
    }
    FrameLoop::endRun();
    Window::close();
    return frames;
}

void print(const char* what, std::vector<double> values, const char* unit)
{
    std::ranges::sort(values);
    std::printf("%s: %.2f %s (%.2f to %.2f)\n", what, values[values.size() / 2], unit, values.front(), values.back());
}
}

int main(int, char** arguments)
{
    const auto game = std::filesystem::path(arguments[0]).parent_path().parent_path() / "quarrytide";
    const auto folder = std::filesystem::temp_directory_path() / ("quarrytide-start-" + std::to_string(getpid()));
    acceptTerms(folder);
    std::vector<double> times;
    for (int i = 0; i <= rounds; ++i) {
        const auto seconds = timeStart(game, folder);
        if (!seconds) {
            std::fputs("The game doesn't reach its first scene.\n", stderr);
            return 1;
        }
        if (i > 0) times.push_back(*seconds); // the first one makes the player
    }
    print("From exec to the first scene", times, "s");
    print("Longest frame while a pop-up opens", openPopUps(folder), "ms");
    std::filesystem::remove_all(folder);
    return 0;
}
