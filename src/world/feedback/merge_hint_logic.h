#pragma once

#include "board/game/board_logic.h"

namespace quarrytide {

// Points an arrow at something to do when the player has been idle.
class MergeHintLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void showHint();
    void destroyArrow();
};

}
