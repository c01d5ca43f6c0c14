/*
 * Plays four lessons, one in each test, by following their hints until they count as finished, and
 * checks that the game is free afterwards. Zones, tasks and legend have to be set before the world
 * is entered.
 */
#include "kit/lesson_test.h"

namespace quarrytide {

namespace {
using FirstLaunch = LessonTest;
TEST_F(FirstLaunch, Look)
{
    withTasks = true;
    enterWorld();
    followUntilFinished("FirstLaunch", "step");
    expectFreeGame();
    wait(2);
    screenshot("after");
}
TEST_F(FirstLaunch, X5)
{
    openZones = {"Fog-Zone-2", "Fog-Zone-3", "Fog-Zone-4"};
    playWithLessons({"Merge-x5"});
    followUntilFinished("Merge-x5", "step");
    expectFreeGame();
}
TEST_F(FirstLaunch, Tape)
{
    openZones = {"Fog-Zone-2", "Fog-Zone-3", "Fog-Zone-4", "Fog-Zone-5"};
    playWithLessons({"Super-tape"});
    followUntilFinished("Super-tape", "step");
    expectFreeGame();
}
TEST_F(FirstLaunch, Hero)
{
    legend['d'] = {"doctor-hero:0"};
    playWithLessons({"Hero-items"}, {"a.b", ".d.", "..x"});
    followUntilFinished("Hero-items", "step");
    expectFreeGame();
}
}

}
