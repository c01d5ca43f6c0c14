#pragma once

#include "board/game/board_logic.h"

namespace quarrytide {

// Repairs a board before it is first drawn, and saves it.
class MergeMapChecker : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void checkGameMap();
};

}
