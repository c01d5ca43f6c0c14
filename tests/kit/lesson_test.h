#pragma once

#include "kit/board_test.h"
#include "kit/screen_hint.h"

namespace quarrytide {

// Plays tutorials as a newcomer would, who does only what the screen points at.
//
//     using CrownLesson = LessonTest;
//     TEST_F(CrownLesson, TeachesTwoMerges)
//     {
//         openZones = {"Fog-Zone-5"};
//         playWithLessons({"Super-tape"});
//         followHint("crowns");                       // It takes a screenshot of that name first.
//         followUntilFinished("Super-tape");
//         expectFreeGame();
//     }
class LessonTest : public BoardTest {
public:
    LessonTest() { withTutorials = true; }

    // Enters the world as a player who has finished all tutorials but these. For a new player, call enterWorld().
    void playWithLessons(std::vector<std::string> lessons, const Grid& grid = {}, const PlayerDescription& = {});

    // Waits until the screen asks for something and has come to rest. Throws when it never does.
    ScreenHint waitForHint();
    // Waits for a hint and follows it. Throws when its aim can't be reached.
    ScreenHint followHint(const std::string& screenshotName = "");
    void followDialog(); // Taps through the story dialog that runs, or is about to.
    // With a name, it takes a screenshot of each hint: NAME-1, NAME-2 and so on. A dialog gets only one.
    void followUntilFinished(const std::string& lesson, const std::string& screenshotName = "");

    static std::string message(); // The name of the message that shows, as in "GeneralInfo", or an empty text.
    static int storedStep(const std::string& lesson);
    static int timesFinished(const std::string& lesson);

    // No tutorial has left anything locked or hidden: cells, pointers, moves, the camera, the HUD, the queue of flows.
    void expectFreeGame();
};

}
