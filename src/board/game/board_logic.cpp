/*
 * Forwards each accessor to the game runner at the time of the call, so a logic holds no copy of
 * its own; only isBoardOpen() copes with a missing runner.
 */
#include "board/game/board_logic.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

bool BoardLogic::isBoardOpen() const
{
    return gameRunner && gameRunner->isOpen();
}

MergeTable& BoardLogic::table() const
{
    return gameRunner->currentTable();
}

MergeRules& BoardLogic::mergeRules() const
{
    return gameRunner->mergeRules();
}

MergeMechanics& BoardLogic::mergeMechanics() const
{
    return *gameRunner->mergeMechanics;
}

MergeAnimationsLogic& BoardLogic::animationsLogic() const
{
    return *gameRunner->animationsLogic;
}

}
