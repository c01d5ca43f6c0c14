#include "kit/board_test.h"
#include "kit/monkey/monkey.h"
#include "kit/saved_game.h"

namespace quarrytide {
namespace {

// A short run from each saved game. No two runs are quite alike, and about one in twenty still meets an error that is
// logged during a new log-in. It belongs in tests/playthrough/, with the everyday tests, once those are mended.
class ShortMonkey : public BoardTest, public testing::WithParamInterface<const char*> { };

TEST_P(ShortMonkey, FindsNothing)
{
    SavedGame::enter(*this, GetParam());
    Monkey(*this, 1).play(450);
}

INSTANTIATE_TEST_SUITE_P(
    , ShortMonkey, testing::ValuesIn(SavedGame::names), [](const auto& info) { return info.param; });

}
}
