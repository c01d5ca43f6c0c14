#pragma once

#include "board/game/board_logic.h"
#include "board/rules/merge_move_result.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// Decides after each move which tutorial starts. It arms the tutorials that wait for an event, and starts the first of
// the board's chain whose condition holds. The chains and the triggers are tables in the source file.
class MergeTutorialsLogic final : public BoardLogic {
public:
    using BoardLogic::BoardLogic;
    void made() override;

    // Tells of every move, also of those that only tutorials hear of, before another tutorial may start.
    Subject<MergeMoveResult> signalOnMoveEnd;
    bool areTutorialAllowed = false; // The runner sets it when the world shows.

    void onMoveEnd(const MergeMoveResult& result, bool onStart);
    bool canStartTutorial() const;

    // The HUD's counters explain themselves at every tap.
    void showPopulationTutorial() const;
    void showExperienceTutorial() const;
    // An arrow points at the counter for a moment. Both do nothing outside a world.
    static void showPopulationArrow();
    static void showCrystalsArrow();

private:
    void checkTutorialsTriggers();
    bool checkTutorialsConditions(bool onStart); // True when the board's other flows have to wait.
};

}
