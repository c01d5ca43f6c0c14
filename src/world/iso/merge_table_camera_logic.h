#pragma once

#include "board/game/board_logic.h"
#include "engine/core/task.h"

namespace quarrytide {

// Moves the camera to a hero whose order is complete.
class MergeTableCameraLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    static bool ordersCompleteCameraFocus();
    // Waits until no pop-up is in the way, and ends when the camera has arrived. Does nothing at the first level.
    Task<> focusCameraOnHero(Own<MergeCellContent> content);
};

}
