#include "kit/board_test.h"
#include "kit/monkey/monkey.h"
#include "kit/saved_game.h"

#include <cstdlib>
#include <fmt/format.h>

namespace quarrytide {
namespace {

int setting(const char* name, int usual)
{
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : usual;
}

// Each seed is a run of its own, so that tools/playthrough can spread them over the cores.
using LongMonkey = BoardTest;

TEST_F(LongMonkey, FindsNothing)
{
    const int seed = setting("MONKEY_SEED", 1), actions = setting("MONKEY_ACTIONS", 2000);
    const char* savedGame = SavedGame::names[static_cast<size_t>(seed) % std::size(SavedGame::names)];
    SavedGame::enter(*this, savedGame);
    Monkey monkey(*this, static_cast<unsigned>(seed));
    monkey.play(actions);
    fmt::print("Seed {}: {} actions from the {} game; {}\n", seed, actions, savedGame, monkey.summary());
}

}
}
