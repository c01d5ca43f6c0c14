// How soon the player can play: the time from exec until the island is painted and begins to show, for games that were
// played before and bring their own backend. It may be 1.2 s; the fade of 0.3 s that follows is asked for and doesn't
// count. The program reads the machine's clock, so it meets the late player long after the last visit.
#include "kit/played_game.h"

#include <fmt/format.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <optional>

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

void measure(const std::string& island, const std::string& program, PlayedGame::Player player)
{
    const PlayedGame game(player);
    Times times;
    for (int i = 0; i < rounds; ++i) times.all.push_back(secondsToIsland(program, game.folder()));
    fmt::print("From exec to {}: {:.2f} s ({:.2f} to {:.2f})\n", island, times.median(), std::ranges::min(times.all),
        times.worst());
}
}

int main(int, char** arguments)
{
    const auto program = std::filesystem::canonical(arguments[0]).parent_path().parent_path() / "quarrytide";
    measure("a new player's island", program, PlayedGame::Player::New);
    measure("a late player's island", program, PlayedGame::Player::Late);
    measure("a crowded island", program, PlayedGame::Player::Crowded);
}
