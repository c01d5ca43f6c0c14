#pragma once

#include "board/game/board_fwd.h"

namespace quarrytide {

// Base of the logics that a game runner creates for its board. Each is made with the runner, lives as long as it, and
// reaches the others through it. The accessors throw once the board is closed, so a coroutine asks isBoardOpen() after
// each wait.
class BoardLogic : public virtual Object {
public:
    explicit BoardLogic(Ref<MergeGameRunner> gameRunner)
        : gameRunner(gameRunner)
    {
    }

    const Ref<MergeGameRunner> gameRunner;

    bool isBoardOpen() const;
    MergeTable& table() const; // The runner's working table.
    MergeRules& mergeRules() const;
    MergeMechanics& mergeMechanics() const;
    MergeAnimationsLogic& animationsLogic() const;
};

}
