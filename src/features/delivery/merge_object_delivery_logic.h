#pragma once

#include "board/game/board_logic.h"

namespace quarrytide {

// Shows the parcels that wait to be unpacked onto the running board.
class MergeObjectDeliveryLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void onGameStart();
};

}
