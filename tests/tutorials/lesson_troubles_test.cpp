#include "kit/lesson_troubles.h"

namespace quarrytide {

// tools/playthrough plays the whole table. Here, one trouble for each step has to do.
TEST_P(LessonTroubles, LeaveThePlayerTheGame)
{
    expectGameToGoOn(GetParam());
}

INSTANTIATE_TEST_SUITE_P(, LessonTroubles, testing::ValuesIn(LessonInTrouble::onePerStep()),
    [](const auto& info) { return info.param.name(); });

}
