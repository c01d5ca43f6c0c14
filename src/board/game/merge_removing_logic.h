#pragma once

#include "board/game/board_logic.h"
#include "engine/core/task.h"

namespace quarrytide {

class IElectorsController;
struct NewMergeItem;

// The timers of obstacles. The player pays for a phase with energy or a worker, its timer runs, and a tap afterwards
// pays its drop out. All state lies in the obstacle's content.
class MergeRemovingLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    // Starts the timer, if the caller's payment has succeeded, and ends the move.
    void initItemForRemoving(bool canStartTimer, Own<MergeCell> cell);
    // Moves an obstacle on whose timer has ended: its worker is free again. The task ends with the animation.
    Task<> changeItemPhase(Own<MergeCell> cell);
    // The next item that the current phase pays out.
    NewMergeItem getNext(const Own<MergeCellContent>& content, const MergeItem* preferredGeneratedItem,
        IElectorsController& electorsController) const;

    static int getCurrentPhaseIndex(const Own<MergeCellContent>& content);

private:
    void startTimer(const Own<MergeCellContent>& content) const;
};

}
