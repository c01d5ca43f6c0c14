#pragma once

#include "kit/lesson_test.h"
#include "kit/scripted_player/scripted_player.h"

#include <random>

namespace quarrytide {

class LessonTroubles;

// A lesson that holds the board, the HUD or the scene's flows, and what it needs.
struct HoldingLesson {
    std::string id;
    void (*start)();
    int steps = 1;
    std::string items = {}; // The group of the items that it is about. Empty when it needs none.
    BoardTest::Grid grid = {"a.b"};
    int zones = 1; // The zones up to this number are open.
    bool isOnSecondIsland = false;
    int run = 1; // Some lessons come again, and then show something else.
};

// Something that comes between a lesson and the player.
struct Trouble {
    std::string name;
    void (LessonTroubles::*strike)();
    bool concernsItems = false;
};

// A row of the table of troubles: one trouble in one step of a lesson.
struct LessonInTrouble {
    static constexpr int WAITING = -1; // The step of a lesson that waits behind another flow.

    const HoldingLesson* lesson;
    int step;
    const Trouble* trouble;

    static std::vector<LessonInTrouble> all();
    static std::vector<LessonInTrouble> onePerStep(); // The troubles take turns.
    std::string name() const; // Such as "Supertape_Step1_ItsItemIsGone".
    friend void PrintTo(const LessonInTrouble& row, std::ostream* out) { *out << row.name(); }
};

// Whatever comes between, the lesson goes on, ends or gives way, and then the player has the game back.
//
//     TEST_P(LessonTroubles, LeaveThePlayerTheGame) { expectGameToGoOn(GetParam()); }
class LessonTroubles : public LessonTest, public testing::WithParamInterface<LessonInTrouble> {
public:
    void expectGameToGoOn(const LessonInTrouble& meeting);

    // ---- The troubles ----

    void leaveNoCell() { leaveCells(0); }
    void leaveOneCell() { leaveCells(1); }
    void leaveTwoCells() { leaveCells(2); }
    void takeItemAway();
    void moveItem();
    void mergeItem();
    void letItemRest();
    void emptyItem();
    void tapHastily(); // In the half second in which a pop-up opens or closes.
    void takeTime() { wait(20); } // No lesson may lose patience with the player.
    void openTwoCards(); // The older one closes first.
    void restartGame();

private:
    void enterWorldOf(const HoldingLesson& lesson);
    void begin();
    void reachStep(int step);
    static bool holdsPlayer();
    void playUntilFree();
    void expectControl();
    void expectMove();

    static void leaveCells(int count);
    static void dropLate(MergePoint from, MergePoint to);
    Own<MergeCell> itemOfLesson() const;
    void tapAButton();

    const HoldingLesson* lesson = nullptr;
    ScriptedPlayer player{*this};
    std::mt19937 dice{1};
};

}
