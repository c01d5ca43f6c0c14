#include "kit/board_test.h"
#include "kit/monkey/monkey.h"
#include "kit/saved_game.h"

namespace quarrytide {
namespace {

// A short run from each saved game. The seed is a rough one, so that it meets some kills, trips and log-ins.
class ShortMonkey : public BoardTest, public testing::WithParamInterface<const char*> { };

TEST_P(ShortMonkey, FindsNothing)
{
    SavedGame::enter(*this, GetParam());
    Monkey(*this, 2).play(450);
}

INSTANTIATE_TEST_SUITE_P(
    , ShortMonkey, testing::ValuesIn(SavedGame::names), [](const auto& info) { return info.param; });

}
}
