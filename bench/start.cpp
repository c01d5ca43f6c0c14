// How soon the player can play and how smoothly pop-ups come.
//
// The first figures are the times from exec until the island is painted and begins to show, for games that were played
// before and bring their own backend. They may be 1.2 s; the fade of 0.3 s that follows is asked for and doesn't count.
// The last one is the main thread's longest frame while a pop-up opens: at most 16 ms.
#include "kit/played_game.h"
#include "shell/messages/in_work_pop_up.h"
#include "shell/scenes/game_scene.h"

#include <fmt/format.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>

using namespace quarrytide;

namespace {
constexpr int rounds = 9;

// The shell tells its process id and becomes the game, which ends in good order when it is told to.
double secondsToIsland(const std::string& program, const std::string& folder)
{
    const auto command = fmt::format("echo $$; exec '{}' --headless --frames 1200 --data '{}' 2>&1", program, folder);
    const auto began = std::chrono::steady_clock::now();
    FILE* log = popen(command.c_str(), "r");
    int process = 0;
    std::optional<double> seconds;
    if (std::fscanf(log, "%d", &process) == 1)
        for (char line[1000]; std::fgets(line, sizeof line, log);)
            if (std::strstr(line, "initial game loading finished")) {
                seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
                kill(process, SIGTERM);
            }
    pclose(log);
    if (!seconds) throw std::runtime_error("The game doesn't reach the island");
    return *seconds;
}

void print(const std::string& what, const Times& times, const char* unit)
{
    fmt::print(
        "{}: {:.2f} {} ({:.2f} to {:.2f})\n", what, times.median(), unit, std::ranges::min(times.all), times.worst());
}

void measureStart(const std::string& who, const std::string& program, const PlayedGame& game)
{
    Times times;
    for (int i = 0; i < rounds; ++i) times.all.push_back(secondsToIsland(program, game.folder()));
    print("From exec to the island of " + who, times, "s");
}

void measurePopUps(PlayedGame& game)
{
    PlayedGame::openWindow();
    game.start();
    PlayedGame::play(120);
    Times longest;
    for (int i = 0; i < rounds; ++i) {
        Ref<MessagePopUp> shown;
        InWorkPopUp::create(GameScene::activeScene(), {}, [&](auto popUp) { shown = popUp; });
        longest.all.push_back(PlayedGame::play(60).worst());
        shown->hide();
        PlayedGame::play(45);
    }
    print("Longest frame while a pop-up opens", longest, "ms");
}
}

int main(int, char** arguments)
{
    const auto program = std::filesystem::canonical(arguments[0]).parent_path().parent_path() / "quarrytide";
    measureStart("a new player", program, PlayedGame(PlayedGame::Player::New));
    PlayedGame game(PlayedGame::Player::Late);
    measureStart("a late player", program, game);
    measurePopUps(game);
}
