#include "kit/lesson_troubles.h"

namespace quarrytide {

// Each trouble in each step of each lesson that holds the game. ./test plays a part of them.
TEST_P(LessonTroubles, LeaveThePlayerTheGame)
{
    expectGameToGoOn(GetParam());
}

INSTANTIATE_TEST_SUITE_P(
    , LessonTroubles, testing::ValuesIn(LessonInTrouble::all()), [](const auto& info) { return info.param.name(); });

}
